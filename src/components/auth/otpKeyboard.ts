import { Keyboard } from 'react-native';

/** Under this name a bar over the keyboard would be registered; Android's needs none. */
export const OTP_KEYBOARD_ACCESSORY_ID = 'otp-keyboard-accessory';
export const OtpKeyboardAccessory = () => null;

/** Takes the focus from the field that has it, and the keyboard goes with it. */
export const dismissOtpKeyboard = () => Keyboard.dismiss();
