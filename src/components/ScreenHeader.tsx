import type { ReactNode } from 'react';
import { Text, useWindowDimensions, View, type StyleProp, type TextStyle } from 'react-native';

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

/** The margins, and the slots on both sides of the title. */
const BESIDE_TITLE = 120;

const SMALLEST = 19;

/** A long title gets smaller, then a second line. A Chinese sign is square, a Latin letter is narrow. */
function fitTitle(title: string, room: number): TextStyle {
  const ems = [...title].reduce((sum, sign) => sum + (sign >= '\u2E80' ? 1 : 0.39), 0);
  const fontSize = Math.min(styles['screen-header-title'].fontSize, Math.floor(room / ems));
  return fontSize < SMALLEST ? { fontSize: SMALLEST, lineHeight: 22 } : { fontSize };
}

/** The header row of a plain screen. */
export function ScreenHeader({
  title,
  showBackButton = true,
  onBackPress,
  titleStyle,
  action,
}: ScreenHeaderProps) {
  const fitting = fitTitle(title, useWindowDimensions().width - BESIDE_TITLE);
  return (
    <View style={styles['screen-header-container']}>
      <View style={styles['screen-header-side-slot']}>
        {showBackButton && <BackButton absolute={false} onPress={onBackPress} />}
      </View>
      <View style={styles['screen-header-title-container']}>
        <Text
          style={[styles['screen-header-title'], fitting, titleStyle]}
          numberOfLines={fitting.lineHeight === undefined ? 1 : 2}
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
