import { API_CONFIG } from '../../../config/constants';
import { abortAfter } from '../../../utils/abortAfter';
import { asRecord } from '../../../utils/record';
import { cleanAnswer } from './cleanAnswer';
import type { CmsSettings } from './contentConfig';

/** The parameters of a query. Values are never inserted into the query's text. */
export type QueryParams = Record<string, string | number | null | undefined | readonly string[]>;

export interface QueryOptions {
  /** False bypasses the CDN, whose copy can be some minutes old. */
  useCdn?: boolean;
}

/** Longer URLs can be refused by servers and proxies, so such a query is sent by POST. */
const MAX_URL_LENGTH = 11_000;

/** Runs queries at the CMS. The result is null if a query finds nothing. */
export class CmsClient {
  constructor(readonly settings: CmsSettings) {}

  async fetch<T>(
    query: string,
    params: QueryParams = {},
    options: QueryOptions = {},
  ): Promise<T | null> {
    const { cdnUrl, apiUrl, apiVersion, dataset, useCdn } = this.settings;
    const path = `/v${apiVersion}/data/query/${dataset}`;
    const values = Object.entries(params).map(([name, value]) => [name, value ?? null] as const);
    const fields = [
      ['query', query],
      ...values.map(([name, value]) => [`$${name}`, JSON.stringify(value)]),
      ['returnQuery', 'false'],
    ];
    const search = `?${fields.map((pair) => pair.map(encodeURIComponent).join('=')).join('&')}`;

    return abortAfter(API_CONFIG.TIMEOUT, async (signal) => {
      const ask = (host: string) =>
        (host + path + search).length <= MAX_URL_LENGTH
          ? fetch(host + path + search, { signal })
          : fetch(host + path, {
              method: 'POST',
              headers: { 'Content-Type': 'application/json' },
              body: JSON.stringify({ query, params: Object.fromEntries(values) }),
              signal,
            });
      const isLive = !useCdn || options.useCdn === false;
      let response = await ask(isLive ? apiUrl : cdnUrl);
      // Without the CDN, the CMS limits the queries per address, and a full hall shares one.
      if (isLive && (response.status === 429 || response.status >= 500)) {
        response = await ask(cdnUrl);
      }
      if (!response.ok) throw new Error(`The CMS answered ${response.status}`);
      const { result } = asRecord(await response.json());
      // A query that finds nothing returns null. An undefined result isn't from the CMS (a gateway
      // can send `{}`), and mustn't replace the stored copy.
      if (result === undefined) throw new Error('The answer of the CMS holds no result');
      return cleanAnswer(result) as T | null;
    });
  }
}
