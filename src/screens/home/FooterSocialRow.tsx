import { StyleSheet, View } from 'react-native';

import { BrandingRemoteLogo } from '../../components/cms/branding';
import { Icon, type IconName } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { SocialLinksSection } from '../../services/content/home/homeSections';
import {
  openSocialOrWebUrl,
  resolveHomeSocialLinks,
  type HomeSocialLink,
} from '../../services/content/home/homeSocialLinks';
import { isFilled } from '../../utils/text';

const SIZE = 45;
const NEAR_BLACK = '#181818';

/** Used without a picture from the CMS. Any other platform (Xiaohongshu) gets a book on white. */
const SOCIAL_FALLBACK_ICONS: Partial<Record<string, IconName>> = {
  youtube: 'logo-youtube',
  facebook: 'logo-facebook',
  tiktok: 'logo-tiktok',
  instagram: 'logo-instagram',
};

export function FooterSocialRow({ config }: { config: Maybe<SocialLinksSection> }) {
  const links = resolveHomeSocialLinks(config);
  if (links.length === 0) return null;

  return (
    <View style={look.row}>
      {links.map((link) => (
        <Touchable
          key={link.key}
          role="link"
          aria-label={link.label}
          onPress={() => void openSocialOrWebUrl(link.url, link.nativeUrl)}
        >
          <SocialIcon link={link} />
        </Touchable>
      ))}
    </View>
  );
}

function SocialIcon({ link: { iconUrl, platform } }: { link: HomeSocialLink }) {
  if (isFilled(iconUrl)) return <BrandingRemoteLogo uri={iconUrl} width={SIZE} height={SIZE} />;
  const glyph = SOCIAL_FALLBACK_ICONS[platform];
  return glyph === undefined ? (
    <View style={[look.disc, look.whiteDisc]}>
      <Icon name="book" size={24} color={NEAR_BLACK} />
    </View>
  ) : (
    <View style={look.disc}>
      <Icon name={glyph} size={24} color={colors.text.inverse} />
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 15 },
  disc: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: SIZE / 2,
    backgroundColor: NEAR_BLACK,
  },
  whiteDisc: { backgroundColor: colors.background.card },
});
