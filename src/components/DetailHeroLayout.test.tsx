import { screen } from '@testing-library/react-native';
import { StyleSheet, Text, View } from 'react-native';

import { renderScreen } from '../testing/renderScreen';
import { DetailHeroLayout } from './DetailHeroLayout';

test.each([
  ['a footer', <View key="bar" />, false],
  ['null', null, true],
  ['false', false, true],
])(
  'only without a footer does the content keep off the edge itself: %s',
  async (_case, footer, keepsOff) => {
    await renderScreen(
      <DetailHeroLayout footer={footer} contentInnerStyle={{ paddingBottom: 0 }}>
        <Text>Last line</Text>
      </DetailHeroLayout>,
    );
    const { paddingBottom } = StyleSheet.flatten(screen.getByText('Last line').parent?.props.style);
    expect(paddingBottom > 0).toBe(keepsOff);
  },
);
