import {
  findFocusedRoute,
  getStateFromPath as resolvePath,
  type LinkingOptions,
  type PathConfigMap,
} from '@react-navigation/native';

import { DEEP_LINK_CONFIG } from '../config/constants';
import { ENV } from '../config/env';
import type { RootStackRoutes, RouteName } from '../routing/appRoutes';
import { noteOpenedFromOutside, paramsFromOutside } from '../routing/outsideRoutes';
import { safeDecodeUriComponent } from '../utils/authLinks';
import { logError } from '../utils/logError';
import { asText, preferFilledText } from '../utils/text';
import { readWaitingLink } from './linkIntake';

type LinkState = ReturnType<typeof resolvePath>;
type PathOptions = Parameters<typeof resolvePath>[1];

const DEVELOPMENT_ORIGINS = [
  'http://localhost:3031',
  'http://localhost:19006',
  'http://localhost:8081',
  'https://localhost:3000',
  'https://localhost:19006',
  'http://10.0.2.2:3000',
  'http://10.0.2.2:5020',
];

/** An e-mail address may be encoded twice; an empty one stays empty. */
const email = (text: string) => safeDecodeUriComponent(text) ?? text;

const screens: PathConfigMap<RootStackRoutes> = {
  Auth: {
    screens: {
      MagicLinkRequest: 'auth',
      MagicLinkWaiting: 'auth/waiting',
      VerifyEmail: {
        path: 'auth/verify',
        parse: {
          email,
          redirectURI: safeDecodeUriComponent,
          onboardingState: asText,
          reset: (text: string) => text === 'true',
        },
      },
      EmailLinkLoading: { path: 'auth/email-verify', parse: { email } },
      Login: 'auth/login',
      Register: 'auth/register',
    },
  },
  Main: {
    initialRouteName: 'MainTabs',
    screens: {
      MainTabs: {
        screens: {
          Home: {
            path: 'events',
            initialRouteName: 'HomeScreen',
            screens: {
              FoodBoothsEntry: {
                path: 'food-booths',
                exact: true,
                parse: { event: preferFilledText, booth: preferFilledText },
              },
            },
          },
          Wallet: 'tickets',
          // Links can't open the later steps of a password reset.
          Profile: {
            path: 'profile',
            alias: ['profile/reset/set-password', 'profile/reset/success'],
          },
        },
      },
      RSVPBookings: 'my-rsvp-bookings',
      CharityVote: 'charity-vote',
      ProfileResetVerify: { path: 'profile/reset/verify', parse: { email } },
    },
  },
  TicketClaim: 'tickets/claim/:token',
  TransferAccept: 'tickets/transfer-accept/:ticketGuid',
  RSVPInfo: 'event/:eventId/inviteresponsepage',
  RSVPInvite: 'rsvp/invite/:eventId',
  RSVPSuccess: { path: 'rsvp/success/:eventId', parse: { eventName: safeDecodeUriComponent } },
  PricingPurchaseOrder: 'pricing/session/:sessionId/purchase-order',
  PricingInvitation: {
    path: 'pricing/session/:sessionId/invitation',
    parse: { invitationId: asText },
  },
  PricingEnterPrice: 'pricing/session/:sessionId/enter-price',
  PricingSubmitted: 'pricing/session/:sessionId/submitted',
  PricingUnderstanding: {
    path: 'pricing/session/:sessionId',
    parse: { invitationId: asText },
  },
};

const SIGN_IN: LinkState = { routes: [{ name: 'Auth' }] };

/** How long after a lost session protected links still lead to the sign-in. */
const BLOCK_MS = 2000;
let protectedLinksBlockedUntil = 0;

/** After a lost session, keeps links to protected screens from opening over the sign-in. */
export function blockProtectedLinks(): void {
  protectedLinksBlockedUntil = Date.now() + BLOCK_MS;
}

const isProtected = (path: string) =>
  (path.includes('/event/') && path.includes('inviteresponsepage')) ||
  path.includes('/rsvp/') ||
  path.includes('/pricing/');

/**
 * Resolves a path to a navigation state, and to its opened screen with the parameters that this takes
 * from outside. Undefined if the path leads to no screen that may be opened.
 */
function resolve(path: string, options: PathOptions) {
  const state = resolvePath(path, options);
  const opened = state && findFocusedRoute(state);
  const params = opened && paramsFromOutside(opened.name, opened.params);
  if (!params) return undefined;
  return { state, name: opened.name as RouteName, params: opened.params && params };
}

/** The screen that an intended URL leads to, for `navigate`. */
export function findLinkedScreen(url: string) {
  try {
    return resolve(url, { screens });
  } catch (error) {
    logError('[RootNavigator]', 'An intended URL could not be read', error);
    return undefined;
  }
}

/**
 * Gives the opened route its checked parameters, and removes the path, or React Navigation would
 * show it in the address bar.
 */
function withParams<State extends NonNullable<LinkState>>(state: State, params?: object): State {
  const routes = state.routes.map(({ path: _path, ...route }, place) => {
    if (place < state.routes.length - 1) return route;
    return route.state
      ? { ...route, state: withParams(route.state, params) }
      : { ...route, params };
  });
  return { ...state, routes };
}

export function getStateFromPath(path: string, options?: PathOptions): LinkState {
  try {
    // Some prefixes end with a slash, so the path may lack its leading one.
    if (Date.now() < protectedLinksBlockedUntil && isProtected(`/${path}`)) return SIGN_IN;

    const link = resolve(path, options);
    if (!link) return undefined;
    noteOpenedFromOutside(link.name);
    const state = withParams(link.state, link.params);
    const top = state.routes.at(-1);
    const inner = top?.state?.routes.at(-1)?.name;
    if (top?.name === 'Main' && inner === 'ProfileResetVerify') {
      // With a key of its own, the route replaces the open screens instead of being pushed over
      // them.
      return { routes: [{ ...top, key: `main-${inner}` }] };
    }
    return state;
  } catch (error) {
    logError('❌ [RootNavigator] getStateFromPath() failed:', error);
    return SIGN_IN;
  }
}

/** When a link starts the app, its screen opens on top of `stack`, so the user can go back. */
export const createLinkingConfig = (stack: 'Auth' | 'Main'): LinkingOptions<RootStackRoutes> => ({
  prefixes: [
    DEEP_LINK_CONFIG.APP_ROOT,
    `https://${ENV.SHORT_LINK_DOMAIN}`,
    ENV.API_URL,
    ...DEVELOPMENT_ORIGINS,
  ],
  config: { screens, initialRouteName: stack },
  getStateFromPath,
  getInitialURL: readWaitingLink,
  // The address bar always shows "/", because route parameters can contain tokens and personal
  // data.
  getPathFromState: () => '/',
});
