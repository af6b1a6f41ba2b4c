import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../../config/fonts';
import type { TicketTag } from '../../services/tickets/ticketRecord';

interface TicketTagsProps {
  tags: TicketTag[];
  style?: StyleProp<ViewStyle>;
}

export const TicketTags = ({ tags, style }: TicketTagsProps) => (
  <View style={[look.tags, style]}>
    {tags.map(({ text, fontColor, backgroundColor }, index) => (
      <Text key={index} style={[look.tag, { backgroundColor, color: fontColor }]}>
        {text}
      </Text>
    ))}
  </View>
);

const look = StyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  tag: {
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 99,
    ...font('semibold', 10, 14),
    letterSpacing: 0.4,
    textTransform: 'uppercase',
  },
});
