import { memo, useId, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { font } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { canDrawFlags } from '../../platform/flags';
import { longList } from '../../platform/longList';
import { optionListRole } from '../../platform/optionListRole';
import { type Country, findCountries, flagOf, POPULAR_COUNTRIES } from '../../utils/countries';
import { BottomSheet } from '../dialogs/BottomSheet';
import { Icon } from '../icons';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';
import { Input } from './Input';

const LOOKS = {
  light: {
    label: styles['picker-label'],
    field: styles['country-picker-button'],
    value: styles['country-picker-text'],
    placeholder: styles['country-picker-text-placeholder'],
    arrow: colors.text.arrow,
  },
  dark: {
    label: styles['picker-label-dark'],
    field: styles['country-picker-button-dark'],
    value: styles['country-picker-text-dark'],
    placeholder: styles['country-picker-text-placeholder-dark'],
    arrow: colors.text.tertiary,
  },
};

interface CountryPickerProps {
  label: string;
  placeholder: string;
  /** Shown unchanged, even if the list has no such country. */
  value: string;
  /** Gets the country's common English name. */
  onValueChange: (name: string) => void;
  variant?: keyof typeof LOOKS;
}

/** A field that opens a sheet of all countries, with a search. */
export function CountryPicker({
  label,
  placeholder,
  value,
  onValueChange,
  variant = 'light',
}: CountryPickerProps) {
  const [isOpen, setOpen] = useState(false);
  const listId = useId();
  const tone = LOOKS[variant];
  const shown = value === '' ? placeholder : value;
  const close = () => setOpen(false);

  return (
    <View style={styles['picker-container']}>
      <Text style={tone.label}>{label}</Text>
      <Touchable
        style={tone.field}
        onPress={() => setOpen(true)}
        role="combobox"
        aria-expanded={isOpen}
        aria-controls={listId}
        aria-label={`${label}, ${shown}`}
        testID="country-picker"
      >
        <Text style={value === '' ? tone.placeholder : tone.value} numberOfLines={1}>
          {shown}
        </Text>
        <Icon name="chevron-down" size={24} color={tone.arrow} />
      </Touchable>
      <BottomSheet visible={isOpen} label={label} onClose={close} style={look.sheet}>
        <CountryList
          id={listId}
          title={label}
          chosen={value}
          onChoose={(name) => {
            onValueChange(name);
            close();
          }}
        />
      </BottomSheet>
    </View>
  );
}

type Row = { key: string; heading: string } | { key: string; country: Country };

/** The headings are in English, like the country names. */
function rowsFor(search: string): Row[] {
  const section = (prefix: string, countries: Country[]) =>
    countries.map((country) => ({ key: prefix + country.code, country }));
  const all = section('', findCountries(search));
  if (search.trim() !== '') return all;
  return [
    { key: 'popular', heading: 'Popular region of origin' },
    ...section('popular-', POPULAR_COUNTRIES),
    { key: 'all', heading: 'All' },
    ...all,
  ];
}

interface CountryListProps {
  id: string;
  title: string;
  chosen: string;
  onChoose: (name: string) => void;
}

function CountryList({ id, title, chosen, onChoose }: CountryListProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const [search, setSearch] = useState('');

  return (
    <>
      <View style={look.header}>
        <Text style={look.title} role="heading">
          {title}
        </Text>
        <Input
          value={search}
          onChangeText={setSearch}
          placeholder={t('profile.searchByRegion')}
          aria-label={t('profile.searchByRegion')}
          role="searchbox"
          autoCorrect={false}
          autoComplete="off"
          rightIcon={<Icon name="search" size={22} color={colors.text.muted} />}
        />
      </View>
      <FlatList
        id={id}
        role={optionListRole}
        aria-label={title}
        data={rowsFor(search)}
        renderItem={({ item }) =>
          'heading' in item ? (
            <Text style={look.heading}>{item.heading}</Text>
          ) : (
            <CountryRow
              country={item.country}
              isChosen={item.country.name === chosen}
              onChoose={onChoose}
            />
          )
        }
        ListEmptyComponent={<Text style={look.nothing}>{t('profile.noRegionFound')}</Text>}
        initialNumToRender={14}
        windowSize={7}
        contentContainerStyle={[longList.content, { paddingBottom: bottom + spacing.md }]}
        keyboardShouldPersistTaps="handled"
      />
    </>
  );
}

interface CountryRowProps {
  country: Country;
  isChosen: boolean;
  onChoose: (name: string) => void;
}

const CountryRow = memo(function CountryRow({ country, isChosen, onChoose }: CountryRowProps) {
  return (
    <Touchable
      style={[styles['country-picker-item'], longList.row]}
      onPress={() => onChoose(country.name)}
      role="option"
      aria-selected={isChosen}
      aria-label={country.name}
    >
      {canDrawFlags() ? (
        <Text style={styles['country-picker-flag']}>{flagOf(country.code)}</Text>
      ) : (
        <Text style={look.code}>{country.code}</Text>
      )}
      <View style={styles['country-picker-country-info']}>
        <Text style={styles['country-picker-country-name']}>{country.name}</Text>
      </View>
      {isChosen && <Icon name="checkmark" size={20} color={colors.text.dark} />}
    </Touchable>
  );
});

const look = StyleSheet.create({
  // A fixed height, so that the search field doesn't move when the results get fewer.
  sheet: { height: '85%', backgroundColor: colors.background.card },
  header: { paddingTop: 20, paddingHorizontal: spacing.md },
  title: { ...font('semibold', 18, 24), color: colors.text.dark, textAlign: 'center' },
  heading: {
    ...font('semibold', 13, 18),
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    color: colors.text.muted,
    backgroundColor: colors.gray[100],
    // In a browser, a `Text` in a virtualised list would be laid out inline.
    display: 'flex',
  },
  code: { ...font('semibold', 12, 24), minWidth: 24, color: colors.text.muted },
  nothing: {
    ...font('regular', 16, 24),
    display: 'flex',
    justifyContent: 'center',
    padding: spacing.xl,
    color: colors.text.muted,
    textAlign: 'center',
  },
});
