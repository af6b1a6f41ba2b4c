import { StyleSheet, Text, View } from 'react-native';

import { ActionTabGlyph } from '../../../components/tabIcons';
import { font } from '../../../config/fonts';
import { colors, shadows } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { Hole } from './placement';
import type { TutorialStepContent } from './stepContent';

interface SpotlightProps {
  hole: Hole | null;
  tab: TutorialStepContent['tab'];
}

/**
 * Dims everything except the hole. Tab bar buttons are drawn again inside it, because the
 * translucent originals would be too faint.
 */
export function Spotlight({ hole, tab }: SpotlightProps) {
  const { t } = useTranslation();
  const fullDim = <View style={[look.dim, StyleSheet.absoluteFill]} />;
  if (!hole) return fullDim;

  const { x, y, width, height, radius } = hole;
  return (
    <>
      {tab === undefined ? <SpotlightDim {...hole} /> : fullDim}
      <View
        style={[
          look.frame,
          { left: x, top: y, width, height, borderRadius: radius },
          tab !== undefined && look.tab,
        ]}
        aria-hidden
        testID="tutorial-spotlight"
      >
        {tab === 'centre' && <ActionTabGlyph />}
        {typeof tab === 'object' && (
          <>
            <tab.Icon />
            <Text style={look.tabLabel} numberOfLines={1} maxFontSizeMultiplier={1.3}>
              {t(`tutorial.${tab.texts}.tabLabel`)}
            </Text>
          </>
        )}
      </View>
    </>
  );
}

const SpotlightDim = ({ x, y, width, height }: Hole) => (
  <>
    <View style={[look.dim, { top: 0, left: 0, right: 0, height: Math.max(0, y) }]} />
    <View style={[look.dim, { top: y + height, left: 0, right: 0, bottom: 0 }]} />
    <View style={[look.dim, { top: y, height, left: 0, width: Math.max(0, x) }]} />
    <View style={[look.dim, { top: y, height, left: x + width, right: 0 }]} />
  </>
);

const look = StyleSheet.create({
  dim: { position: 'absolute', backgroundColor: colors.backdrop[85] },
  frame: { position: 'absolute', borderWidth: 2, borderColor: colors.text.inverse },
  tab: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background.header,
    ...shadows.md,
  },
  tabLabel: { ...font('regular', 10), marginTop: 4, color: colors.text.inverse },
});
