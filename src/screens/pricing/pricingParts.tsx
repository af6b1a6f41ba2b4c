/*
 * Draws the headings, texts, bullets, cards, prices and buttons that the pricing screens are
 * composed of. The components keep no state and take their styles from one sheet, `look`.
 * Translated texts go through `Tagged` and CMS texts through `CmsText`; both use the measures in
 * `PARAGRAPH`, so the two kinds match side by side. `CmsBullets` is built from `Bullet` and
 * `CmsText`, while `PricingButton` turns its own flags into props of the shared `Button`.
 */
import type { PropsWithChildren } from 'react';
import { Image, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import cross from '../../../assets/images/cross.png';
import { Button } from '../../components/Button';
import { CmsRichText } from '../../components/cms/CmsRichText';
import { PoweredByLogo } from '../../components/cms/PoweredByLogo';
import { font, FONT_FAMILIES } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import { RichText } from '../../i18n/RichText';
import type { RichTextValue } from '../../services/content/cms/cmsText';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { PricingNote } from '../../services/content/sales/pricingSessions';

/** The building blocks of the pricing screens. */

const PARAGRAPH = { fontSize: 15, lineHeight: 22 };

/**
 * Hidden from screen readers, so a control that shows nothing but this image needs a label of its
 * own.
 */
export const Cross = ({ size }: { size: number }) => (
  <Image source={cross} style={{ width: size, height: size }} aria-hidden />
);

/**
 * Takes a single string: words mixed with `{value}` in JSX become several children and don't
 * compile, so join them in a template string first.
 */
export const Heading = ({ children }: { children: string }) => (
  <Text style={look.heading} role="heading">
    {children}
  </Text>
);

export const Paragraph = ({ children }: PropsWithChildren) => (
  <Text style={look.paragraph}>{children}</Text>
);

/**
 * Sets only the font family. Inside a `Paragraph` it inherits the size and colour of the
 * surrounding text.
 */
export const Bold = ({ children }: PropsWithChildren) => <Text style={look.bold}>{children}</Text>;

/** A translated text that can contain `<bold>` parts. */
export const Tagged = ({ text }: { text: string }) => (
  <Paragraph>
    <RichText text={text} tags={{ bold: look.bold }} />
  </Paragraph>
);

export const CmsText = ({ value, color }: { value: Maybe<RichTextValue>; color?: string }) => (
  <View style={look.blocks}>
    <CmsRichText value={value} color={color} textStyle={PARAGRAPH} paragraphSize={PARAGRAPH} />
  </View>
);

/**
 * The marker's minimum width lines up texts behind narrow markers, and a wider marker can still
 * grow. The content takes the rest of the row, so long texts wrap beside the marker instead of
 * running off the screen.
 */
export const Bullet = ({ marker = '•', children }: PropsWithChildren<{ marker?: string }>) => (
  <View style={look.bullet}>
    <Text style={[look.paragraph, look.marker]}>{marker}</Text>
    <View style={look.beside}>{children}</View>
  </View>
);

/**
 * Returns a bare list, so the parent's gap separates the bullets and no notes render nothing. A
 * note without a `_key` is identified by its position.
 */
export const CmsBullets = ({ notes }: { notes: PricingNote[] }) =>
  notes.map(({ _key, text }, index) => (
    <Bullet key={_key ?? index}>
      <CmsText value={text} />
    </Bullet>
  ));

export const Card = ({ children, testID }: PropsWithChildren<{ testID?: string }>) => (
  <View style={look.card} testID={testID}>
    {children}
  </View>
);

/**
 * `accessible` groups both texts, so a screen reader announces the caption and the price together.
 */
export const CaptionedPrice = ({ caption, price }: { caption: string; price: string }) => (
  <View style={look.priced} accessible>
    <Paragraph>{caption}</Paragraph>
    <Text style={look.price}>{price}</Text>
  </View>
);

interface PricingButtonProps {
  title: string;
  onPress: () => void;
  disabled?: boolean;
  /** Disables the button and shows a spinner instead of its title. */
  busy?: boolean;
  /** The outlined look of the secondary button. */
  outlined?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The remaining props are spread first, so the ones set here win. While busy the visible title is
 * empty, but the accessibility label keeps it, so the button still has a name.
 */
export const PricingButton = ({ title, busy, outlined, ...button }: PricingButtonProps) => (
  <Button
    {...button}
    variant={outlined ? 'secondary' : 'light'}
    title={busy ? '' : title}
    textStyle={outlined && look.outlinedTitle}
    accessibilityLabel={title}
    loading={busy}
  />
);

/** The operator's logo, at the bottom of the screen even if the content is short. */
export const OperatorFooter = () => (
  <View style={look.footer}>
    <PoweredByLogo style={look.logo} />
  </View>
);

/**
 * Declared below the components, which works because they read it only when they render, after the
 * module has loaded. In `paragraph`, `PARAGRAPH` comes after the font so that its line height of
 * 22 wins. `footer` grows into the free height and can push the logo down only if its container
 * fills the screen.
 */
const look = StyleSheet.create({
  heading: { ...font('semibold', 18, 24), color: colors.text.inverse },
  paragraph: { ...font('regular', 15), ...PARAGRAPH, color: colors.text.primary },
  bold: { fontFamily: FONT_FAMILIES.instrumentSans.semibold },
  blocks: { gap: spacing.sm },
  bullet: { flexDirection: 'row', gap: spacing.xs },
  marker: { minWidth: 14 },
  beside: { flex: 1 },
  card: {
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: colors.border.card,
    backgroundColor: colors.background.secondary,
  },
  priced: { alignItems: 'center', paddingVertical: spacing.sm },
  price: { ...font('displaySemibold', 48, 58), color: colors.text.inverse, textAlign: 'center' },
  outlinedTitle: { fontSize: 15 },
  footer: { flexGrow: 1, alignItems: 'center', justifyContent: 'flex-end', paddingTop: spacing.sm },
  logo: { width: 150, height: 48 },
});
