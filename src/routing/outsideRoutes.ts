import { asRecord, type UnknownRecord } from '../utils/record';
import type { AppRoutes, RouteName } from './appRoutes';
import { isRouteName } from './routeNavigators';

type KindOf<Value> = Value extends string ? 'text' : Value extends boolean ? 'flag' : never;

/** The parameters that aren't records, lists or amounts. */
type PlainFields<Params> = [Params] extends [never]
  ? Record<never, never>
  : {
      [
        Field in keyof Params as KindOf<NonNullable<Params[Field]>> extends never ? never : Field
      ]?: KindOf<NonNullable<Params[Field]>>;
    };

export type RouteFields = { [Name in RouteName]?: PlainFields<NonNullable<AppRoutes[Name]>> };

/**
 * The only routes that links and push messages can open, with the parameters that each takes from
 * them. Any app or web page can forge a link or a message, so records never come from outside, nor
 * does anything that is paid, confirmed or believed: orders, amounts, receipts, notices, verified
 * users. Screens that report an outcome are missing too, as of a payment, a vote or a turn to buy,
 * and so are the products of a collection, which has a QR code at its entrance.
 */
const OUTSIDE_ROUTES: RouteFields = {
  TicketClaim: { token: 'text', ticketGuid: 'text' },
  TransferTicket: { ticketId: 'text' },
  TransferAccept: { ticketGuid: 'text' },
  RSVPInfo: { eventId: 'text', invite_token: 'text', user_id: 'text', event_id: 'text' },
  RSVPInvite: { eventId: 'text', invite_token: 'text', user_id: 'text' },
  RSVPSuccess: { eventId: 'text', response: 'text', eventName: 'text' },
  TermsConditions: { documentType: 'text', documentId: 'text' },
  PrivacyPolicy: { documentType: 'text' },
  TavoTokensTerms: {},
  CoralmereETickets: {},
  PricingInvitation: { sessionId: 'text', invitationId: 'text' },
  PricingUnderstanding: { sessionId: 'text', invitationId: 'text' },
  PricingEnterPrice: { sessionId: 'text' },
  PricingSubmitted: { sessionId: 'text' },
  PricingPurchaseOrder: { sessionId: 'text', purchaseRightId: 'text' },
  PricingNotOpen: { sessionId: 'text' },

  Auth: {},
  MagicLinkRequest: {},
  MagicLinkWaiting: {},
  VerifyEmail: {
    email: 'text',
    token: 'text',
    reset: 'flag',
    redirectURI: 'text',
    onboardingState: 'text',
  },
  EmailLinkLoading: { flow: 'text', email: 'text', token: 'text' },
  Login: {},
  Register: {},

  Main: {},
  MainTabs: {},
  Home: {},
  HomeScreen: { startTutorial: 'flag' },
  DynamicPillar: { pillarId: 'text', appRole: 'text' },
  Media: {},
  FAQ: {},
  FoodBoothsEntry: { event: 'text', booth: 'text' },
  Wallet: { initialTab: 'text' },
  Actions: {},
  Schedule: {},
  Profile: {},

  AccountInformation: {},
  Language: {},
  DeleteAccount: {},
  ProfilePreferences: {},
  SelfieManagement: {},
  SelfieCapture: {},
  ProfileResetVerify: { token: 'text', email: 'text' },
  MyFavourites: {},
  RSVPBookings: { inviteId: 'text' },
  SlotSelection: { bookingId: 'text' },
  DiscoverEvents: {},
  TriggerCodeScan: {},
  ScanVendorQr: { lockedVoucherId: 'text' },
  PointsHistory: {},
  CharityVote: { sessionId: 'text' },
  TopUpTicketSelect: {},
  TopUpList: { mode: 'text' },
  TopUpCheckout: {},
  WishlistLanding: {},
  Notifications: {},

  Shop: {},
  ShopCollections: {},
  WishlistSummary: {},
};

/**
 * Inbox notices can also open the screens that report an outcome: the back end sends them in the
 * user's own session, so nobody else can forge them.
 */
export const NOTICE_ROUTES: RouteFields = {
  ...OUTSIDE_ROUTES,
  PricingSuccess: {},
  PricingExpired: { declined: 'flag' },
  PricingSessionStatus: { sessionId: 'text', status: 'text' },
  DiscoverSuccess: { outcome: 'text' },
};

const READERS = {
  text(value: unknown) {
    if (typeof value === 'number') return String(value);
    return typeof value === 'string' ? value : undefined;
  },
  flag: (value: unknown) => (typeof value === 'boolean' ? value : undefined),
};

/**
 * The parameters that a route takes from a link or a message, without all others. Undefined if
 * these can't open the route.
 */
export function paramsFromOutside(
  name: unknown,
  given: unknown,
  routes = OUTSIDE_ROUTES,
): UnknownRecord | undefined {
  const fields = isRouteName(name) ? routes[name] : undefined;
  if (!fields) return undefined;
  const params = asRecord(given);
  const taken = Object.entries<keyof typeof READERS>(fields)
    .map(([field, kind]) => [field, READERS[kind](params[field])] as const)
    .filter(([, value]) => value !== undefined);
  return Object.fromEntries(taken);
}

let lastOpened: string | undefined;

/**
 * Remembers which screen a link or a message has opened. Its ids can be missing or wrong: if the
 * screen crashes on that, `OutsideScreenGuard` closes it.
 */
export function noteOpenedFromOutside(screen: string): void {
  lastOpened = screen;
}

export const wasOpenedFromOutside = (screen: string): boolean => screen === lastOpened;

export function forgetOpenedFromOutside(): void {
  lastOpened = undefined;
}
