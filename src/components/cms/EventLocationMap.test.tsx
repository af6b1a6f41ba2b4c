import { render, screen } from '@testing-library/react-native';

import { EventLocationMap } from './EventLocationMap';

test.each([
  [{ left: 4, top: 8 }, 1],
  [null, 0],
  [undefined, 0],
])('a map with the pin at %j draws %i', async (pinStyle, pins) => {
  await render(<EventLocationMap imageUrl="https://cms.example/map.png" pinStyle={pinStyle} />);
  expect(screen.queryAllByTestId('map-pin')).toHaveLength(pins);
});
