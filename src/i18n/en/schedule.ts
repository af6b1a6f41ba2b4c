export const schedule = {
  schedule: 'Schedule',
  allDays: 'All Days',
  selectDay: 'Select a Day',
  day: 'Day',
  noEventsFound: 'No events found for {{day}}',
  noFavouritesYet: 'No favourites yet. Add some events to your favourites!',
  noFavouritesForDay: 'No favourite events on {{day}}',
  filter: 'Filter',
  reset: 'Reset',
  showOnlyFavourites: 'Show Only Favourites',
};
