import { memo } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '../config/theme';
import { useTranslation } from '../i18n/i18n';
import { useFavorites } from '../stores/FavoritesStore';
import { Icon } from './icons';
import { Touchable } from './Touchable';

export const HeartIcon = memo(function HeartIcon({ filled }: { filled: boolean }) {
  return filled ? (
    <Icon name="heart" size={24} color={colors.text.inverse} />
  ) : (
    <Icon name="heart-outline" size={24} color={colors.border.medium} />
  );
});

interface FavouriteHeartProps {
  /** Any of them makes the thing a favourite. Switching on stores the first, off removes all. */
  keys: readonly string[];
  style?: StyleProp<ViewStyle>;
}

/** It reads the favourites itself, so that the row or page around it stays as it is. */
export function FavouriteHeart({ keys, style }: FavouriteHeartProps) {
  const { t } = useTranslation();
  const { isFavorite, toggleFavorite } = useFavorites();
  const held = keys.filter((key) => isFavorite(key));
  const isOn = held.length > 0;
  return (
    <Touchable
      style={[look.button, style]}
      hitSlop={5}
      role="checkbox"
      aria-checked={isOn}
      aria-label={t('foodBooths.favourite')}
      onPress={() => (isOn ? held : keys.slice(0, 1)).forEach((key) => toggleFavorite(key))}
    >
      <HeartIcon filled={isOn} />
    </Touchable>
  );
}

const look = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
