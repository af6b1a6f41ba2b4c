import { useNavigation } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useMemo, useState } from 'react';
import { SectionList, StyleSheet, Text, View } from 'react-native';

import { RequireAccount } from '../../../components/auth/RequireAccount';
import { Loading } from '../../../components/Loading';
import { useOnScreenFocus } from '../../../components/useOnScreenFocus';
import { useRefresh } from '../../../components/useRefresh';
import { font } from '../../../config/fonts';
import { colors, TAB_BAR_SPACE } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { longList } from '../../../platform/longList';
import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { useSchedule, useSchedulePillars } from '../../../services/content/programmeHooks';
import { useRequireAuth } from '../../../stores/AuthStore';
import { useFavorites } from '../../../stores/FavoritesStore';
import { PageFooter, PageNotice } from '../ContentPage';
import { FilterButton } from '../FilterSheet';
import { LONG_LIST_PROPS } from '../longListProps';
import { DayList, DayTrigger } from './DayDropdown';
import { FilterModal } from './FilterModal';
import { ScheduleCard } from './ScheduleCard';
import {
  buildSections,
  dayOptions,
  filterSchedule,
  type ScheduleFilter,
  type ScheduleSection,
} from './scheduleSections';
import { useEventDetails } from './useEventDetails';

const NO_FILTER: ScheduleFilter = { showOnlyFavorites: false, selectedPillarIds: [] };
const NOTHING: never[] = [];
const MAX_AGE_MS = 300_000;

/** The programme of the main event, grouped by day. */
export function ScheduleScreen() {
  const navigation = useNavigation();
  const headerShown = useRequireAuth();
  useLayoutEffect(() => navigation.setOptions({ headerShown }), [navigation, headerShown]);
  return (
    <RequireAccount>
      <Schedule />
    </RequireAccount>
  );
}

function Schedule() {
  const { t, i18n } = useTranslation();
  const { language } = i18n;
  const schedule = useSchedule(language);
  const pillars = useSchedulePillars(language);
  const reload = () => Promise.all([schedule.refetch(), pillars.refetch()]);
  const { refreshControl } = useRefresh(reload, { cms: true });
  // The tab stays mounted for days, while the programme changes.
  useOnScreenFocus(() => {
    for (const { data = [], dataUpdatedAt, refetch } of [schedule, pillars]) {
      // An empty list can also mean that the CMS couldn't be reached.
      const isOld = data.length === 0 || Date.now() - dataUpdatedAt > MAX_AGE_MS;
      if (isOld) void refetch({ cancelRefetch: false });
    }
  });
  const { openDetails, details } = useEventDetails();

  const [filter, setFilter] = useState(NO_FILTER);
  const [chosenDay, setChosenDay] = useState('');
  const [isChoosingDay, setChoosingDay] = useState(false);
  const [isFiltering, setFiltering] = useState(false);

  const { favorites } = useFavorites();
  // Only the favourites filter needs the keys; otherwise a pressed heart would rebuild the list.
  const filterKeys = filter.showOnlyFavorites ? favorites : NOTHING;
  const items = useMemo(
    () => filterSchedule(schedule.data ?? NOTHING, filter, filterKeys),
    [schedule.data, filter, filterKeys],
  );
  const days = useMemo(() => dayOptions(items, language), [items, language]);
  const sections = useMemo(
    () => buildSections(items, chosenDay, language),
    [items, chosenDay, language],
  );
  const renderItem = useCallback(
    ({ item }: { item: ScheduleItem }) => <ScheduleCard item={item} onPress={openDetails} />,
    [openDetails],
  );

  if (schedule.isLoading) return <Loading />;

  const allDays = { dateFull: '', dayName: t('schedule.allDays'), dateFormatted: '', dayNumber: 0 };
  const { dateFull, dayName } = days.find((day) => day.dateFull === chosenDay) ?? allDays;
  // The chosen day has no entries under the current filter, so all days are shown.
  if (dateFull !== chosenDay) setChosenDay('');

  const noFavourites =
    favorites.length === 0 ? 'schedule.noFavouritesYet' : 'schedule.noFavouritesForDay';
  const emptyText = t(filter.showOnlyFavorites ? noFavourites : 'schedule.noEventsFound', {
    day: dayName,
  });

  return (
    <View style={look.screen} testID="schedule-screen">
      <View style={look.bar}>
        <DayTrigger
          dayName={dayName}
          isOpen={isChoosingDay}
          onPress={() => setChoosingDay(!isChoosingDay)}
        />
        <FilterButton label={t('schedule.filter')} size={30} onPress={() => setFiltering(true)} />
      </View>
      <View style={look.screen}>
        <SectionList
          {...LONG_LIST_PROPS}
          // A new key scrolls the list back to the top when the day or the filter changes.
          key={[chosenDay, filter.showOnlyFavorites, ...filter.selectedPillarIds].join()}
          sections={sections}
          keyExtractor={keyOf}
          renderItem={renderItem}
          renderSectionHeader={renderSectionHeader}
          stickySectionHeadersEnabled={false}
          ListEmptyComponent={<PageNotice text={emptyText} />}
          ListFooterComponent={PageFooter}
          contentContainerStyle={look.list}
          refreshControl={refreshControl}
        />
        {isChoosingDay && (
          <DayList
            options={[allDays, ...days]}
            chosenDay={chosenDay}
            onChoose={(day) => {
              setChosenDay(day);
              setChoosingDay(false);
            }}
          />
        )}
      </View>
      <FilterModal
        visible={isFiltering}
        categories={pillars.data ?? NOTHING}
        selectedCategories={filter.selectedPillarIds}
        initialShowFavourites={filter.showOnlyFavorites}
        onClose={() => setFiltering(false)}
        onApply={(showOnlyFavorites, selectedPillarIds) =>
          setFilter({ showOnlyFavorites, selectedPillarIds })
        }
      />
      {details}
    </View>
  );
}

const keyOf = (item: ScheduleItem) => item._id;

function renderSectionHeader({ section: { kind, title } }: { section: ScheduleSection }) {
  // A line separates the entries without a day from those of the last day.
  if (title === '') return kind === 'day' ? <View style={look.rule} /> : null;
  return (
    <View style={kind === 'day' ? look.dayBand : look.slotBand}>
      <Text style={kind === 'day' ? look.day : look.slot} role="heading">
        {title}
      </Text>
    </View>
  );
}

const look = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.background.primary },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 8,
    paddingLeft: 20,
    paddingRight: 14,
  },
  list: { ...longList.content, paddingBottom: TAB_BAR_SPACE },
  dayBand: {
    ...longList.row,
    marginTop: 12,
    paddingVertical: 4,
    paddingHorizontal: 20,
    backgroundColor: colors.background.card,
  },
  day: { ...font('display', 28, 36), color: colors.text.dark, textTransform: 'uppercase' },
  slotBand: {
    ...longList.row,
    marginTop: 12,
    paddingVertical: 6,
    paddingHorizontal: 20,
    backgroundColor: colors.background.raised,
  },
  slot: { ...font('semibold', 14, 20), color: colors.text.inverse, textTransform: 'uppercase' },
  rule: { height: 2, marginTop: 24, backgroundColor: colors.background.card },
});
