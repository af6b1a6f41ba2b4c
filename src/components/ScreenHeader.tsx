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

/** The width that the margins and the slots on both sides of the title take. */
const SPACE_BESIDE_TITLE = 120;

const MIN_FONT_SIZE = 19;

/**
 * Shrinks a long title, and then breaks it into two lines. Its width is estimated: a Chinese
 * character is as wide as it is high, a Latin letter about 0.39 of that.
 */
function fitTitle(title: string, room: number): TextStyle {
  const ems = [...title].reduce((sum, character) => sum + (character >= '\u2E80' ? 1 : 0.39), 0);
  const fontSize = Math.min(styles['screen-header-title'].fontSize, Math.floor(room / ems));
  return fontSize < MIN_FONT_SIZE ? { fontSize: MIN_FONT_SIZE, lineHeight: 22 } : { fontSize };
}

/** The header of a screen: back button, title, and room for one action. */
export function ScreenHeader({
  title,
  showBackButton = true,
  onBackPress,
  titleStyle,
  action,
}: ScreenHeaderProps) {
  const fitting = fitTitle(title, useWindowDimensions().width - SPACE_BESIDE_TITLE);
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
