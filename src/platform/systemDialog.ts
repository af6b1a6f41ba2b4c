import { Alert } from 'react-native';

import type { SystemDialog } from './systemDialog.types';

export const systemDialog: SystemDialog = {
  tell: (title, message) => Alert.alert(title, message),
  ask: ({ title, message, confirmText, cancelText }) =>
    new Promise((resolve) =>
      Alert.alert(
        title,
        message,
        [
          { text: cancelText, style: 'cancel', onPress: () => resolve(false) },
          { text: confirmText, style: 'destructive', onPress: () => resolve(true) },
        ],
        { cancelable: true, onDismiss: () => resolve(false) },
      ),
    ),
};
