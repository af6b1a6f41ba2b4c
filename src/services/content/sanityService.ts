import { getFlagshipEventId, getMainEventId } from './activeEvent';
import { getAppBranding } from './appBranding';
import { ContentCore } from './contentCore';

/**
 * The app's only reader of the CMS. Each family of content has a module of its own; this class
 * gathers their getters.
 */
export class SanityCMSService extends ContentCore {
  getMainEventId = this.method(getMainEventId);
  getFlagshipEventId = this.method(getFlagshipEventId);
  getAppBranding = this.method(getAppBranding);

  private method<Args extends unknown[], Result>(
    getter: (core: ContentCore, ...args: Args) => Result,
  ): (...args: Args) => Result {
    return (...args) => getter(this, ...args);
  }
}

export const sanityService = new SanityCMSService();
