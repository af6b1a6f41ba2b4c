import { type ComponentType, memo, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../components/icons';
import { styles } from '../../components/styles/styles';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { CustomSwitch } from './CustomSwitch';

const ICON = 24;

interface ProfileMenuItemProps {
  icon?: IconName;
  /** An SVG component, used instead of `icon`. */
  IconComponent?: ComponentType<{ width: number; height: number; color: string }>;
  label: string;
  onPress?: () => void;
  showArrow?: boolean;
  /** A text at the right end. */
  value?: string;
  /** Shows a switch. The row itself can't be pressed then. */
  showSwitch?: boolean;
  switchValue?: boolean;
  onSwitchChange?: (value: boolean) => void;
  isDanger?: boolean;
  description?: string;
  /** Used instead of `description`. */
  descriptionNode?: ReactNode;
  disabled?: boolean;
  testID?: string;
}

export const ProfileMenuItem = memo(function ProfileMenuItem({
  icon,
  IconComponent,
  label,
  onPress,
  showArrow = false,
  value,
  showSwitch = false,
  switchValue = false,
  onSwitchChange,
  isDanger = false,
  description,
  descriptionNode,
  disabled = false,
  testID,
}: ProfileMenuItemProps) {
  const color = isDanger ? styles['profile-menu-label-danger'].color : colors.text.primary;
  const note =
    descriptionNode ??
    (description !== undefined && (
      <Text style={styles['profile-menu-description-text']}>{description}</Text>
    ));

  const content = (
    <>
      <View style={styles['profile-menu-item-left-new']}>
        <View style={styles['profile-menu-icon-new']}>
          {IconComponent ? (
            <IconComponent width={ICON} height={ICON} color={color} />
          ) : (
            icon !== undefined && <Icon name={icon} size={ICON} color={color} />
          )}
        </View>
        <Text style={[styles['profile-menu-label-new'], { color }]}>{label}</Text>
      </View>
      <View style={styles['profile-menu-item-right-new']}>
        {value !== undefined && <Text style={styles['profile-menu-value']}>{value}</Text>}
        {showSwitch && onSwitchChange && (
          <CustomSwitch
            label={label}
            value={switchValue}
            onValueChange={onSwitchChange}
            disabled={disabled}
          />
        )}
        {showArrow && <Icon name="chevron-forward" size={15} color={colors.text.secondary} />}
      </View>
    </>
  );

  return (
    <View style={styles['profile-menu-item-new']}>
      {onPress && !showSwitch ? (
        <Touchable
          style={styles['profile-menu-item-content']}
          onPress={onPress}
          disabled={disabled}
          testID={testID}
        >
          {content}
        </Touchable>
      ) : (
        <View style={styles['profile-menu-item-content']}>{content}</View>
      )}
      {note !== false && <View style={styles['profile-menu-description']}>{note}</View>}
      <View style={styles['profile-menu-divider']} />
    </View>
  );
});
