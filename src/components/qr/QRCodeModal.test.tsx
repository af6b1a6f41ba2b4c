import { screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { renderScreen } from '../../testing/renderScreen';
import { QRCodeModal } from './QRCodeModal';

test('the close button is not covered by a display cut-out', async () => {
  await renderScreen(
    <SafeAreaInsetsContext value={{ top: 70, left: 30, right: 0, bottom: 0 }}>
      <QRCodeModal visible onClose={jest.fn()} qrData="code" ticketId="1" />
    </SafeAreaInsetsContext>,
  );
  const { top, left } = StyleSheet.flatten(screen.getByLabelText('Close').props.style);
  expect(top).toBeGreaterThanOrEqual(70);
  expect(left).toBeGreaterThanOrEqual(30);
});
