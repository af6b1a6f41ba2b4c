import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { i18n, useTranslation } from './i18n';
import { RichText } from './RichText';

test('draws tagged spans in their style and leaves every other character alone', async () => {
  await render(
    <Text testID="line">
      <RichText
        text={'<b>Claim =</b> mine & <VIP>\n<red>No way back.</red>'}
        tags={{ b: { fontWeight: '700' }, red: { color: 'red' } }}
      />
    </Text>,
  );
  expect(screen.getByTestId('line')).toHaveTextContent('Claim = mine & <VIP>\nNo way back.');
  expect(screen.getByText('Claim =')).toHaveStyle({ fontWeight: '700' });
  expect(screen.getByText('No way back.')).toHaveStyle({ color: 'red' });
});

test('a screen follows a change of language', async () => {
  function Current() {
    return <Text>{useTranslation().i18n.language}</Text>;
  }
  await render(<Current />);
  await act(() => i18n.changeLanguage('zh-Hant'));
  expect(screen.getByText('zh-Hant')).toBeOnTheScreen();
  await act(() => i18n.changeLanguage('en'));
});
