import { randomBytes } from 'node:crypto';

/** Follows the app's setting, in case the app was built with another domain. */
export const SHORT_LINK_DOMAIN = process.env.EXPO_PUBLIC_SHORT_LINK_DOMAIN || 'go.veltrim.example';

const linkOf = (key: string) => `https://${SHORT_LINK_DOMAIN}/${key}`;

export class ShortLinks {
  private destinations = new Map<string, string>();

  /** Creates a short link to `url`. */
  make(url: string, key = randomBytes(4).toString('hex')): string {
    this.destinations.set(key, url);
    return linkOf(key);
  }

  /** Resolves a short link. Also accepts the form that a browser opens here: `/DOMAIN/KEY`. */
  destinationOf(link: string): string | undefined {
    const key = link.split(`${SHORT_LINK_DOMAIN}/`)[1]?.split(/[?#]/)[0];
    return this.destinations.get(key ?? '');
  }

  all = () => [...this.destinations].map(([key, url]) => ({ link: linkOf(key), url }));
}
