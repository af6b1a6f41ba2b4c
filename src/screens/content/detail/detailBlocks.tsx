/*
 * Holds the pieces from which the pages of sessions, brands, talents and articles are put
 * together. A page starts with a `DetailHead` and goes on with blocks, each set off by a dashed
 * line from `DetailBlock`, on which the text, portrait and talent sections are all built. Several
 * pieces draw nothing when their content is missing, so that a page can pass on optional CMS
 * fields without checking them first. None of them keeps state.
 */
import type { ReactNode } from 'react';
import {
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Svg, { Line } from 'react-native-svg';

import { FavouriteHeart } from '../../../components/FavouriteHeart';
import type { IconName } from '../../../components/icons';
import { Thumbnail } from '../../../components/Thumbnail';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors, spacing } from '../../../config/theme';
import type { Maybe } from '../../../services/content/cms/cmsTypes';
import type { CmsTalent } from '../../../services/content/programme/talents';
import { hasText } from '../../../utils/text';

/** The building blocks of the detail pages. */

interface DetailHeadProps {
  /**
   * Drawn even when missing, as an empty heading, unlike the lines below it.
   */
  title: Maybe<string>;
  /** With keys, the title has a heart. */
  favouriteKeys?: readonly string[];
  /**
   * Centres the title's text and the lines below it.
   */
  isCentred?: boolean;
  /**
   * The lines under the title, such as a place or a date.
   */
  children?: ReactNode;
}

/**
 * The title takes all the width that the heart leaves, so a long one wraps beside the heart
 * instead of pushing it off the row. An empty list of keys still draws the heart, since only a
 * missing list hides it.
 */
export const DetailHead = ({ title, favouriteKeys, isCentred, children }: DetailHeadProps) => (
  <View style={[look.head, isCentred && look.centred]}>
    <View style={look.titleRow}>
      <Text style={[look.title, isCentred && look.centredText]} role="heading">
        {title}
      </Text>
      {favouriteKeys && <FavouriteHeart keys={favouriteKeys} style={look.heart} />}
    </View>
    {children}
  </View>
);

/** A line under the title. Renders nothing without a text. */
export const DetailLine = ({ text, isTag }: { text: Maybe<string>; isTag?: boolean }) =>
  hasText(text) && <Text style={isTag ? look.tag : look.line}>{text}</Text>;

/** A section with a dashed line above it. */
export const DetailBlock = ({ title, children }: { title?: string; children: ReactNode }) => (
  <View style={look.block}>
    <View style={look.divider}>
      <Svg width="100%" height={1} aria-hidden>
        <Line
          x1={0}
          y1={0.5}
          x2="100%"
          y2={0.5}
          stroke={colors.border.dark}
          strokeDasharray="6 2"
        />
      </Svg>
    </View>
    {title !== undefined && (
      <Text style={look.heading} role="heading">
        {title}
      </Text>
    )}
    {children}
  </View>
);

export const DetailText = ({
  children,
  justified,
}: {
  children: ReactNode;
  /**
   * Spreads the lines to both edges, as `TextBlock` does for long texts.
   */
  justified?: boolean;
}) => <Text style={[look.text, justified && look.justified]}>{children}</Text>;

/** A section of text. Renders nothing without one. */
export const TextBlock = ({ title, text }: { title?: string; text: Maybe<string> }) =>
  hasText(text) && (
    <DetailBlock title={title}>
      <DetailText justified>{text}</DetailText>
    </DetailBlock>
  );

interface PortraitProps {
  image: Maybe<string>;
  name: Maybe<string>;
  /**
   * Left out when it has no text, so the name isn't followed by an empty line.
   */
  subtitle?: Maybe<string>;
  /**
   * The width of the whole portrait, also handed to the picture. Names wrap within it, up to two
   * lines.
   */
  size: number;
  icon?: IconName;
  contentFit?: 'cover' | 'contain';
  /**
   * Makes the portrait react to taps. Without it, the portrait is a plain view.
   */
  onPress?: () => void;
}

/** A person or brand: a picture with the name below it. */
export function Portrait({ image, name, subtitle, onPress, ...picture }: PortraitProps) {
  // Chosen by `onPress`, so that a portrait that leads nowhere isn't offered as something to
  // press.
  const Frame = onPress ? Touchable : View;
  // `onPress` is added only when there is one, as a `View` has no such property. `picture` holds
  // what the caller gave of `size`, `icon` and `contentFit`.
  return (
    <Frame style={[look.portrait, { width: picture.size }]} {...(onPress && { onPress })}>
      <Thumbnail uri={image} {...picture} style={look.portraitPicture} />
      <Text style={look.name} numberOfLines={2}>
        {name}
      </Text>
      {hasText(subtitle) && (
        <Text style={look.role} numberOfLines={1}>
          {subtitle}
        </Text>
      )}
    </Frame>
  );
}

/**
 * Portraits that don't fit beside each other wrap onto the next line, so the number of columns
 * follows from their `size`.
 */
export const PortraitRow = ({ title, children }: { title: string; children: ReactNode }) => (
  <DetailBlock title={title}>
    <View style={look.portraits}>{children}</View>
  </DetailBlock>
);

/**
 * Used both in the styles and in the width worked out by `TalentGrid`. If the two differed, the
 * second column could drop to the next line.
 */
const PORTRAIT_GAP = 12;

interface TalentGridProps {
  title: string;
  talents: Maybe<CmsTalent[]>;
  /**
   * Gets the whole record of the tapped talent. When it is missing, the portraits get no handler
   * either and can't be pressed.
   */
  onPress?: (talent: CmsTalent) => void;
}

/** The performers, in two columns. Renders nothing if there are none. */
export function TalentGrid({ title, talents, onPress }: TalentGridProps) {
  // Half of what is left after the page's side margins and the gap. With margins of 16, a window
  // 375 wide gives (375 - 32 - 12) / 2 = 165.5, rounded down to 165. Rounding up would make the
  // pair wider than the row and break it into one column. The hook runs before the early return
  // below, because hooks must be called on every render, also when the talents come and go.
  const size = Math.floor((useWindowDimensions().width - 2 * spacing.md - PORTRAIT_GAP) / 2);
  if (!talents || talents.length === 0) return null;
  // The index serves as the key, so two talents with the same name don't clash.
  return (
    <PortraitRow title={title}>
      {talents.map((talent, index) => (
        <Portrait
          key={index}
          image={talent.image}
          name={talent.name}
          subtitle={talent.subtitle}
          size={size}
          icon="person"
          onPress={onPress && (() => onPress(talent))}
        />
      ))}
    </PortraitRow>
  );
}

interface MissingMapProps {
  title: string;
  note: string;
  /**
   * Gives the placeholder its size, so that it can fill the place the map would have had.
   */
  style: StyleProp<ViewStyle>;
}

/** A placeholder for a floor map without a picture. */
export const MissingMap = ({ title, note, style }: MissingMapProps) => (
  <View style={[look.missingMap, style]}>
    <Text style={look.mapTitle}>{title}</Text>
    <Text style={look.mapNote}>{note}</Text>
  </View>
);

const look = StyleSheet.create({
  head: { gap: 6, paddingTop: 8 },
  titleRow: { width: '100%', flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  centred: { alignItems: 'center' },
  centredText: { textAlign: 'center' },
  title: { ...font('display', 34, 42), flex: 1, color: colors.text.inverse },
  heart: { marginRight: -8 },
  line: { ...font('regular', 15, 21), color: colors.gray[400] },
  tag: { ...font('medium', 12, 18), color: colors.text.tertiary },
  block: { gap: 12 },
  divider: { marginTop: 20, marginBottom: 8 },
  heading: { ...font('semibold', 18, 24), color: colors.text.inverse },
  text: { ...font('regular', 15, 23), color: colors.text.primary },
  justified: { textAlign: 'justify' },
  portraits: { flexDirection: 'row', flexWrap: 'wrap', gap: PORTRAIT_GAP },
  portrait: { alignItems: 'center' },
  portraitPicture: { marginBottom: 8, borderRadius: 12 },
  name: { ...font('semibold', 14, 19), color: colors.text.inverse, textAlign: 'center' },
  role: { ...font('regular', 13, 19), color: colors.text.tertiary },
  missingMap: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 16,
    borderRadius: 12,
    backgroundColor: colors.background.card,
  },
  mapTitle: { ...font('semibold', 15, 22), color: colors.text.dark, textAlign: 'center' },
  mapNote: { ...font('regular', 13, 19), color: colors.text.medium, textAlign: 'center' },
});
