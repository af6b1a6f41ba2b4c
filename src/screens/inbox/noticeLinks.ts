import { ENV } from '../../config/env';
import { readMessageParams } from '../../routing/messageRoutes';
import { asRecord } from '../../utils/record';
import { isFilled } from '../../utils/text';

/** Validates the links and pictures of notices. Their metadata is external input of any type. */

export interface InboxWebLink {
  href: string;
  /** The URL without its scheme. */
  label: string;
}

const MAX_URL_LENGTH = 2048;
const LOCAL_HOSTNAME = /\.(local|localhost|internal|localdomain|intranet|lan|home|corp)$/;

const httpsHostOf = (text: string) =>
  /^https:\/\/([^/?#]*)/i.exec(text.trim())?.[1]?.toLowerCase().replace(/:\d+$/, '');

/** IP addresses and local host names could point into the user's own network. */
function isBlockedHost(hostname: string): boolean {
  const name = hostname.toLowerCase().replace(/\.+$/, '');
  const labels = name.split('.');
  return (
    name.includes(':') ||
    labels.length < 2 ||
    !/[a-z]/.test(name) ||
    LOCAL_HOSTNAME.test(name) ||
    labels.includes('') ||
    labels.every((label) => /^(\d+|0x[0-9a-f]+)$/.test(label))
  );
}

/** Accepts any public web address, and changes it to https. */
export function webLink(value: unknown): InboxWebLink | undefined {
  const text = typeof value === 'string' ? value.trim() : '';
  if (text === '' || text.length > MAX_URL_LENGTH || /[\s\\\0-\x1f\x7f]/.test(text))
    return undefined;

  let url: URL;
  try {
    url = new URL(/^[a-z][a-z\d+.-]*:/i.test(text) ? text : `https://${text}`);
  } catch {
    return undefined;
  }
  if (url.username !== '' || url.password !== '') return undefined;
  if (!['http:', 'https:'].includes(url.protocol) || isBlockedHost(url.hostname)) return undefined;

  const host = url.host.replace(/:443$/, '');
  const label = host + url.pathname.replace(/\/$/, '') + url.search + url.hash;
  return { href: `https://${label}`, label };
}

/** Accepts only links to the festival's and the operator's own sites. */
export function noticeLink(value: unknown): string | undefined {
  if (typeof value !== 'string') return undefined;
  return ENV.FIRST_PARTY_HOSTS.some((host) => host === httpsHostOf(value))
    ? value.trim()
    : undefined;
}

export function inboxWebLink(metadata: unknown): InboxWebLink | undefined {
  const { url, params } = asRecord(metadata);
  return webLink(isFilled(url) ? url : readMessageParams(params).url);
}

/** Accepts only pictures from the CMS, because another host could track who reads the notice. */
export function inboxImageUrl(metadata: unknown): string | undefined {
  const { inboxImageUrl: address } = asRecord(metadata);
  if (typeof address !== 'string') return undefined;
  const host = httpsHostOf(address);
  const isFromCms =
    host === undefined
      ? // The sandbox serves its pictures over plain HTTP.
        ENV.IS_SANDBOX && address.trim().startsWith(`${ENV.CMS_IMAGE_URL}/`)
      : host === httpsHostOf(ENV.CMS_IMAGE_URL);
  return isFromCms ? address.trim() : undefined;
}
