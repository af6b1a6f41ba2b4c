import type { ReactNode } from 'react';
import { Text, View, type StyleProp, type TextStyle } from 'react-native';

import { BackButton } from './BackButton';
import { styles } from './styles/styles';

interface ScreenHeaderProps {
  title: string;
  showBackButton?: boolean;
  /** Without it, the button goes back one screen. */
  onBackPress?: () => void;
  titleStyle?: StyleProp<TextStyle>;
  /** A button at the right end. */
  action?: ReactNode;
}

/** The header row of a plain screen. */
export function ScreenHeader({
  title,
  showBackButton = true,
  onBackPress,
  titleStyle,
  action,
}: ScreenHeaderProps) {
  return (
    <View style={styles['screen-header-container']}>
      <View style={styles['screen-header-side-slot']}>
        {showBackButton && <BackButton absolute={false} onPress={onBackPress} />}
      </View>
      <View style={styles['screen-header-title-container']}>
        <Text
          style={[styles['screen-header-title'], titleStyle]}
          numberOfLines={1}
          allowFontScaling={false}
          role="heading"
        >
          {title}
        </Text>
      </View>
      <View style={styles['screen-header-side-slot']}>{action}</View>
    </View>
  );
}
