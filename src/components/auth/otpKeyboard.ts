import { Keyboard } from 'react-native';

/** The id for an accessory bar above the keyboard. Android needs none, so it is empty. */
export const OTP_KEYBOARD_ACCESSORY_ID = 'otp-keyboard-accessory';
export const OtpKeyboardAccessory = () => null;

/** Hides the keyboard by removing the focus from its field. */
export const dismissOtpKeyboard = () => Keyboard.dismiss();
