/*
 * Shows booths in sections by letter, under a row of cuisine chips and with a sheet for the other
 * filters. Chips and sheet write to one filter object, from which the sections are rebuilt; the
 * sheet's available letters follow from the booths and the cuisines. Data and refreshing belong to
 * the caller, while the filter lives here and is lost on unmount. The chips act at once, the sheet
 * through its onApply.
 */
import { useCallback, useMemo, useState, type ReactElement } from 'react';
import {
  ScrollView,
  SectionList,
  StyleSheet,
  Text,
  View,
  type RefreshControlProps,
} from 'react-native';

import { TZYFooter } from '../../../components/cms/PoweredByLogo';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { borderRadius, colors, TAB_BAR_SPACE } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { longList } from '../../../platform/longList';
import type { FoodBooth } from '../../../services/content/programme/foodBooths';
import { useFavorites } from '../../../stores/FavoritesStore';
import { FOOD_CUISINES, foodBoothId, OTHERS_SECTION } from '../../../utils/foodBooths';
import { ContentFrame, PageNotice } from '../ContentPage';
import { chosenState, FilterButton, toggled } from '../FilterSheet';
import { LONG_LIST_PROPS } from '../longListProps';
import { BoothCard } from './BoothCard';
import {
  availableLetters,
  buildBoothSections,
  type BoothSection,
  type FoodBoothFilter,
} from './boothSections';
import { FoodBoothFilterSheet } from './FoodBoothFilterSheet';

/**
 * Empty lists mean no restriction: no cuisine chosen shows them all, and so does no letter.
 */
const NO_FILTER: FoodBoothFilter = { cuisines: [], showFavourites: false, selectedLetters: [] };
/**
 * One shared array, because a fresh [] in each render would count as a changed dependency and
 * defeat the useMemo below.
 */
const NO_KEYS: string[] = [];

interface FoodBoothsListProps {
  title: string | null | undefined;
  brands: readonly FoodBooth[];
  refreshControl: ReactElement<RefreshControlProps>;
}

/** The food booths from A to Z, with filters for cuisine, first letter and favourites. */
export function FoodBoothsList({ title, brands, refreshControl }: FoodBoothsListProps) {
  const { t } = useTranslation();
  // The three criteria share one state object, so a change to several of them gives one update and
  // one rebuild. Each setter has to carry over the parts it doesn't change: the chips spread the
  // old filter, and the sheet's handler passes the cuisines on.
  const [filter, setFilter] = useState(NO_FILTER);
  const [isFiltering, setFiltering] = useState(false);
  const { cuisines, showFavourites, selectedLetters } = filter;

  const { favorites } = useFavorites();
  // Only the favourites filter needs the keys; otherwise a pressed heart would rebuild the
  // sections.
  const filterKeys = showFavourites ? favorites : NO_KEYS;
  // While the favourites filter is on, filterKeys is the live list of favourites, so taking away a
  // heart also updates the sections. While it is off, the list stays the same constant.
  const sections = useMemo(
    () => buildBoothSections(brands, filter, filterKeys),
    [brands, filter, filterKeys],
  );
  // Depends on the cuisines but not on the chosen letters, so picking one letter doesn't disable
  // the rest. With only drinks chosen, the letters are those of the booths that serve drinks.
  const letters = useMemo(() => availableLetters(brands, cuisines), [brands, cuisines]);
  // Kept stable so that the list doesn't get a new header function with each render; a new t, as
  // after a change of language, replaces it. The section for the remaining names has a marker as
  // its key, which is swapped for a translated word.
  const renderSectionHeader = useCallback(
    ({ section: { key } }: { section: BoothSection }) => (
      <View style={look.band}>
        <Text style={look.letter} role="heading">
          {key === OTHERS_SECTION ? t('foodBooths.others') : key}
        </Text>
      </View>
    ),
    [t],
  );

  const filterButton = (
    <FilterButton
      label={t('foodBooths.filterTitle')}
      size={24}
      onPress={() => setFiltering(true)}
    />
  );
  // The list's key joins all the criteria: drinks with favourites off and the letter Z gives
  // "drinks,false,Z". Opening or closing the sheet doesn't alter it, so the scroll position
  // survives that. The chip for all cuisines clears just the cuisines and keeps letters and
  // favourites.
  return (
    <ContentFrame title={title} action={filterButton} testID="booths-screen">
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={look.chipRow}
        contentContainerStyle={look.chips}
      >
        <Chip
          label={t('foodBooths.cuisine.all')}
          selected={cuisines.length === 0}
          onPress={() => setFilter({ ...filter, cuisines: [] })}
        />
        {FOOD_CUISINES.map((id) => (
          <Chip
            key={id}
            label={t(`foodBooths.cuisine.${id}`)}
            selected={cuisines.includes(id)}
            onPress={() => setFilter({ ...filter, cuisines: toggled(cuisines, id) })}
          />
        ))}
      </ScrollView>
      <SectionList
        {...LONG_LIST_PROPS}
        // A new key scrolls the list back to the top when the filter changes.
        key={[...cuisines, showFavourites, ...selectedLetters].join()}
        sections={sections}
        keyExtractor={foodBoothId}
        renderItem={renderBooth}
        renderSectionHeader={renderSectionHeader}
        stickySectionHeadersEnabled={false}
        ListEmptyComponent={<PageNotice text={t('foodBooths.empty')} />}
        ListFooterComponent={<TZYFooter style={look.footer} />}
        contentContainerStyle={look.list}
        refreshControl={refreshControl}
      />
      <FoodBoothFilterSheet
        visible={isFiltering}
        showFavourites={showFavourites}
        selectedLetters={selectedLetters}
        availableLetters={letters}
        onClose={() => setFiltering(false)}
        onApply={(favouritesOnly, chosen) =>
          setFilter({ cuisines, showFavourites: favouritesOnly, selectedLetters: chosen })
        }
      />
    </ContentFrame>
  );
}

/**
 * Stands outside the component, so it is the same function in each render. It leaves
 * isFavouriteRow unset, so these cards keep their number line even if the booth has no number.
 */
const renderBooth = ({ item }: { item: FoodBooth }) => <BoothCard booth={item} />;

interface ChipProps {
  label: string;
  selected: boolean;
  onPress: () => void;
}

/**
 * The extra touch area of 4 on each side is half of the gap of 8 between chips, so neighbouring
 * areas meet without overlapping.
 */
const Chip = ({ label, selected, onPress }: ChipProps) => (
  <Touchable
    style={[look.chip, selected && look.chipOn]}
    hitSlop={4}
    {...chosenState(selected)}
    onPress={onPress}
  >
    <Text style={[look.chipText, selected && look.chipTextOn]}>{label}</Text>
  </Touchable>
);

/**
 * A ScrollView grows by default, so without flexGrow 0 the chip row would share the free height
 * with the list below it; flexShrink 0 keeps the list from squeezing it.
 */
const look = StyleSheet.create({
  chipRow: { flexGrow: 0, flexShrink: 0 },
  // Centred if the chips fit into the row, else left-aligned and scrolling.
  chips: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 8,
    paddingTop: 12,
    paddingBottom: 4,
    paddingHorizontal: 16,
  },
  chip: {
    paddingVertical: 9,
    paddingHorizontal: 16,
    borderRadius: borderRadius.full,
    backgroundColor: colors.background.raised,
  },
  chipOn: { backgroundColor: colors.background.card },
  chipText: { ...font('medium', 14, 20), color: colors.gray[400] },
  chipTextOn: { color: colors.text.dark },
  list: { ...longList.content, paddingBottom: TAB_BAR_SPACE },
  band: {
    ...longList.row,
    marginTop: 12,
    paddingVertical: 2,
    paddingHorizontal: 20,
    backgroundColor: colors.background.card,
  },
  letter: { ...font('display', 28, 36), color: colors.text.dark },
  footer: { marginTop: 24 },
});
