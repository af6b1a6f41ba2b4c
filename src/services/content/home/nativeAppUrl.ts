/** A web address in parts, as the rules below need them; null for what is no whole address. */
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
      /** The name of an account, where the path starts with one. */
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

/** An account's address in the app, unless the path names something else. */
const accountUrl = (prefix: string, account: string, others: string[] = []) =>
  account === '' || others.includes(account.toLowerCase())
    ? null
    : prefix + encodeURIComponent(account);

/** How each platform's app is told what to show. */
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

/** The address that opens a social profile in the platform's own app, where one is known. */
export function deriveNativeAppUrl(
  platform: string | null | undefined,
  webAddress: string,
): string | null {
  const web = parseHttpUrl(webAddress);
  return (web && APP_URLS[platform ?? '']?.(web)) ?? null;
}
