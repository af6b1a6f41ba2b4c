import type { NavigatorScreenParams } from '@react-navigation/native';

import type { SessionUser } from '../services/session/sessionUser';

/** Every route of the app with its parameters. Links, push messages and screens share the names. */

/** A record whose area isn't built yet: the area puts its own type in this place. */
type RecordToCome = object;

export type WalletTab = 'tickets' | 'benefits' | 'bookings' | 'pricing';
export type PillarAppRole = 'partners' | 'default';

export type AuthStackRoutes = {
  SplashLogo: undefined;
  SplashPoweredBy: undefined;
  SignInSignUp: undefined;
  CheckEmail: { email: string; reset?: boolean; initialDelivery?: 'code' | 'link' };
  CheckSMS: { phone: string; reset?: boolean };
  EmailLinkLoading: { flow?: string; email?: string; token?: string } | undefined;
  SmsOtp: { phone: string; purpose: 'signup' | 'reset' };
  VerifyEmail: {
    email: string;
    token: string;
    reset?: boolean;
    redirectURI?: string;
    onboardingState?: string;
  };
  SignupPasswordSetup: { user?: SessionUser; accessToken?: string } | undefined;
  SignupSuccess: undefined;
  ForgotPassword: { mode: 'email' | 'phone' };
  ForgotPasswordEmailSent: { email: string };
  ForgotPasswordSmsOtp: { phone: string };
  SetUpPassword: { token?: string; email?: string; phone?: string };
  SetNewPassword: { user: SessionUser; accessToken?: string };
  PasswordScreen: { mode?: 'setup' | 'change'; email?: string };
  PasswordUpdated: { user?: SessionUser } | undefined;
  CompleteProfile: { user: SessionUser; onboardingState?: string };
  Preferences: { user: SessionUser };
  AuthSelfieCapture: { user: SessionUser };
  AuthSelfieConfirmation: { user: SessionUser; imageUri: string };
  // Names that links use: all show the logo splash, and from there the normal way in.
  MagicLinkRequest: undefined;
  MagicLinkWaiting: undefined;
  MagicLinkLogin: undefined;
  Login: undefined;
  Register: undefined;
};

export type HomeStackRoutes = {
  HomeScreen: { startTutorial?: boolean } | undefined;
  DynamicPillar: { pillarId: string; appRole?: PillarAppRole };
  Media: undefined;
  FAQ: undefined;
  Detail: { type: 'schedule' | 'brand' | 'article' | 'talent'; data: RecordToCome };
  FoodBoothsEntry: { event?: string; booth?: string } | undefined;
  FoodBoothDetail: { brand: RecordToCome };
  HomeImageDetail: { title: string; imageUrl: string };
};

export type MainTabRoutes = {
  Home: NavigatorScreenParams<HomeStackRoutes> | undefined;
  /** `tabRequestedAt` (milliseconds) lets the same tab be asked for again. */
  Wallet: { initialTab?: WalletTab; tabRequestedAt?: number } | undefined;
  Actions: undefined;
  Schedule: undefined;
  Profile: undefined;
};

export type ShopRoutes = {
  ShopCollections: undefined;
  MerchImagePreview: { imageUrl: string; title: string };
  ScanMock: { collectionHandle: string; collectionTitle: string; qrCodeSecret?: string };
  ShopProductList: { collectionHandle: string; collectionTitle: string };
  WishlistSummary: undefined;
  WishlistResult: { wishlistId: string; qrToken: string; items: RecordToCome[] };
};

export type MainStackRoutes = {
  MainTabs: NavigatorScreenParams<MainTabRoutes> | undefined;

  AccountInformation: undefined;
  Language: undefined;
  DeleteAccount: undefined;
  ProfilePreferences: undefined;
  SelfieManagement: undefined;
  SelfieCapture: { fromProfileAvatar?: boolean } | undefined;
  SelfieConfirmation: { imageUri: string; fromProfileAvatar?: boolean };
  RSVPBookings: { inviteId?: string } | undefined;
  MyFavourites: undefined;
  ProfileResetEmailSent: { email: string; useCode?: boolean };
  ProfileResetVerify: { token: string; email: string };
  ProfileResetSetPassword: { user?: SessionUser } | undefined;
  ProfileResetSuccess: undefined;
  DebugDiagnostics: undefined;

  VoucherDetail: { voucher: RecordToCome };
  MonetaryVoucherDetail: { voucher: RecordToCome };

  DiscoverEvents: undefined;
  DiscoverDetail: { item: RecordToCome };
  DiscoverCart: {
    purchase: RecordToCome;
    eventTitle: string;
    lineNames: Record<string, string>;
    lineCaps: Record<string, number | null>;
    lineMarks: Record<string, string>;
    lineOffers: Record<string, RecordToCome>;
    eventCap: number | null;
    cardRestricted: boolean;
    conditionInputs: Record<string, unknown>;
  };
  DiscoverSuccess: { outcome?: 'issued' | 'delayed' | 'failed' | 'manual_intervention' };

  TriggerCodeScan: undefined;
  ScanVendorQr: { lockedVoucherId?: string } | undefined;
  PayByPoints: {
    exhibitorCode: string;
    entityId: string;
    eventId: string;
    boothLabel: string;
    cards: RecordToCome[];
    lockedVoucherId?: string;
  };
  PayByPointsReceipt: {
    chargeId: string;
    amount: number;
    currency: string;
    merchantName: string;
    voucherLogoUrl?: string;
    voucherId: string;
    voucherDisplay: string;
    remainingBalance: number;
    createdAt: string;
  };
  PointsHistory: undefined;
  PointsHistoryDetail: { item: RecordToCome; merchantName: string };
  CharityVote: { sessionId?: string } | undefined;
  CharityVoteRecord: { charityName: string; charityLogoUrl?: string };

  SlotSelection: {
    bookingId: string;
    eventTitle: string;
    eventLocation?: string;
    imageUrl?: string;
  };
  BookingConfirmation: { slotInfo: RecordToCome };
  BookingSuccess: {
    ticketGuid: string;
    ticketNumber?: string;
    eventTitle: string;
    slotInfo: RecordToCome;
  };
  ReservationDetail: {
    ticketGuid: string;
    ticketNumber?: string;
    eventTitle: string;
    slotInfo: RecordToCome;
    paymentDue?: boolean;
    paidSession?: boolean;
    selfCancellable?: boolean;
    inviteId?: string;
    maxTicketsPerGuest?: number;
    preselectedTicketQuantity?: number;
    ticketCurrency?: string;
    priceOptions?: RecordToCome[];
    purchaseConditions?: RecordToCome[];
  };

  TopUpTicketSelect: { fromSuccessScreen?: boolean } | undefined;
  TopUpList: { selectedTicket?: RecordToCome; mode?: string } | undefined;
  TopUpDetail: { topUp: RecordToCome };
  TopUpCheckout: { originTicketGuid?: string } | undefined;
  TopUpSuccess: { mode: 'points' | 'upgrade' };

  WishlistLanding: undefined;
  WishlistDetail: { wishlist: RecordToCome };
  Shop: NavigatorScreenParams<ShopRoutes> | undefined;

  Notifications: undefined;
  NotificationDetail: { notification: RecordToCome };
};

export type RootStackRoutes = {
  Auth: NavigatorScreenParams<AuthStackRoutes> | undefined;
  Main: NavigatorScreenParams<MainStackRoutes> | undefined;

  TicketClaim: {
    token?: string;
    ticketGuid?: string;
    mode?: 'cancel-transfer';
    ticket?: RecordToCome;
  };
  TransferTicket: { ticketId: string; ticket: RecordToCome; fromCancelTransfer?: boolean };
  TransferAccept: { ticketGuid: string };

  RSVPInfo: { eventId: string; invite_token?: string; user_id?: string; event_id?: string };
  RSVPInvite: { eventId: string; invite_token?: string; user_id?: string };
  RSVPSuccess: { eventId: string; response?: string; eventName?: string };

  TermsConditions: { documentType?: string; documentId?: string; title?: string } | undefined;
  PrivacyPolicy: { documentType?: string; title?: string } | undefined;
  TavoTokensTerms: undefined;
  CoralmereETickets: undefined;

  PricingInvitation: { sessionId: string; invitationId?: string };
  PricingUnderstanding: { sessionId: string; invitationId?: string };
  PricingEnterPrice: { sessionId: string };
  PricingSubmitted: { sessionId: string; submittedPrice?: number; currency?: string };
  PricingPurchaseOrder: { sessionId: string; purchaseRightId: string };
  PricingSuccess: undefined;
  PricingExpired: { declined?: boolean } | undefined;
  PricingNotOpen: { sessionId: string };
  PricingSessionStatus: { sessionId: string; status: string };
};

/** All that `navigate` can reach by name. */
export type AppRoutes = RootStackRoutes &
  AuthStackRoutes &
  MainStackRoutes &
  MainTabRoutes &
  HomeStackRoutes &
  ShopRoutes;
