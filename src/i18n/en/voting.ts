export const voting = {
  title: 'Donate to a Charity',
  subtitle:
    'Choose a charity to support. Your leftover Saltgrove TAVO Tokens will be donated to this charity after the event.',
  consent:
    'I confirm the donation of my Saltgrove TAVO Tokens to this charity at the end of the event.',
  note: 'Please note: If no charity is selected, one will be chosen on your behalf. Leftover TAVO Tokens are non- refundable after the event.',
  confirm: 'Confirm',
  close: 'Close',
  votedNote: 'Your vote is recorded. Leftover Saltgrove TAVO Tokens will auto-donate post-event.',
  castFailedTitle: 'Could not record your vote',
  castFailedBody: 'Please try again.',
  notOpenBody: 'Voting has not started yet. Come back when it opens.',
  closedBody: 'The voting window is over.',
  noSessionBody: 'There is nothing to vote on right now.',
  errorTitle: 'Could not load the vote',
  recordTitle: 'Donate to a Charity Record',
  recordLead: 'Your leftover Saltgrove TAVO Tokens will be donated to',
  recordThanks:
    'Thank you for showing love to the community by donating your leftover Saltgrove TAVO Tokens to your chosen charity. A summary of your final donation with leftover points will be sent to you post-event.',
  backToHome: 'Back to Home Page',
  homeTitle: 'Donate Leftover TAVO Tokens to a Charity',
  homeBody:
    'Donate TAVO Tokens to your chosen charity with any <bold>leftover TAVO Tokens</bold> after the event.',
  donateNow: 'Donate Now',
  homeNote:
    'Please note: If a charity is not selected, one will be chosen on your behalf. Leftover TAVO Tokens are non-refundable after the event.',
  homeRecordTitle: 'Charity Voting Record',
  homeRecordBody:
    'Your Vote is <bold>{{charity}}.</bold> Leftover Saltgrove TAVO Tokens will auto-donate post-event.',
};
