import { randomUUID } from 'node:crypto';

/** An account in the back end. The app treats a missing flag as true. */
export interface Visitor {
  id: string;
  email: string;
  /** Missing if the visitor only signs in with codes. */
  password?: string;
  firstName: string;
  lastName: string;
  /** With the country code: "+85251234567". */
  phoneNumber: string;
  /** The visitor's id in the operator's CRM. Many calls use it. */
  _sfId: string;
  languagePreference: 'en' | 'zh-Hant' | 'zh-Hans';
  notificationOptIn: boolean;
  hasCompletedPreferences?: boolean;
  hasCompletedSelfie?: boolean;
  pictureVersion?: number;
  isActive: boolean;
}

/** The account for a first look at the app. `npm start` prints it. */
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

/** Has bought tickets for the whole street. For measurements. */
export const visitorWithManyTickets: Visitor = {
  ...readyMadeVisitor,
  id: 'visitor-yan',
  email: 'yan@festival.example',
  firstName: 'Yan',
  lastName: 'Chow',
  phoneNumber: '+85256789012',
  _sfId: '003YAN000000006',
};

/** Has invitations in every state. */
export const guestOfHonour: Visitor = {
  ...readyMadeVisitor,
  id: 'visitor-ivy',
  email: 'ivy@festival.example',
  firstName: 'Ivy',
  lastName: 'Kwok',
  phoneNumber: '+85261230020',
  _sfId: '003IVY000000020',
};

/** The accounts at the start. All have the same password, except Ana, who has none. */
export const createVisitors = (): Visitor[] => [
  { ...readyMadeVisitor },
  {
    ...readyMadeVisitor,
    id: 'visitor-ken',
    email: 'ken@festival.example',
    firstName: 'Ken',
    lastName: 'Ho',
    phoneNumber: '+85252345678',
    _sfId: '003KEN000000002',
    languagePreference: 'zh-Hant',
  },
  // Has no tickets, and can buy the first.
  {
    ...readyMadeVisitor,
    id: 'visitor-wing',
    email: 'wing@festival.example',
    firstName: 'Wing',
    lastName: 'Yip',
    phoneNumber: '+85251700170',
    _sfId: '003WING00000017',
  },
  // Has stopped in the middle of the sign-up, without names, interests or a selfie.
  {
    ...readyMadeVisitor,
    id: 'visitor-kit',
    email: 'kit@festival.example',
    firstName: 'unknown',
    lastName: 'unknown',
    phoneNumber: '+85253456789',
    _sfId: '003KIT000000003',
    hasCompletedPreferences: false,
    hasCompletedSelfie: false,
    pictureVersion: 0,
  },
  // Has only signed in with codes so far.
  {
    ...readyMadeVisitor,
    id: 'visitor-ana',
    email: 'ana@festival.example',
    password: undefined,
    firstName: 'Ana',
    lastName: 'Sousa',
    phoneNumber: '+85254567890',
    _sfId: '003ANA000000004',
  },
  // The operator has deactivated this account.
  {
    ...readyMadeVisitor,
    id: 'visitor-bo',
    email: 'bo@festival.example',
    firstName: 'Bo',
    lastName: 'Tse',
    phoneNumber: '+85255678901',
    _sfId: '003BO0000000005',
    isActive: false,
  },
  { ...visitorWithManyTickets },
  { ...guestOfHonour },
  // Gets an offer of one of Mei's tickets when she signs in.
  {
    ...readyMadeVisitor,
    id: 'visitor-joy',
    email: 'joy@festival.example',
    firstName: 'Joy',
    lastName: 'Fung',
    phoneNumber: '+85261230018',
    _sfId: '003JOY000000018',
  },
  // Is invited to "name your price" sessions in every state.
  {
    ...readyMadeVisitor,
    id: 'visitor-pia',
    email: 'pia@festival.example',
    firstName: 'Pia',
    lastName: 'Kwok',
    phoneNumber: '+85261230021',
    _sfId: '003PIA000000021',
  },
  // Has the Golden Ladle, a voucher that admits her to "name your price" sessions.
  {
    ...readyMadeVisitor,
    id: 'visitor-lea',
    email: 'lea@festival.example',
    firstName: 'Lea',
    lastName: 'Mak',
    phoneNumber: '+85261230022',
    _sfId: '003LEA000000022',
  },
  // Has no tickets. A friend to send one to.
  {
    ...readyMadeVisitor,
    id: 'visitor-tom',
    email: 'tom@festival.example',
    firstName: 'Tom',
    lastName: 'Yip',
    phoneNumber: '+85261230019',
    _sfId: '003TOM000000019',
  },
];

/** Creates the account of somebody who has just confirmed an e-mail address or a phone number. */
export function createVisitor(identifier: string): Visitor {
  const id = randomUUID();
  const isPhone = identifier.startsWith('+');
  return {
    id,
    email: isPhone ? '' : identifier,
    firstName: '',
    lastName: '',
    phoneNumber: isPhone ? identifier : '',
    _sfId: `003${id.slice(0, 12)}`,
    languagePreference: 'en',
    notificationOptIn: false,
    hasCompletedPreferences: false,
    hasCompletedSelfie: false,
    isActive: true,
  };
}

/** The account as the app receives it. */
export function toUser({ password, isActive: _internal, ...user }: Visitor) {
  return { ...user, hasPassword: password !== undefined };
}
