import { ScrollView, StyleSheet, Text } from 'react-native';

import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ScheduleDayOption } from './scheduleSections';

interface DayTriggerProps {
  dayName: string;
  isOpen: boolean;
  onPress: () => void;
}

export const DayTrigger = ({ dayName, isOpen, onPress }: DayTriggerProps) => (
  <Touchable style={look.trigger} aria-expanded={isOpen} onPress={onPress} testID="schedule-day">
    <Text style={look.chosenName}>{dayName}</Text>
    <Text style={[look.chevron, isOpen && look.turned]} aria-hidden>
      ▼
    </Text>
  </Touchable>
);

interface DayListProps {
  options: readonly ScheduleDayOption[];
  chosenDay: string;
  onChoose: (day: string) => void;
}

/** The list of days. It covers the top of its parent. */
export function DayList({ options, chosenDay, onChoose }: DayListProps) {
  const { t } = useTranslation();
  return (
    <ScrollView style={look.list} role="radiogroup" aria-label={t('schedule.selectDay')}>
      {options.map(({ dateFull, dayName, dateFormatted, dayNumber }) => (
        <Touchable
          key={dateFull}
          style={[look.option, dateFull === chosenDay && look.chosen]}
          role="radio"
          aria-checked={dateFull === chosenDay}
          onPress={() => onChoose(dateFull)}
        >
          {dayNumber > 0 && <Text style={look.aside}>{`${t('schedule.day')} ${dayNumber}`}</Text>}
          <Text style={look.name}>{dayName}</Text>
          <Text style={look.aside}>{dateFormatted}</Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

const look = StyleSheet.create({
  trigger: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  chosenName: {
    ...font('semibold', 18, 24),
    color: colors.text.inverse,
    textTransform: 'uppercase',
  },
  chevron: { fontSize: 11, color: colors.text.inverse },
  turned: { transform: [{ rotate: '180deg' }] },
  list: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    maxHeight: '70%',
    borderBottomWidth: 1,
    borderBottomColor: colors.border.dark,
    backgroundColor: colors.background.sheet,
    boxShadow: '0px 12px 24px rgba(0, 0, 0, 0.6)',
  },
  option: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
  },
  chosen: { backgroundColor: '#3A3637' },
  name: {
    ...font('semibold', 16, 22),
    flex: 1,
    color: colors.text.inverse,
    textTransform: 'uppercase',
  },
  aside: { ...font('regular', 14, 20), color: colors.gray[400] },
});
