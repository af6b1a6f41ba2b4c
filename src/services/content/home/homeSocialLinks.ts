/*
 * Turns the stored section into links that are ready to draw, and opens one of them when it is
 * pressed. Entries that cannot be drawn are filtered out first, then `toResolved` fills the gaps
 * in the rest. The fallback list is built once when the module loads and is returned by reference,
 * so callers must not change it.
 */
import { BRAND_LINKS } from '../../../config/constants';
import { openAddress } from '../../../platform/openAddress';
import { isFilled, preferFilledText } from '../../../utils/text';
import type { Maybe } from '../cms/cmsTypes';
import type { SocialLinkItem, SocialLinksSection } from './homeSections';
import { deriveNativeAppUrl } from './nativeAppUrl';

export const HOME_SOCIAL_PLATFORM_LABELS = {
  youtube: 'YouTube',
  facebook: 'Facebook',
  tiktok: 'TikTok',
  instagram: 'Instagram',
  xiaohongshu: 'Xiaohongshu',
  weibo: 'Weibo',
  wechat: 'WeChat',
  x: 'X',
  linkedin: 'LinkedIn',
  discord: 'Discord',
  spotify: 'Spotify',
  threads: 'Threads',
  custom: 'Social',
} as const;

/** The platforms whose icon ships with the app. */
export const BUNDLED_SOCIAL_PLATFORMS = [
  'youtube',
  'facebook',
  'tiktok',
  'instagram',
  'xiaohongshu',
] as const;

export interface HomeSocialLink {
  key: string;
  platform: string;
  url: string;
  nativeUrl: string | null;
  label: string;
  iconUrl: string | null;
}

/**
 * The cast lets any string be looked up. An unknown platform gives undefined and therefore the
 * general label.
 */
const labelOf = (platform: string) =>
  (HOME_SOCIAL_PLATFORM_LABELS as Partial<Record<string, string>>)[platform] ?? 'Social';

export const HOME_SOCIAL_FALLBACK_LINKS: HomeSocialLink[] = BUNDLED_SOCIAL_PLATFORMS.map(
  (platform) => ({
    key: `fallback-${platform}`,
    platform,
    url: BRAND_LINKS.social[platform],
    nativeUrl: deriveNativeAppUrl(platform, BRAND_LINKS.social[platform]),
    label: labelOf(platform),
    iconUrl: null,
  }),
);

/**
 * A missing `isEnabled` counts as on. The link also needs an icon: Weibo is kept with an `iconUrl`
 * and dropped without one.
 */
const isRenderableLink = ({ isEnabled, url, iconUrl, platform }: SocialLinkItem) =>
  isEnabled !== false &&
  preferFilledText(url) !== undefined &&
  (isFilled(iconUrl) || BUNDLED_SOCIAL_PLATFORMS.some((bundled) => bundled === platform));

function toResolved(item: SocialLinkItem, index: number): HomeSocialLink {
  const platform = isFilled(item.platform) ? item.platform : 'custom';
  const url = preferFilledText(item.url) ?? '';
  // `index` is the position after filtering, so a key built from it can shift when an earlier
  // entry is switched off. An entry with its own `_key` is not affected.
  return {
    key: isFilled(item._key) ? item._key : `${platform}-${index}`,
    platform,
    url,
    nativeUrl: preferFilledText(item.nativeUrl) ?? deriveNativeAppUrl(platform, url),
    label: preferFilledText(item.label) ?? labelOf(platform),
    iconUrl: item.iconUrl ?? null,
  };
}

/**
 * The social icons at the bottom of the home screen. If the section has no valid link, the app's
 * own are shown.
 */
export function resolveHomeSocialLinks(section: Maybe<SocialLinksSection>): HomeSocialLink[] {
  // Only an explicit false hides the icons. A missing section goes on to the built-in links.
  if (section?.isEnabled === false) return [];
  // Null entries have to go first, since `isRenderableLink` destructures its argument and would
  // throw on one.
  const links = (section?.items ?? []).filter(Boolean).filter(isRenderableLink).map(toResolved);
  return links.length > 0 ? links : HOME_SOCIAL_FALLBACK_LINKS;
}

const open = (address: string, asksFirst: boolean) =>
  openAddress(address, `[homeSocialLinks] ${address}`, { asksFirst });

/** Opens the platform's app where it is installed, else the web page. */
export async function openSocialOrWebUrl(url: string, nativeUrl?: Maybe<string>): Promise<void> {
  // An app address equal to the web address is skipped here, because the next step tries it
  // anyway.
  if (isFilled(nativeUrl) && nativeUrl !== url && (await open(nativeUrl, true))) return;
  if (await open(url, true)) return;
  // `canOpenLink` can wrongly return false, so the URL is tried anyway.
  await open(url, false);
}
