/*
 * Draws a CMS value in one of three ways: nothing if it holds no visible text, a single Text for a
 * string, and CmsPortableText for blocks. For blocks it supplies the link and legal-screen marks,
 * so that both get the same look and open through the legal link helpers.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';

import { FONT_FAMILIES } from '../../config/fonts';
import { colors } from '../../config/theme';
import { navigate } from '../../routing/navigationRef';
import { hasRichText, type RichTextValue } from '../../services/content/cms/cmsText';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import { openAppLegalScreen, openLegalHref } from '../../utils/legalLinks';
import { TextLink } from '../TextLink';
import { CmsPortableText } from './CmsPortableText';
import { cmsBodyTextStyle, type TextSize } from './cmsTextStyles';

interface CmsRichTextProps {
  value: Maybe<RichTextValue>;
  /** Used for a plain string; blocks have their own styles. */
  textStyle?: StyleProp<TextStyle>;
  /** Overrides the text size of ordinary paragraphs in blocks. */
  paragraphSize?: TextSize;
  /**
   * Applied after the link colour, so a colour given here wins even over the shared one.
   */
  linkStyle?: StyleProp<TextStyle>;
  /** One colour for text and links. */
  color?: string;
}

/** Renders any text of the CMS, plain or in blocks, with links that open. */
export const CmsRichText = memo(function CmsRichText({
  value,
  textStyle,
  paragraphSize,
  linkStyle,
  color,
}: CmsRichTextProps) {
  if (!hasRichText(value)) return null;
  if (typeof value === 'string') {
    // The colour comes last, so one inside textStyle has no effect. The size and line height have
    // already been raised to readable values.
    return (
      <Text
        style={[look.plain, cmsBodyTextStyle(textStyle), { color: color ?? colors.text.primary }]}
      >
        {value}
      </Text>
    );
  }

  // Builds the pressable words shared by both kinds of link.
  const linkTo = (open: () => void, words: ReactNode) => (
    <TextLink
      style={[look.link, { color: color ?? colors.primary[500] }, linkStyle]}
      onPress={open}
    >
      {words}
    </TextLink>
  );
  return (
    <CmsPortableText
      value={value}
      color={color}
      paragraphSize={paragraphSize}
      onOpenHref={openLegalHref}
      extraMarks={{
        // A mark without its definition passes undefined on to the helper instead of throwing
        // here.
        link: (words, link) => linkTo(() => void openLegalHref(link?.href), words),
        appScreen: (words, mark) =>
          linkTo(() => openAppLegalScreen({ navigate }, mark?.screen), words),
      }}
    />
  );
});

const look = StyleSheet.create({
  plain: { fontFamily: FONT_FAMILIES.instrumentSans.regular },
  link: { textDecorationLine: 'underline' },
});
