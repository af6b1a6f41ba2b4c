import type { ReactNode } from 'react';
import { TouchableWithoutFeedback, View } from 'react-native';

import { styles } from '../styles/styles';
import { dismissOtpKeyboard } from './otpKeyboard';

/**
 * Hides the keyboard on a tap outside the controls. It is neither accessible nor focusable, or
 * TalkBack would read the whole screen as one button.
 */
export const DismissKeyboard = ({ children }: { children: ReactNode }) => (
  <TouchableWithoutFeedback onPress={dismissOtpKeyboard} accessible={false} focusable={false}>
    <View style={styles['flex-1']}>{children}</View>
  </TouchableWithoutFeedback>
);
