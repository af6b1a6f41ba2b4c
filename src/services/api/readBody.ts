import { AxiosError, type AxiosResponseHeaders, type InternalAxiosRequestConfig } from 'axios';

import { isHtmlErrorBody, NO_ANSWER_MESSAGE } from './errors';

/**
 * Parses the body of a response. A captive portal answers with its login page, and a connection can
 * break in the middle of the JSON, both with status 200. These calls fail as if there had been no
 * answer. For a text or HTML body, the caller sets `responseType: 'text'`.
 */
export function readBody(
  this: InternalAxiosRequestConfig,
  body: unknown,
  headers: AxiosResponseHeaders,
  status = 200,
): unknown {
  if (typeof body !== 'string' || body.trim() === '' || this.responseType === 'text') return body;
  try {
    return JSON.parse(body);
  } catch {
    const type = String(headers.get('Content-Type'));
    const isPage = isHtmlErrorBody(body) || (/html/i.test(type) && /^\s*</.test(body));
    if (status < 300 && (isPage || /json/i.test(type))) {
      throw new AxiosError(NO_ANSWER_MESSAGE, AxiosError.ERR_NETWORK, this);
    }
    return body;
  }
}
