/*
 * Turns a brand's optional social addresses into a row of round link buttons. The work is split in
 * two: socialLinks picks the networks that have an address, and SocialButtons draws the list it is
 * given. Between the two steps a caller can filter the links or test whether there are any to
 * show.
 */
import { StyleSheet, View } from 'react-native';

import { Icon, type IconName } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { openAddress } from '../../platform/openAddress';
import type { BrandSocials } from '../../services/content/programme/brands';
import { isFilled } from '../../utils/text';

interface SocialLink {
  /**
   * Serves three times: as the property read from the socials, as the React key of the button, and
   * as the last part of its translation key, so a new network also needs a text under
   * foodBooths.link.
   */
  key: keyof BrandSocials;
  icon: IconName;
  url: string;
}

/**
 * The order here is the order of the buttons. A brand with only redNote and website filled gets
 * two buttons, website first.
 */
const NETWORKS: Omit<SocialLink, 'url'>[] = [
  { key: 'website', icon: 'globe-outline' },
  { key: 'facebook', icon: 'logo-facebook' },
  { key: 'instagram', icon: 'logo-instagram' },
  { key: 'redNote', icon: 'book-outline' },
];

/** The links that a brand has, in the order of their buttons. */
export const socialLinks = (socials: BrandSocials | null | undefined): SocialLink[] =>
  NETWORKS.flatMap((network) => {
    // A brand without a socials object gives undefined for each network, and so an empty list.
    const url = socials?.[network.key];
    return isFilled(url) ? { ...network, url } : [];
  });

/**
 * Renders the row even for an empty list, so callers check the length first if they want no empty
 * row.
 */
export function SocialButtons({ links }: { links: SocialLink[] }) {
  const { t } = useTranslation();
  return (
    <View style={look.row}>
      {links.map(({ key, icon, url }) => (
        <Touchable
          key={key}
          style={look.button}
          role="link"
          aria-label={t(`foodBooths.link.${key}`)}
          onPress={() => void openAddress(url, '[SocialButtons] Failed to open a link')}
        >
          <Icon name={icon} size={24} color={colors.text.dark} />
        </Touchable>
      ))}
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: colors.background.card,
  },
});
