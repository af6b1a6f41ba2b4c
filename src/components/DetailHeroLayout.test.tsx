import { screen } from '@testing-library/react-native';
import { StyleSheet, Text, View } from 'react-native';

import { renderScreen } from '../testing/renderScreen';
import { DetailHeroLayout } from './DetailHeroLayout';

test.each([
  ['a footer', <View key="bar" />, false],
  ['null', null, true],
  ['false', false, true],
])(
  'the content has its own bottom padding only without a footer: %s',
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
