import { asText } from './text';

/**
 * The parts of an error that may be logged. Errors of the HTTP client carry the whole request, with
 * its headers, body and query string, which must not reach a log that people send to support.
 */
export interface ErrorFacts {
  name?: string;
  message: string;
  status?: number;
  code?: string;
  method?: string;
  path?: string;
}

interface ErrorLike {
  name?: unknown;
  message?: unknown;
  status?: unknown;
  code?: unknown;
  config?: { method?: unknown; url?: unknown };
  response?: { status?: unknown };
}

const asNumber = (value: unknown) => (typeof value === 'number' ? value : undefined);

/**
 * Hides bearer tokens, the tokens of claim links, which are as good as the ticket itself, and the
 * addresses and phone numbers that the back end's messages can contain.
 */
export function maskSecrets(text: string): string {
  return (
    text
      .replace(/\b(Bearer\s+)[^\s"]+/gi, '$1***')
      .replace(/\beyJ[\w-]+(\.[\w-]*)+/g, '***')
      // A package's version (react-native@0.88.2) stays. Without the look-behind, a long text would take
      // seconds.
      .replace(/(?<![\w.+-])[\w.+-]+@[\w.-]+\.[a-z][\w-]+|\B\+\d{7,}/gi, '***')
      .replace(/((?:\/|%2F)claim(?:\/|%2F)|token(?:=|%3D))[\w.~%-]+/gi, '$1***')
      .replace(/(ticket-claim\/validate\/|claim_?token\\?"?\s*:\s*\\?"?)[\w.~%-]+/gi, '$1***')
  );
}

export function errorFacts(error: unknown): ErrorFacts {
  if (typeof error !== 'object' || error === null) return { message: maskSecrets(String(error)) };
  const { name, message, status, code, config, response } = error as ErrorLike;
  const facts: ErrorFacts = {
    name: asText(name),
    message: maskSecrets(asText(message) ?? ''),
    status: asNumber(response?.status) ?? asNumber(status),
    code: asText(code),
    method: asText(config?.method)?.toUpperCase(),
    path: asText(config?.url)?.replace(/[?#].*$/, ''),
  };
  if (facts.path !== undefined) facts.path = maskSecrets(facts.path);
  return Object.fromEntries(
    Object.entries(facts).filter(([, value]) => value !== undefined),
  ) as unknown as ErrorFacts;
}

/** True for errors, and for objects that look like one. */
export const isErrorLike = (value: unknown): boolean =>
  value instanceof Error ||
  (typeof value === 'object' &&
    value !== null &&
    ('config' in value || 'response' in value || 'stack' in value));

/** `logError('[TicketsService]', 'QR refresh failed', error)` */
export function logError(...parts: [text: string, ...details: unknown[]]): void {
  console.error(
    ...parts.map((part) => {
      if (typeof part === 'string') return maskSecrets(part);
      return isErrorLike(part) ? errorFacts(part) : part;
    }),
  );
}
