/*
 * Builds the shared page layouts of the pricing flow on one private frame, which puts the
 * navigation header above the content inside the safe area. Loading, scrolling content and a
 * message with a single button are variants of that frame, and the session error is in turn a
 * filled-in message page. `onBack` is handed down through these layers to the header.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Loading } from '../../components/Loading';
import { font } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { TextKey } from '../../i18n/textKeys';
import { STATUS } from '../../platform/liveRegions';
import { describeFailure } from '../../services/api/errors';
import { hasText } from '../../utils/text';
import { PricingNavHeader } from './PricingNavHeader';
import { Cross, OperatorFooter, PricingButton } from './pricingParts';
import { goBack } from './pricingRouting';

/** The layouts of the pricing screens. */

interface FrameProps {
  /** Without it, the header's arrow goes back one screen. */
  onBack?: () => void;
}

/**
 * An undefined `onBack` is passed on as it is, because the header's default parameter then
 * supplies `goBack`. Passing null instead would bypass that default.
 */
const Frame = ({ onBack, children }: PropsWithChildren<FrameProps>) => (
  <BaseScreen withPadding={false} edges={['top', 'bottom']}>
    <PricingNavHeader onBack={onBack} />
    {children}
  </BaseScreen>
);

export const PricingLoading = ({ message, onBack }: FrameProps & { message?: string }) => (
  <Frame onBack={onBack}>
    <Loading color={colors.text.inverse} message={message} />
  </Frame>
);

/**
 * The content grows to at least the height of the screen and ends with the operator footer, which
 * scrolls with it.
 */
export const PricingPage = ({ onBack, children }: PropsWithChildren<FrameProps>) => (
  <Frame onBack={onBack}>
    {/* Focusable, so that a page without controls can be scrolled by keyboard in a browser. */}
    <ScrollView tabIndex={0} contentContainerStyle={look.page} showsVerticalScrollIndicator={false}>
      {children}
      <OperatorFooter />
    </ScrollView>
  </Frame>
);

/**
 * `onBack` sets only the header's arrow, and `onPress` only the button. A screen that must be left
 * in one direction has to pass both.
 */
interface MessageProps extends FrameProps {
  /** By default, a cross. */
  picture?: ReactNode;
  title: string;
  body: string;
  /**
   * Left out entirely when it has no text, so that no gap appears for it.
   */
  hint?: string;
  button: string;
  onPress: () => void;
}

/** A page with a picture, a message and one button. */
export const PricingMessage = ({ picture, title, body, hint, onBack, ...way }: MessageProps) => (
  <Frame onBack={onBack}>
    <ScrollView contentContainerStyle={look.message}>
      <View style={look.picture}>{picture ?? <Cross size={120} />}</View>
      <Text style={look.title} role="heading" {...STATUS}>
        {title}
      </Text>
      <Text style={look.body} {...STATUS}>
        {body}
      </Text>
      {hasText(hint) && <Text style={look.hint}>{hint}</Text>}
    </ScrollView>
    <PricingButton title={way.button} onPress={way.onPress} style={look.button} />
  </Frame>
);

interface RingProps {
  size?: number;
  color?: string;
}

/**
 * Draws a circle around its children. The radius of 999 exceeds half of the sizes in use, such as
 * 70 for the default of 140, so changing `size` needs no new radius.
 */
export const Ring = ({
  size = 140,
  color = colors.border.line,
  children,
}: PropsWithChildren<RingProps>) => (
  <View style={[look.ring, { width: size, height: size, borderColor: color }]}>{children}</View>
);

interface SessionErrorProps extends FrameProps {
  error: Error | null;
  /** The message if the error has none, or if no request was sent. */
  fallback?: TextKey;
}

/**
 * The default for `onBack` is set here and not left to the header, because the button needs the
 * same action. Both exits therefore lead to the same place.
 */
export function SessionError({
  error,
  fallback = 'pricing.understanding.errorGenericMsg',
  onBack = goBack,
}: SessionErrorProps) {
  const { t } = useTranslation();
  return (
    <PricingMessage
      title={t('pricing.invitation.errorTitle')}
      body={describeFailure(error, t(fallback))}
      button={t('pricing.invitation.goBack')}
      onPress={onBack}
      onBack={onBack}
    />
  );
}

/**
 * The message grows to fill the space and centres itself, which keeps the button at the bottom.
 * The button's width is `auto` so that its margins fit inside the screen.
 */
const look = StyleSheet.create({
  page: { flexGrow: 1, gap: spacing.md, padding: spacing.md },
  message: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: spacing.xl,
  },
  picture: { marginBottom: 12 },
  title: { ...font('semibold', 24, 30), color: colors.text.inverse, textAlign: 'center' },
  body: { ...font('regular', 16, 24), color: colors.text.primary, textAlign: 'center' },
  hint: { ...font('regular', 14, 20), color: colors.text.tertiary, textAlign: 'center' },
  button: { margin: spacing.md, width: 'auto' },
  ring: { alignItems: 'center', justifyContent: 'center', borderRadius: 999, borderWidth: 2 },
});
