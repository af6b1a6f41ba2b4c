import { ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../config/fonts';
import { colors, spacing } from '../config/theme';
import { STATUS } from '../platform/liveRegions';
import { Button } from './Button';
import { Icon, type IconName } from './icons';
import { faintWhite } from './styles/shared';

interface EmptyStateProps {
  iconName: IconName;
  title: string;
  description?: string;
  descriptionLine2?: string;
  iconSize?: number;
  actionLabel?: string;
  onAction?: () => void;
  contentPosition?: 'center' | 'top';
  /** False makes the area only as tall as the card. */
  fillContainer?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The card of a list that has nothing to show, or that failed to load. */
export function EmptyState({
  iconName,
  title,
  description = '',
  descriptionLine2 = '',
  iconSize = 64,
  actionLabel = '',
  onAction,
  contentPosition = 'center',
  fillContainer = true,
  style,
}: EmptyStateProps) {
  const card = (
    <View style={look.card} {...STATUS}>
      <View style={look.circle}>
        <Icon name={iconName} size={iconSize} color={colors.text.inverse} />
      </View>
      <Text style={look.title} role="heading">
        {title}
      </Text>
      {description !== '' && <Text style={look.description}>{description}</Text>}
      {descriptionLine2 !== '' && (
        <Text style={[look.description, look.secondLine]}>{descriptionLine2}</Text>
      )}
      {actionLabel !== '' && onAction && (
        <Button title={actionLabel} onPress={onAction} style={look.action} />
      )}
    </View>
  );
  const area = [look.area, contentPosition === 'top' && look.atTheTop, style];
  if (!fillContainer) return <View style={area}>{card}</View>;
  // Scrolls, because on a small phone or with large system text the card can be taller than its
  // area.
  return <ScrollView contentContainerStyle={[look.filling, area]}>{card}</ScrollView>;
}

const look = StyleSheet.create({
  area: { alignItems: 'center', padding: spacing.xl },
  filling: { flexGrow: 1, justifyContent: 'center' },
  atTheTop: { justifyContent: 'flex-start', paddingTop: spacing.lg },
  card: {
    width: '100%',
    maxWidth: 400,
    padding: 40,
    alignItems: 'center',
    borderRadius: 20,
    borderWidth: 1,
    borderColor: faintWhite,
    backgroundColor: 'rgba(31, 31, 31, 0.6)',
  },
  circle: {
    width: 100,
    height: 100,
    marginBottom: spacing.lg,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 50,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  title: {
    marginBottom: 12,
    ...font('semibold', 20),
    color: colors.text.inverse,
    textAlign: 'center',
  },
  description: {
    ...font('regular', 15, 22),
    color: colors.text.subtle,
    textAlign: 'center',
  },
  secondLine: { marginTop: 12, ...font('semibold', 15, 22) },
  action: {
    width: '100%',
    marginTop: spacing.lg,
    paddingVertical: 14,
    paddingHorizontal: spacing.lg,
    borderColor: colors.border.inactive,
    backgroundColor: colors.background.primary,
  },
});
