import { randomBytes } from 'node:crypto';

/** The app's own setting, where it was built with another domain. */
export const SHORT_LINK_DOMAIN = process.env.EXPO_PUBLIC_SHORT_LINK_DOMAIN || 'go.veltrim.example';

const linkOf = (key: string) => `https://${SHORT_LINK_DOMAIN}/${key}`;

export class ShortLinks {
  private destinations = new Map<string, string>();

  /** A short link to `url`. */
  make(url: string, key = randomBytes(4).toString('hex')): string {
    this.destinations.set(key, url);
    return linkOf(key);
  }

  /** Also of a link as a browser opens it here, with the domain as the first part of its path. */
  destinationOf(link: string): string | undefined {
    const key = link.split(`${SHORT_LINK_DOMAIN}/`)[1]?.split(/[?#]/)[0];
    return this.destinations.get(key ?? '');
  }

  all = () => [...this.destinations].map(([key, url]) => ({ link: linkOf(key), url }));
}
