import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { BackButton } from '../../../components/BackButton';
import { BaseScreen } from '../../../components/BaseScreen';
import { Icon, type IconName, InfoIcon } from '../../../components/icons';
import { styles } from '../../../components/styles/styles';
import { font } from '../../../config/fonts';
import { colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { RichText } from '../../../i18n/RichText';
import { ALERT } from '../../../platform/liveRegions';
import { SELFIE_PREVIEW_DIAMETER } from '../../../utils/selfieWatermarkGeometry';
import { FaceDetectionBadge } from './FaceDetectionBadge';
import type { FaceVerdict } from './faceGate';

/** In a smaller circle, nobody could check their own face. */
const MIN_DIAMETER = 140;

interface SelfieFrameProps {
  hasBack?: boolean;
  children?: ReactNode;
}

/** The layout of the selfie screens: a header and a column. */
export function SelfieFrame({ hasBack = true, children }: SelfieFrameProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  return (
    <BaseScreen withPadding={false} backgroundColor="#111111" edges={['top', 'bottom']}>
      <View style={styles['selfie-header']}>
        {hasBack && navigation.canGoBack() && <BackButton style={look.back} />}
        <Text style={styles['selfie-title']} role="heading" allowFontScaling={false}>
          {t('selfie.confirmIdentity')}
        </Text>
      </View>
      <View style={styles['selfie-content']}>{children}</View>
    </BaseScreen>
  );
}

/** What scrolls on a small screen or with large text, so that the buttons below stay visible. */
const ScrollingPart = ({ children }: { children: ReactNode }) => (
  <ScrollView tabIndex={0} style={look.scrolling} contentContainerStyle={look.scrolled}>
    {children}
  </ScrollView>
);

/** The explanation, the face detection badge, and a circle around the camera or photo. */
export function SelfieStage({ verdict, children }: { verdict: FaceVerdict; children: ReactNode }) {
  const { t } = useTranslation();
  const { width } = useWindowDimensions();
  const maxHeight = Math.min(
    SELFIE_PREVIEW_DIAMETER,
    width - 2 * styles['selfie-content'].paddingHorizontal,
  );

  return (
    <ScrollingPart>
      <View style={[styles['selfie-subtitle-container'], look.information]}>
        <View style={look.informationIcon}>
          <InfoIcon color={colors.text.primary} />
        </View>
        <Text style={[styles['selfie-subtitle'], look.words]}>
          <RichText text={t('selfie.snapSelfieSubtitle')} tags={{ bold: look.bold }} />
        </Text>
      </View>
      <FaceDetectionBadge variant={verdict} />
      <View style={[styles['selfie-camera-container'], look.circle, { maxHeight }]}>
        {children}
      </View>
    </ScrollingPart>
  );
}

interface SelfieNoticeProps {
  icon: IconName;
  heading: string;
  isError?: boolean;
  text?: string;
  footnote?: string;
  children: ReactNode;
}

/** Shown instead of the camera or photo: why it isn't available, and what to do. */
export function SelfieNotice({
  icon,
  heading,
  isError,
  text,
  footnote,
  children,
}: SelfieNoticeProps) {
  const color = isError ? colors.status.cancelled : colors.text.inverse;
  return (
    <SelfieFrame>
      <ScrollingPart>
        <View style={look.notice} {...ALERT}>
          <Icon name={icon} size={64} color={color} />
          <Text style={[look.heading, { color }]} role="heading">
            {heading}
          </Text>
          {text !== undefined && <Text style={styles['selfie-feedback-text']}>{text}</Text>}
        </View>
      </ScrollingPart>
      <View style={styles['selfie-button-area-confirmation']}>
        {children}
        {footnote !== undefined && <Text style={look.footnote}>{footnote}</Text>}
      </View>
    </SelfieFrame>
  );
}

const look = StyleSheet.create({
  scrolling: { alignSelf: 'stretch' },
  scrolled: { flexGrow: 1, alignItems: 'center' },
  back: { top: 7, left: spacing.sm, elevation: 0 },
  information: { flexDirection: 'row', gap: spacing.sm },
  informationIcon: { marginTop: 2 },
  // As high as the rest of the column leaves it; the width follows.
  circle: { flexGrow: 1, width: 'auto', height: MIN_DIAMETER },
  words: { flex: 1, textAlign: 'left' },
  bold: { fontWeight: '700', color: colors.text.inverse },
  notice: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: SELFIE_PREVIEW_DIAMETER,
    paddingVertical: spacing.lg,
  },
  heading: { ...font('semibold', 20, 28), marginTop: spacing.md, textAlign: 'center' },
  footnote: { ...font('regular', 12, 16), color: colors.text.tertiary, textAlign: 'center' },
});
