import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { TicketTag } from '../../services/tickets/ticketRecord';
import { firstText, isFilled } from '../../utils/text';

export interface StubFace {
  number: string;
  hasStar: boolean;
  chips: (Partial<TicketTag> & Pick<TicketTag, 'text'>)[];
  title: string;
  /** The lines under the title; empty ones are left out. */
  lines: string[];
}

const CORNER = 16;
/** A circle that cuts a notch of 34 by 12 out of the bottom edge. */
const NOTCH = { radius: 18, halfWidth: 17 };
const SHADOW_WIDTHS = [2, 4, 6, 8, 10, 12, 14];
/** The space around the shape, for its shadow. */
const MARGIN = 10;

function stubPath({ width, height }: { width: number; height: number }): string {
  const corner = (x: number, y: number) => `A${CORNER} ${CORNER} 0 0 1 ${x} ${y}`;
  const { radius, halfWidth } = NOTCH;
  return [
    `M${CORNER} 0 H${width - CORNER}`,
    corner(width, CORNER),
    `V${height - CORNER}`,
    corner(width - CORNER, height),
    `H${width / 2 + halfWidth} A${radius} ${radius} 0 0 0 ${width / 2 - halfWidth} ${height}`,
    `H${CORNER}`,
    corner(0, height - CORNER),
    `V${CORNER}`,
    corner(CORNER, 0),
  ].join(' ');
}

/** A small picture of a ticket, shown before it is claimed or transferred. */
export function TicketStub({ number, hasStar, chips, title, lines }: StubFace) {
  const { t } = useTranslation();
  const [size, setSize] = useState({ width: 300, height: 120 });
  const shape = stubPath(size);
  const canvas = { width: size.width + 2 * MARGIN, height: size.height + 2 * MARGIN };

  return (
    <View
      style={look.stub}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      testID="ticket-stub"
    >
      <View style={look.outline} aria-hidden>
        <Svg {...canvas} viewBox={`${-MARGIN} ${-MARGIN} ${canvas.width} ${canvas.height}`}>
          {SHADOW_WIDTHS.map((width) => (
            <Path
              key={width}
              d={shape}
              transform="translate(2 2)"
              fill="none"
              stroke={colors.text.onLight}
              strokeWidth={width}
              strokeOpacity={0.014}
            />
          ))}
          <Path d={shape} fill={colors.background.card} stroke={colors.border.light} />
        </Svg>
      </View>
      <View style={look.band}>
        {hasStar && <Text style={look.star}>★</Text>}
        <Text style={look.number}>{t('wallet.ticketNumber') + number}</Text>
        <View style={look.chips}>
          {chips.map(({ text, fontColor, backgroundColor }, index) => (
            <Text
              key={index}
              style={[
                look.chip,
                {
                  color: firstText(fontColor, colors.chip.ga.text),
                  backgroundColor: firstText(backgroundColor, colors.chip.ga.background),
                },
              ]}
              numberOfLines={1}
            >
              {text}
            </Text>
          ))}
        </View>
      </View>
      <View style={look.body}>
        <Text style={look.title}>{title}</Text>
        {lines.filter(isFilled).map((line, index) => (
          <Text key={index} style={look.line}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

const look = StyleSheet.create({
  stub: { marginBottom: 6 },
  outline: { position: 'absolute', top: -MARGIN, left: -MARGIN, pointerEvents: 'none' },
  band: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 6,
    paddingHorizontal: 14,
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
    backgroundColor: colors.background.picture,
  },
  star: { fontSize: 14, color: colors.text.star },
  number: { ...font('semibold', 12, 16), flexGrow: 1, flexShrink: 1, color: colors.text.inverse },
  chips: {
    maxWidth: '50%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 4,
  },
  chip: {
    ...font('semibold', 10, 14),
    maxWidth: '100%',
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 99,
    textTransform: 'uppercase',
  },
  body: { gap: 2, paddingTop: 12, paddingBottom: 22, paddingHorizontal: 14 },
  title: { ...font('semibold', 16, 22), color: colors.text.dark },
  line: { ...font('regular', 14, 20), color: colors.text.medium },
});
