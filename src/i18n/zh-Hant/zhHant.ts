import { auth } from './auth';
import { booking } from './booking';
import { categories } from './categories';
import { common } from './common';
import { cookies } from './cookies';
import { detailScreen } from './detailScreen';
import { discover } from './discover';
import { dynamicPillar } from './dynamicPillar';
import { errors } from './errors';
import { events } from './events';
import { faq } from './faq';
import { favourites } from './favourites';
import { foodBooths } from './foodBooths';
import { homeScreen } from './homeScreen';
import { language } from './language';
import { legal } from './legal';
import { mediaNews } from './mediaNews';
import { navigation } from './navigation';
import { notifications } from './notifications';
import { partnerSections } from './partnerSections';
import { payByPoints } from './payByPoints';
import { preferences } from './preferences';
import { pricing } from './pricing';
import { profile } from './profile';
import { rsvp } from './rsvp';
import { schedule } from './schedule';
import { seating } from './seating';
import { selfie } from './selfie';
import { shop } from './shop';
import { sideMenu } from './sideMenu';
import { ticketAutoclaim } from './ticketAutoclaim';
import { tickets } from './tickets';
import { topUp } from './topUp';
import { tutorial } from './tutorial';
import { voting } from './voting';
import { wallet } from './wallet';
import { wishlist } from './wishlist';

/** The texts in Traditional Chinese. A row that is missing here shows in English. */
export const zhHant = {
  auth,
  booking,
  categories,
  common,
  cookies,
  detailScreen,
  discover,
  dynamicPillar,
  errors,
  events,
  faq,
  favourites,
  foodBooths,
  homeScreen,
  language,
  legal,
  mediaNews,
  navigation,
  notifications,
  partnerSections,
  payByPoints,
  preferences,
  pricing,
  profile,
  rsvp,
  schedule,
  seating,
  selfie,
  shop,
  sideMenu,
  ticketAutoclaim,
  tickets,
  topUp,
  tutorial,
  voting,
  wallet,
  wishlist,
};
