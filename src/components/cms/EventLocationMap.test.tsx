/*
 * Checks when the floor map has a pin and which picture addresses the map and its enlarged view
 * request.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { EventLocationMap } from './EventLocationMap';

test.each([
  [{ left: 4, top: 8 }, 1],
  [null, 0],
  [undefined, 0],
])('a map with the pin at %j draws %i', async (pinStyle, pins) => {
  await render(<EventLocationMap imageUrl="https://cms.example/map.png" pinStyle={pinStyle} />);
  expect(screen.queryAllByTestId('map-pin')).toHaveLength(pins);
});

// Pressing the map opens the viewer, which makes two pictures. Both must have the same address,
// since only then can the enlarged one reuse what was already loaded.
test('the map that was loaded can be enlarged offline, in a size that Android can draw', async () => {
  await render(<EventLocationMap imageUrl="https://cms.example/map.png" />);
  await fireEvent.press(screen.getByRole('button', { name: 'Tap Image to Zoom in' }));
  const urls = screen
    .root!.queryAll(({ type }) => type.includes('ExpoImage'))
    .map(({ props }) => props.source[0]?.uri);
  expect(urls).toEqual(Array(2).fill('https://cms.example/map.png?w=2500&fit=max&h=2500'));
});
