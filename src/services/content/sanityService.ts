/*
 * Gathers the getters of all subjects in one object, so that callers import a single instance
 * instead of one module for each subject. Each getter is a function that takes a ContentCore
 * first; the class extends ContentCore and hands itself over as that argument. A call such as
 * sanityService.getAllVouchers('en') therefore runs getAllVouchers(sanityService, 'en'), which
 * reads through the caching of this same instance. A new getter needs its import and one field in
 * the class.
 */
import { ContentCore } from './cms/contentCore';
import { getDocumentsByIds, searchContent } from './cms/search';
import { getFlagshipEventId, getMainEventId } from './edition/activeEvent';
import { getAppBranding } from './edition/appBranding';
import { getAppConfig } from './edition/appConfig';
import {
  fetchTranslatedEventSibling,
  getActiveEvent,
  getAllEvents,
  getEventById,
  getEventsByDateRange,
  getUpcomingEvents,
} from './edition/events';
import { getAllLocations, getLocationById } from './edition/locations';
import { getSubEventById, getSubEventsByEvent, getSubEventsByTimeRange } from './edition/subEvents';
import {
  getAllFAQCategories,
  getAllFAQs,
  getFAQById,
  getFAQCategoryById,
  getFAQsByCategoryId,
} from './help/faq';
import {
  fetchAppConfigLegalFallback,
  getPrivacyPolicy,
  getPrivacyPolicyById,
  getTermsConditions,
  getTermsConditionsById,
  resolveLegalDocument,
} from './help/legalDocuments';
import {
  getAllArticles,
  getArticleById,
  getArticlesByDateRange,
  getFeaturedArticles,
} from './programme/articles';
import { getExhibitorBrand } from './programme/exhibitorBrand';
import { getFoodBooth, getFoodBoothsByIds } from './programme/foodBooths';
import { getAllMedia, getMediaByEvent, getMediaById } from './programme/media';
import { getMediaNews, hasMediaNews } from './programme/mediaNews';
import { getContentPillarData } from './programme/pillarContent';
import {
  getAllContentPillarsComplete,
  getContentPillarById,
  getContentPillarBySlug,
  getFoodPillarId,
} from './programme/pillars';
import { getScheduleItems } from './programme/schedule';
import { getSubEventByBookingId } from './sales/bookingContent';
import { getCharities } from './sales/charities';
import { getDiscoverItems } from './sales/discoverItems';
import { getPricingSessionById } from './sales/pricingSessions';
import { getCollectionMetadata, getMerchPreviewCards, getWishlistRules } from './sales/shopContent';
import {
  getAllTicketTypes,
  getTicketTypeByCode,
  getTicketTypeById,
  getTicketTypesByEvent,
} from './sales/ticketTypes';
import { getAllTopUps, getHiddenTopUpIds } from './sales/topUps';
import {
  getAllVouchers,
  getVoucherByCode,
  getVoucherById,
  getVoucherTemplateById,
} from './sales/vouchers';

/**
 * The app's only access to the CMS. The getters are in separate modules, by subject; this class
 * combines them.
 */
export class SanityCMSService extends ContentCore {
  /**
   * These are fields, not prototype methods. They are set when an instance is made, after the
   * constructor of ContentCore has run, so that constructor can't call them. Each instance has its
   * own functions, and a subclass can't reach them with super.
   */
  getMainEventId = this.method(getMainEventId);
  getFlagshipEventId = this.method(getFlagshipEventId);
  getAppConfig = this.method(getAppConfig);
  getAppBranding = this.method(getAppBranding);
  getCharities = this.method(getCharities);

  getActiveEvent = this.method(getActiveEvent);
  getAllEvents = this.method(getAllEvents);
  getEventById = this.method(getEventById);
  getEventsByDateRange = this.method(getEventsByDateRange);
  getUpcomingEvents = this.method(getUpcomingEvents);
  fetchTranslatedEventSibling = this.method(fetchTranslatedEventSibling);

  getDiscoverItems = this.method(getDiscoverItems);
  getAllTicketTypes = this.method(getAllTicketTypes);
  getTicketTypeById = this.method(getTicketTypeById);
  getTicketTypesByEvent = this.method(getTicketTypesByEvent);
  getTicketTypeByCode = this.method(getTicketTypeByCode);
  /**
   * Takes just the language, as the core is filled in. Without an argument the getter's own
   * default, 'en', applies.
   */
  getAllTopUps = this.method(getAllTopUps);
  getHiddenTopUpIds = this.method(getHiddenTopUpIds);
  getAllVouchers = this.method(getAllVouchers);
  getVoucherById = this.method(getVoucherById);
  /**
   * Takes the code and an optional scope but no language, unlike getVoucherTemplateById, whose
   * order is id, language, scope.
   */
  getVoucherByCode = this.method(getVoucherByCode);
  getVoucherTemplateById = this.method(getVoucherTemplateById);
  getPricingSessionById = this.method(getPricingSessionById);
  getExhibitorBrand = this.method(getExhibitorBrand);
  getSubEventByBookingId = this.method(getSubEventByBookingId);

  getScheduleItems = this.method(getScheduleItems);
  getAllContentPillarsComplete = this.method(getAllContentPillarsComplete);
  getContentPillarById = this.method(getContentPillarById);
  getContentPillarBySlug = this.method(getContentPillarBySlug);
  getFoodPillarId = this.method(getFoodPillarId);
  getContentPillarData = this.method(getContentPillarData);
  getFoodBooth = this.method(getFoodBooth);
  getFoodBoothsByIds = this.method(getFoodBoothsByIds);
  getMediaNews = this.method(getMediaNews);
  hasMediaNews = this.method(hasMediaNews);

  getAllFAQCategories = this.method(getAllFAQCategories);
  getFAQCategoryById = this.method(getFAQCategoryById);
  getAllFAQs = this.method(getAllFAQs);
  getFAQById = this.method(getFAQById);
  getFAQsByCategoryId = this.method(getFAQsByCategoryId);
  getTermsConditions = this.method(getTermsConditions);
  getTermsConditionsById = this.method(getTermsConditionsById);
  getPrivacyPolicy = this.method(getPrivacyPolicy);
  getPrivacyPolicyById = this.method(getPrivacyPolicyById);
  resolveLegalDocument = this.method(resolveLegalDocument);
  fetchAppConfigLegalFallback = this.method(fetchAppConfigLegalFallback);

  getMerchPreviewCards = this.method(getMerchPreviewCards);
  getCollectionMetadata = this.method(getCollectionMetadata);
  getWishlistRules = this.method(getWishlistRules);

  getSubEventsByEvent = this.method(getSubEventsByEvent);
  getSubEventById = this.method(getSubEventById);
  getSubEventsByTimeRange = this.method(getSubEventsByTimeRange);
  getAllLocations = this.method(getAllLocations);
  getLocationById = this.method(getLocationById);
  getAllArticles = this.method(getAllArticles);
  getArticleById = this.method(getArticleById);
  getFeaturedArticles = this.method(getFeaturedArticles);
  getArticlesByDateRange = this.method(getArticlesByDateRange);
  getAllMedia = this.method(getAllMedia);
  getMediaById = this.method(getMediaById);
  getMediaByEvent = this.method(getMediaByEvent);
  searchContent = this.method(searchContent);
  getDocumentsByIds = this.method(getDocumentsByIds);

  /**
   * Turns a getter that takes the core first into a function without that argument. The types of
   * the other arguments and of the result are inferred from the getter, so a changed signature
   * shows up at the callers as a type error. A Promise is returned as it is, and its rejection
   * reaches the caller.
   */
  private method<Args extends unknown[], Result>(
    getter: (core: ContentCore, ...args: Args) => Result,
  ): (...args: Args) => Result {
    // The arrow function keeps this, so a getter still works when it is passed on without its
    // object, as useMediaById does with sanityService.getMediaById. The spread passes on exactly
    // the arguments given, so a missing one leaves the getter's default in force.
    return (...args) => getter(this, ...args);
  }
}

/**
 * The hooks share this instance, and with it the state that ContentCore keeps. The content tests
 * make their own instances instead.
 */
export const sanityService = new SanityCMSService();
