import { AxiosError, type InternalAxiosRequestConfig } from 'axios';

import type { ApiClient } from '../services/api/apiClient';

/**
 * A fake back end: `answerWith` answers a client's requests in place of the network, and records
 * them.
 */

export interface SentRequest {
  url: string;
  method: string;
  bearer: string | undefined;
  body: unknown;
}

/** The answer to a request. Undefined simulates a network error. */
export type FakeAnswer = { status?: number; body?: unknown; contentType?: string } | undefined;

/** A success without data. */
export const ACCEPTED: FakeAnswer = { body: { success: true } };

/**
 * Answers that leave open whether the request was carried out: none, a 500, a page with status 200.
 */
export const UNKNOWN_OUTCOMES: FakeAnswer[] = [
  undefined,
  { status: 500 },
  { body: '<html>Hall Wi-Fi</html>', contentType: 'text/html' },
];

/** All unsuccessful answers, including the ones above. */
export const NOT_ACCEPTED: FakeAnswer[] = [
  ...UNKNOWN_OUTCOMES,
  { body: {} },
  { body: { success: false, message: 'Not now' } },
];

/** An answer that the test gives later, by calling `give`. */
export function heldAnswer() {
  let give: (answer: FakeAnswer) => void = () => undefined;
  const answer = new Promise<FakeAnswer>((resolve) => (give = resolve));
  return { answer, give };
}

let issued = 0;

/** A JWT like those of the identity service. Each is unique. */
export function makeToken(secondsLeft: number, claims: Record<string, unknown> = {}): string {
  const encode = (part: object) =>
    btoa(JSON.stringify(part)).replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '');
  const exp = Math.floor(Date.now() / 1000) + secondsLeft;
  issued += 1;
  return `${encode({ alg: 'none' })}.${encode({ sub: 'mei', exp, jti: issued, ...claims })}.s`;
}

export const makeRefreshToken = (): string => `refresh-${(issued += 1)}-`.padEnd(60, 'x');

export function answerWith(
  client: ApiClient,
  respond: (request: SentRequest) => FakeAnswer | Promise<FakeAnswer>,
): SentRequest[] {
  const sent: SentRequest[] = [];
  client.getClient().defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    const bearer = config.headers.get('Authorization');
    const request: SentRequest = {
      url: config.url ?? '',
      method: config.method ?? '',
      bearer: typeof bearer === 'string' ? bearer.replace('Bearer ', '') : undefined,
      body: typeof config.data === 'string' ? (JSON.parse(config.data) as unknown) : config.data,
    };
    sent.push(request);
    const answer = await respond(request);
    if (!answer) throw new AxiosError('Network Error', 'ERR_NETWORK', config, {});

    const { status = 200, body = {}, contentType } = answer;
    const headers = { 'content-type': contentType };
    const response = { status, statusText: '', data: body, headers, config, request: {} };
    if (status < 300) return response;
    const message = `Request failed with status code ${status}`;
    throw new AxiosError(message, 'ERR_BAD_REQUEST', config, {}, response);
  };
  return sent;
}
