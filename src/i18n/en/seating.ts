export const seating = {
  yourSeats: 'Your seats',
  seatPendingCount_one: 'Seat pending',
  seatPendingCount_other: '{{count}} seats pending',
  seatedTogether: 'Seated together. Held with your tickets.',
  heldWithTickets: 'Held with your tickets.',
  chooseOtherSeats: 'Choose other seats',
  mapLoading: 'Loading seat map…',
  mapLoadFailed: "The seat map didn't load.",
  mapRetry: 'Try again',
  chooseSeatsTitle: 'Choose Seats',
  ticketFallbackName: 'Ticket',
  ticketsOfType_one: '{{name}} · {{count}} ticket',
  ticketsOfType_other: '{{name}} · {{count}} tickets',
  chooseInfoOneType_one:
    'Pick {{count}} {{name}} seat. Other seats are not part of your ticket type.',
  chooseInfoOneType_other:
    'Pick {{count}} {{name}} seats. Other seats are not part of your ticket type.',
  chooseInfoManyTypes:
    'Pick one seat for each ticket, in its ticket type. Other seats are not part of your tickets.',
  legendAvailable: 'Available',
  legendAvailableCategory: 'Available {{label}}',
  legendSelected: 'Selected',
  legendYourCurrentSeats: 'Your current seats',
  legendUnavailable: 'Not available',
  selectedCount: '{{selected}} of {{total}} selected',
  currentSeat: 'Current',
  removeSeat: 'Remove {{seat}}',
  tapSeatsHint_one: 'Tap a seat on the map.',
  tapSeatsHint_other: 'Tap {{count}} seats on the map.',
  seatsDontFit: "Those seats don't match your tickets. Pick a seat of each ticket's type.",
  confirmSeats: 'Confirm Seats',
  keepCurrentSeats: 'Keep Current Seats',
  chooseUnavailable:
    "We couldn't load the seats for your tickets. Keep your current seats, or try again later.",
  errorSeatsTaken: 'Some of those seats were just taken. Pick other seats.',
  errorTicketsChanged: 'Your tickets changed while you were choosing. Reload and pick again.',
  errorSeatTypeMismatch:
    "Those seats aren't part of your ticket types. Pick seats for your tickets.",
  errorSeatCount: 'Pick one seat for each ticket.',
  errorSeatChoiceClosed:
    "Seat choice isn't available for this event anymore. Your current seats are still held.",
  errorHoldExpired: 'Your hold has expired. Go back and pick your tickets again.',
  errorNotYourReservation:
    "This reservation isn't yours anymore. Go back and pick your tickets again.",
  errorSeatChoiceFailed:
    "We couldn't change your seats. Your current seats are still held. Please try again.",
  changeSeatTitle: 'Change Seat',
  seatChangesOpen: 'Seat changes are open.',
  freeChangesLeft_one: '{{count}} free change left.',
  freeChangesLeft_other: '{{count}} free changes left.',
  noFreeChangesLeft: 'No free changes left.',
  oneFreeChange: 'One free change.',
  changeInfo: "You can move to another seat in the same seating area. It can't be undone.",
  changeInfoWithType:
    "You can move to another {{name}} seat in the same seating area. It can't be undone.",
  newSeat: 'New',
  tapASeat: 'Tap a seat on the map',
  reviewChange: 'Review Change',
  legendYourSeat: 'Your seat',
  legendNewSeat: 'New seat',
  confirmChangeTitle: 'Change Your Seat?',
  confirmChangeBody:
    "This uses your one free seat change and can't be undone. Your QR code stays the same.",
  confirmChange: 'Confirm Change',
  moveFrom: 'From',
  moveTo: 'To',
  seatChangedTitle: 'Seat changed',
  seatChangedBody: 'Your new seat is {{seat}}. Your QR code stays the same.',
  noSeatsTitle: 'No Other Seats Available',
  noSeatsBody:
    "Every seat of your ticket type in your ticket's seating area is taken. Contact support, or the seller who issued your ticket.",
  contactSupport: 'Contact Support',
  blockedLimitReached: 'You have already used your free seat change.',
  blockedDisabled: 'Seat changes are closed for this event.',
  blockedScanned: "This ticket has been scanned, so its seat can't be changed.",
  blockedNotHolder: 'Only the ticket holder can change this seat.',
  blockedNotSeated: "This ticket doesn't have a seat yet.",
  blockedGeneric: "This ticket's seat can't be changed right now.",
  errorSeatJustTaken: 'That seat was just taken. Pick another seat.',
  errorTicketChanged: 'This ticket changed while you were choosing. Reload it and try again.',
  errorSeatOutsideArea:
    "That seat isn't part of your ticket type's seating area. Pick another seat.",
  errorSeatChangeFailed:
    "We couldn't change your seat. Your current seat is still yours. Please try again.",
  errorSeatingUnavailable:
    "Seat choice isn't available right now. Your current seats are still held. Please try again later.",
  errorSeatChangeUnavailable:
    "Seat changes aren't available right now. Your current seat is still yours. Please try again later.",
  noSeatsBodyWithPartner:
    "Every seat of your ticket type in your ticket's seating area is taken. Contact support, or {{partner}}, who issued your ticket.",
};
