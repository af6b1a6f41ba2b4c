export const schedule = {
  schedule: 'Schedule',
  allDays: 'All Days',
  selectDay: 'Select day',
  day: 'Day',
  noEventsFound: 'No events found for {{day}}',
  noFavouritesYet: 'No favourites yet',
  noFavouritesForDay: 'No favourite events on {{day}}',
  filter: 'Filter',
  reset: 'Reset',
  showOnlyFavourites: 'Show Only Favourites',
};
