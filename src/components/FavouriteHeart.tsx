import { memo, useCallback } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '../config/theme';
import { useTranslation } from '../i18n/i18n';
import { useFavorites } from '../stores/FavoritesStore';
import { Icon } from './icons';
import { Touchable } from './Touchable';

export const HeartIcon = ({ filled }: { filled: boolean }) =>
  filled ? (
    <Icon name="heart" size={24} color={colors.text.inverse} />
  ) : (
    <Icon name="heart-outline" size={24} color={colors.border.medium} />
  );

interface FavouriteHeartProps {
  /** Any stored key makes it a favourite. Switching on stores the first key, off removes all. */
  keys: readonly string[];
  style?: StyleProp<ViewStyle>;
}

/** Reads the store itself, so that a change doesn't re-render the row or page around it. */
export function FavouriteHeart({ keys, style }: FavouriteHeartProps) {
  const { isFavorite, toggleFavorite } = useFavorites();
  const held = keys.filter((key) => isFavorite(key));
  // Joined into one string, the keys compare by value, so `toggle` stays the same function and the
  // other hearts aren't re-rendered. Keys contain no line breaks.
  const toggled = (held.length > 0 ? held : keys.slice(0, 1)).join('\n');
  const toggle = useCallback(
    () => toggled.split('\n').forEach((key) => toggleFavorite(key)),
    [toggled, toggleFavorite],
  );
  return <Heart isOn={held.length > 0} onPress={toggle} style={style} />;
}

interface HeartProps extends Pick<FavouriteHeartProps, 'style'> {
  isOn: boolean;
  onPress: () => void;
}

const Heart = memo(function Heart({ isOn, onPress, style }: HeartProps) {
  const { t } = useTranslation();
  return (
    <Touchable
      style={[look.button, style]}
      hitSlop={5}
      role="checkbox"
      aria-checked={isOn}
      aria-label={t('foodBooths.favourite')}
      onPress={onPress}
    >
      <HeartIcon filled={isOn} />
    </Touchable>
  );
});

const look = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
