import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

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

/** The height of everything except the circle, which shrinks on a small screen. */
const HEIGHT_AROUND_CIRCLE = 410;
/** What text of twice the size adds to it. */
const TEXT_GROWTH = 240;
const MIN_DIAMETER = 200;

interface SelfieFrameProps {
  hasBack?: boolean;
  children?: ReactNode;
}

/** The layout of the selfie screens: a header and a scrolling column. */
export function SelfieFrame({ hasBack = true, children }: SelfieFrameProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const navigation = useNavigation();
  return (
    <BaseScreen withPadding={false} backgroundColor="#111111" edges={['top']}>
      <View style={styles['selfie-header']}>
        {hasBack && navigation.canGoBack() && <BackButton style={look.back} />}
        <Text style={styles['selfie-title']} role="heading" maxFontSizeMultiplier={1.2}>
          {t('selfie.confirmIdentity')}
        </Text>
      </View>
      <ScrollView contentContainerStyle={[styles['selfie-content'], { paddingBottom: bottom }]}>
        {children}
      </ScrollView>
    </BaseScreen>
  );
}

/** The explanation, the face detection badge, and a circle around the camera or photo. */
export function SelfieStage({ verdict, children }: { verdict: FaceVerdict; children: ReactNode }) {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  const { height, fontScale } = useWindowDimensions();
  const room = height - top - bottom - HEIGHT_AROUND_CIRCLE - TEXT_GROWTH * (fontScale - 1);
  const width = Math.max(MIN_DIAMETER, Math.min(SELFIE_PREVIEW_DIAMETER, room));

  return (
    <>
      <View style={[styles['selfie-subtitle-container'], look.information]}>
        <View style={look.informationIcon}>
          <InfoIcon color={colors.text.primary} />
        </View>
        <Text style={[styles['selfie-subtitle'], look.words]}>
          <RichText text={t('selfie.snapSelfieSubtitle')} tags={{ bold: look.bold }} />
        </Text>
      </View>
      <View style={styles['selfie-camera-wrapper']}>
        <FaceDetectionBadge variant={verdict} />
        <View style={[styles['selfie-camera-container'], { width }]}>{children}</View>
      </View>
      <View style={styles['selfie-content-spacer']} />
    </>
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
      <View style={look.notice} {...ALERT}>
        <Icon name={icon} size={64} color={color} />
        <Text style={[look.heading, { color }]} role="heading">
          {heading}
        </Text>
        {text !== undefined && <Text style={styles['selfie-feedback-text']}>{text}</Text>}
      </View>
      <View style={styles['selfie-button-area-confirmation']}>
        {children}
        {footnote !== undefined && <Text style={look.footnote}>{footnote}</Text>}
      </View>
    </SelfieFrame>
  );
}

const look = StyleSheet.create({
  back: { top: 7, left: spacing.sm, elevation: 0 },
  information: { flexDirection: 'row', gap: spacing.sm },
  informationIcon: { marginTop: 2 },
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
