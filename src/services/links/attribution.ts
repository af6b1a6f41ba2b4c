import { ENV } from '../../config/env';
import { abortAfter } from '../../utils/abortAfter';
import { asRecord } from '../../utils/record';
import { asText } from '../../utils/text';

const REPORT_TIMEOUT_MS = 5000;

export interface AttributionSettings {
  apiBaseUrl: string;
  /** If it is empty, requests are sent without it. */
  publishableKey: string;
  dubDomain: string;
}

export const ATTRIBUTION: AttributionSettings = {
  apiBaseUrl: ENV.SHORT_LINK_API_URL,
  publishableKey: ENV.SHORT_LINK_KEY,
  dubDomain: ENV.SHORT_LINK_DOMAIN,
};

/**
 * Reports an opened short link to the attribution service, and gets its destination. The service is
 * a third party, so the request doesn't use the API client with its tokens.
 */
export async function reportOpening(
  { apiBaseUrl, publishableKey }: AttributionSettings,
  opening: { deepLink: string } | { dubDomain: string },
): Promise<{ destinationUrl?: string; clickId?: string }> {
  return abortAfter(REPORT_TIMEOUT_MS, async (signal) => {
    const response = await fetch(`${apiBaseUrl}/track/open`, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json',
        ...(publishableKey !== '' && { Authorization: `Bearer ${publishableKey}` }),
      },
      body: JSON.stringify(opening),
      signal,
    });
    if (!response.ok) throw new Error(`The attribution service answered ${response.status}`);
    const { link, clickId } = asRecord(await response.json());
    return { destinationUrl: asText(asRecord(link).url), clickId: asText(clickId) };
  });
}
