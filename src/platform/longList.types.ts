import type { ViewStyle } from 'react-native';

export interface LongListStyles {
  /** For the `contentContainerStyle`. */
  content?: ViewStyle;
  /** For every row. */
  row?: ViewStyle;
}
