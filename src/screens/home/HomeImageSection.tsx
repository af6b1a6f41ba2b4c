import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { RemoteImage } from '../../components/RemoteImage';
import { Touchable } from '../../components/Touchable';
import { borderRadius, colors } from '../../config/theme';
import { navigate } from '../../routing/navigationRef';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { CmsImageSection } from '../../services/content/home/homeSections';
import { resolveImageSection } from '../../services/home/imageSection';
import { SectionHeading, sectionLook } from './sectionParts';

/** Used until the picture's proportions are known. */
const WAITING_HEIGHT = 220;

interface HomeImageSectionProps {
  kind: 'lineup' | 'sitemap';
  section: Maybe<CmsImageSection>;
  fallbackTitle: string;
}

/** The line-up or the site map as one large picture. A tap opens it for zooming. */
export function HomeImageSection({ kind, section, fallbackTitle }: HomeImageSectionProps) {
  const [aspectRatio, setAspectRatio] = useState<number>();
  const shown = resolveImageSection(section, fallbackTitle);
  if (!shown) return null;

  const { title, homeUrl, detailUrl } = shown;
  const open = () => navigate('HomeImageDetail', { kind, title, imageUrl: detailUrl });

  return (
    <View style={sectionLook.section} testID={`home-${kind}`}>
      <SectionHeading title={title} more={{ label: title, onPress: open }} />
      <Touchable
        style={[
          look.card,
          aspectRatio === undefined ? { height: WAITING_HEIGHT } : { aspectRatio },
        ]}
        pressedOpacity={0.85}
        aria-label={title}
        onPress={open}
      >
        <RemoteImage
          uri={homeUrl}
          contentFit="contain"
          style={StyleSheet.absoluteFill}
          onLoad={({ source: { width, height } }) =>
            setAspectRatio(width > 0 && height > 0 ? width / height : undefined)
          }
          onError={() => setAspectRatio(undefined)}
        />
      </Touchable>
    </View>
  );
}

const look = StyleSheet.create({
  card: {
    width: '100%',
    borderRadius: borderRadius.md,
    backgroundColor: colors.background.secondary,
    overflow: 'hidden',
  },
});
