export const events = {
  title: 'Events',
  noEvents: 'No events available',
  viewDetails: 'View Details',
  bookNow: 'Book Now',
  eventDetails: 'Event Details',
  date: 'Date',
  time: 'Time',
  location: 'Location',
  description: 'Description',
};
