/** An account, as the back end keeps it. A flag that is missing counts as done in the app. */
export interface Visitor {
  id: string;
  email: string;
  /** Not there for someone who signs in by codes alone. */
  password?: string;
  firstName: string;
  lastName: string;
  /** With the country's number: "+85251234567". */
  phoneNumber: string;
  /** The person's id in the operator's address book; many calls name the visitor by it. */
  _sfId: string;
  languagePreference: 'en' | 'zh-Hant' | 'zh-Hans';
  notificationOptIn: boolean;
  hasCompletedPreferences?: boolean;
  hasCompletedSelfie?: boolean;
  pictureVersion?: number;
  isActive: boolean;
}

/** The account to look around with; `npm start` prints it. */
export const readyMadeVisitor: Visitor & { password: string } = {
  id: 'visitor-mei',
  email: 'mei@festival.example',
  password: 'Lantern-88',
  firstName: 'Mei',
  lastName: 'Lam',
  phoneNumber: '+85251234567',
  _sfId: '003MEI000000001',
  languagePreference: 'en',
  notificationOptIn: true,
  hasCompletedPreferences: true,
  hasCompletedSelfie: true,
  pictureVersion: 1,
  isActive: true,
};
