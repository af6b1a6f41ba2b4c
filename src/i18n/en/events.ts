export const events = {
  title: 'Title',
  noEvents: 'No events',
  viewDetails: 'View details',
  bookNow: 'Book now',
  eventDetails: 'Event details',
  date: 'Date',
  time: 'Time',
  location: 'Location',
  description: 'Description',
};
