import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, Text, View } from 'react-native';

import { RemoteImage } from '../../components/RemoteImage';
import { Touchable } from '../../components/Touchable';
import { ENV } from '../../config/env';
import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { getPillarAppRole } from '../../services/content/programme/pillarRules';
import type { ContentPillar } from '../../services/content/programme/pillars';
import { smallPicture } from '../../utils/smallPicture';
import { isFilled } from '../../utils/text';
import { SectionHeading, sectionLook } from './sectionParts';

/** A picture card for each pillar that the CMS puts on the home screen. */
export function ArticleList({ pillars = [] }: { pillars?: ContentPillar[] }) {
  const { t } = useTranslation();
  if (pillars.length === 0) return null;

  return (
    <View style={sectionLook.section} testID="home-pillars">
      <SectionHeading title={t('homeScreen.articlesTitle')} />
      <View style={look.cards}>
        {pillars.map((pillar) => (
          <PillarCard key={pillar._id} pillar={pillar} />
        ))}
      </View>
    </View>
  );
}

const PillarCard = ({ pillar }: { pillar: ContentPillar }) => (
  <Touchable
    style={look.card}
    pressedOpacity={0.8}
    onPress={() =>
      navigate('DynamicPillar', { pillarId: pillar._id, appRole: getPillarAppRole(pillar) })
    }
  >
    <RemoteImage
      uri={isFilled(pillar.logoUrl) ? smallPicture(pillar.logoUrl) : ENV.PILLAR_PLACEHOLDER_URL}
      style={StyleSheet.absoluteFill}
    />
    <LinearGradient
      colors={['rgba(0, 0, 0, 0.7)', 'rgba(0, 0, 0, 0.35)', 'rgba(0, 0, 0, 0)']}
      locations={[0.0512, 0.625, 1]}
      start={{ x: 0, y: 0.5 }}
      end={{ x: 1, y: 0.5 }}
      style={StyleSheet.absoluteFill}
    />
    <Text style={look.title} numberOfLines={2} maxFontSizeMultiplier={1.3}>
      {pillar.title}
    </Text>
  </Touchable>
);

const look = StyleSheet.create({
  cards: { gap: 16 },
  card: {
    height: 120,
    borderWidth: 1,
    borderColor: colors.border.section,
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.secondary,
    overflow: 'hidden',
  },
  title: {
    ...font('displaySemibold', 30, 35),
    margin: 16,
    letterSpacing: 0.6,
    // The shadow keeps a long title readable where it reaches the bright part of the picture.
    textShadowColor: 'rgba(0, 0, 0, 0.7)',
    textShadowRadius: 6,
    color: colors.text.primary,
  },
});
