import { API_CONFIG } from '../../../config/constants';
import { abortAfter } from '../../../utils/abortAfter';
import { asRecord } from '../../../utils/record';
import type { CmsSettings } from './contentConfig';

/** Values go to the CMS as parameters, never as part of the query's text. */
export type QueryParams = Record<string, string | number | null | undefined | readonly string[]>;

export interface QueryOptions {
  /** False reads past the CDN, which may be some minutes behind. */
  useCdn?: boolean;
}

/** Servers and proxies on the way cut longer addresses off. */
const LONGEST_ADDRESS = 11_000;

/** Asks the CMS and gives its answer, which is null where the query finds nothing. */
export class CmsClient {
  constructor(readonly settings: CmsSettings) {}

  async fetch<T>(
    query: string,
    params: QueryParams = {},
    options: QueryOptions = {},
  ): Promise<T | null> {
    const { cdnUrl, apiUrl, apiVersion, dataset, useCdn } = this.settings;
    const host = useCdn && options.useCdn !== false ? cdnUrl : apiUrl;
    const endpoint = `${host}/v${apiVersion}/data/query/${dataset}`;
    const values = Object.entries(params).map(([name, value]) => [name, value ?? null] as const);
    const fields = [
      ['query', query],
      ...values.map(([name, value]) => [`$${name}`, JSON.stringify(value)]),
      ['returnQuery', 'false'],
    ];
    const address = `${endpoint}?${fields.map((pair) => pair.map(encodeURIComponent).join('=')).join('&')}`;

    return abortAfter(API_CONFIG.TIMEOUT, async (signal) => {
      const response =
        address.length <= LONGEST_ADDRESS
          ? await fetch(address, { signal })
          : await fetch(endpoint, {
              method: 'POST',
              headers: { 'Content-Type': 'application/json' },
              body: JSON.stringify({ query, params: Object.fromEntries(values) }),
              signal,
            });
      if (!response.ok) throw new Error(`The CMS answered ${response.status}`);
      const { result } = asRecord(await response.json());
      // Nothing found is null. A gateway's `{}` must not take the place of a stored copy.
      if (result === undefined) throw new Error('The answer of the CMS holds no result');
      return result as T | null;
    });
  }
}
