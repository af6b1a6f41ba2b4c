import { LinearGradient } from 'expo-linear-gradient';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { Touchable } from '../../../components/Touchable';
import { UnderlinedTab } from '../../../components/UnderlinedTab';
import { font } from '../../../config/fonts';
import { borderRadius, colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { PillarSession } from '../../../services/content/programme/pillarContent';
import { formatProgrammeDay } from '../../../utils/programmeDates';
import { firstText } from '../../../utils/text';
import { GroupHeading, PAGE_MARGIN, PageNotice } from '../ContentPage';
import { Tile, TileGrid } from '../TileGrid';
import { sessionsByDay, spokenLanguage } from './pillarLists';

interface ScheduleViewProps {
  items: readonly PillarSession[];
  asTiles: boolean;
  onPress?: (item: PillarSession) => void;
  /** Scrolls the page. The days must be its direct children, as `y` is relative to the parent. */
  onScrollTo: (y: number) => void;
}

/** The sessions of a pillar, grouped by day, with a tab that scrolls to each day. */
export function ScheduleView({ items, asTiles, onPress, onScrollTo }: ScheduleViewProps) {
  const { t, i18n } = useTranslation();
  const [tappedDay, setTappedDay] = useState<string>();
  const tops = useRef(new Map<string, number>());

  if (items.length === 0) return <PageNotice text={t('dynamicPillar.noScheduledEvents')} />;
  const days = sessionsByDay(items);
  if (days.length === 0) return null;

  const goTo = (day: string) => {
    setTappedDay(day);
    const top = tops.current.get(day);
    if (top !== undefined) onScrollTo(top - 10);
  };
  const opener = (item: PillarSession) => onPress && (() => onPress(item));

  return (
    <>
      <ScrollView
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        style={look.tabs}
        contentContainerStyle={look.tabRow}
      >
        {days.map(([day], index) => (
          <UnderlinedTab
            key={day}
            label={formatProgrammeDay(day, i18n.language)}
            selected={tappedDay === undefined ? index === 0 : day === tappedDay}
            onPress={() => goTo(day)}
          />
        ))}
      </ScrollView>
      {days.map(([day, sessions]) => (
        <View key={day} onLayout={(event) => tops.current.set(day, event.nativeEvent.layout.y)}>
          <GroupHeading>{formatProgrammeDay(day, i18n.language)}</GroupHeading>
          {asTiles ? (
            <TileGrid>
              {sessions.map((item) => (
                <Tile
                  key={item._id}
                  image={item.image}
                  icon="musical-notes"
                  title={item.title}
                  onPress={opener(item)}
                />
              ))}
            </TileGrid>
          ) : (
            sessions.map((item) => (
              <SessionCard key={item._id} item={item} onPress={opener(item)} />
            ))
          )}
        </View>
      ))}
    </>
  );
}

const SessionCard = ({ item, onPress }: { item: PillarSession; onPress?: () => void }) => (
  <Touchable onPress={onPress} disabled={!onPress} testID="session-card">
    <LinearGradient
      colors={[colors.background.raised, colors.background.secondary]}
      style={look.card}
    >
      <Text style={look.title}>{item.title}</Text>
      <Text style={look.line}>
        {firstText(spokenLanguage(item), item.location, 'Mandarin/Cantonese')}
      </Text>
      <Text style={look.line}>{firstText(item.displayTime, item.startTime)}</Text>
    </LinearGradient>
  </Touchable>
);

const look = StyleSheet.create({
  tabs: {
    flexGrow: 0,
    marginHorizontal: -PAGE_MARGIN,
    borderBottomWidth: 1,
    borderBottomColor: colors.gray[800],
  },
  tabRow: { paddingHorizontal: 8 },
  card: { gap: 3, marginBottom: 12, padding: 16, borderRadius: borderRadius.lg },
  title: { ...font('semibold', 17, 23), color: colors.text.inverse },
  line: { ...font('regular', 14, 20), color: colors.gray[400] },
});
