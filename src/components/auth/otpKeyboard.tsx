import type { ReactNode } from 'react';
import { Keyboard, StyleSheet, TouchableWithoutFeedback, View } from 'react-native';

/** Under this name a bar over the keyboard would be registered; Android's needs none. */
export const OTP_KEYBOARD_ACCESSORY_ID = 'otp-keyboard-accessory';
export const OtpKeyboardAccessory = () => null;

/** Takes the focus from the field that has it, and the keyboard goes with it. */
export const dismissOtpKeyboard = () => Keyboard.dismiss();

/** A tap beside the controls puts the keyboard away. */
export const DismissKeyboard = ({ children }: { children: ReactNode }) => (
  <TouchableWithoutFeedback onPress={dismissOtpKeyboard} accessible={false} focusable={false}>
    <View style={look.area}>{children}</View>
  </TouchableWithoutFeedback>
);

const look = StyleSheet.create({ area: { flex: 1 } });
