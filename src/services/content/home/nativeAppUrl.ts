/** Splits a web URL into the parts that the rules below need; null if it is invalid. */
function parseHttpUrl(address: string) {
  try {
    const { hostname, pathname, search } = new URL(address);
    const segments = pathname.split('/').filter((segment) => segment !== '');
    return {
      address,
      host: hostname.toLowerCase().replace(/^www\./, ''),
      path: pathname,
      query: search,
      segments,
      /** The account's name, if the path starts with one. */
      account: decode(segments[0] ?? '').replace(/^@/, ''),
    };
  } catch {
    return null;
  }
}

function decode(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

type WebAddress = NonNullable<ReturnType<typeof parseHttpUrl>>;

const DISCORD_DOMAINS = ['discord.gg', 'discord.com'];

/** The app's URL for an account, unless the path's first segment is one of `others`. */
const accountUrl = (prefix: string, account: string, others: string[] = []) =>
  account === '' || others.includes(account.toLowerCase())
    ? null
    : prefix + encodeURIComponent(account);

/** The URL that opens the same page in each platform's own app. */
const APP_URLS: Partial<Record<string, (web: WebAddress) => string | null>> = {
  instagram: ({ account }) =>
    accountUrl('instagram://user?username=', account, ['p', 'reel', 'reels', 'stories', 'tv']) ??
    'instagram://app',
  youtube: ({ host, path, query }) => `youtube://${host}${path}${query}`,
  facebook: ({ address }) => `fb://facewebmodal/f?href=${encodeURIComponent(address)}`,
  tiktok: ({ host, path }) => {
    const [, name = ''] = /^\/@([^/]+)/.exec(path) ?? [];
    return host.includes('douyin') ? null : accountUrl('tiktok://user?username=', decode(name));
  },
  xiaohongshu: ({ path }) => {
    const [, id] = /\/user\/profile\/([^/]+)/.exec(path) ?? [];
    return id === undefined ? null : `xhsdiscover://user/${id}`;
  },
  x: ({ account }) =>
    accountUrl('twitter://user?screen_name=', account, ['home', 'search', 'i', 'intent']),
  spotify: ({ segments: [kind, id] }) => (id === undefined ? null : `spotify:${kind}:${id}`),
  discord: ({ host, segments }) => {
    const invite = segments.at(-1);
    const isDiscord = DISCORD_DOMAINS.some((domain) => host.includes(domain));
    return isDiscord && invite !== undefined ? `discord://-/invite/${invite}` : null;
  },
  threads: ({ account }) => accountUrl('barcelona://user?username=', account),
  linkedin: ({ segments: [kind = '', id] }) =>
    id !== undefined && ['in', 'company'].includes(kind) ? `linkedin://${kind}/${id}` : null,
};

/**
 * Converts the web URL of a social profile into one that opens the platform's own app; null if none
 * is known.
 */
export function deriveNativeAppUrl(
  platform: string | null | undefined,
  webAddress: string,
): string | null {
  const web = parseHttpUrl(webAddress);
  return (web && APP_URLS[platform ?? '']?.(web)) ?? null;
}
