/*
 * Tests the gallery together with its viewer: opening, moving between photos and closing, then the
 * picture sizes that each requests. The photos are found by their accessibility labels, so the
 * tests also cover how those are made up.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image, type ImageRef } from 'expo-image';

import { PhotoGallery } from './PhotoGallery';

/**
 * The second description is blank and the third is missing, so both fall back to a number. The
 * first and third share a URL, which must not mix them up.
 */
const PHOTOS = [
  { url: 'https://cms.example/soup.png', description: 'A bowl of soup' },
  { url: 'https://cms.example/boat.png', description: '  ' },
  { url: 'https://cms.example/soup.png' },
];

/**
 * Lists the arrows on show, in a fixed order, so one comparison covers both their presence and
 * their absence.
 */
const arrows = () =>
  ['Previous photo', 'Next photo'].filter((label) => screen.queryByLabelText(label));

/** `loadAsync` tells the size of a photo. */
beforeEach(() => {
  jest.spyOn(Image, 'loadAsync').mockResolvedValue({ width: 400, height: 600 } as ImageRef);
});

test('a tap opens the photo, and the arrows lead from one to the next', async () => {
  await render(<PhotoGallery photos={PHOTOS} label="Photos" />);
  expect(screen.queryByLabelText('Close photo')).toBeNull();

  await fireEvent.press(screen.getByRole('button', { name: 'Photos 2' }));
  expect(arrows()).toEqual(['Previous photo', 'Next photo']);
  // Matches any text at all: a blank description must not produce a caption.
  expect(screen.queryByText(/./)).toBeNull();

  await fireEvent.press(screen.getByLabelText('Previous photo'));
  expect(screen.getByText('A bowl of soup')).toBeTruthy();
  expect(arrows()).toEqual(['Next photo']);

  await fireEvent.press(screen.getByLabelText('Close photo'));
  expect(screen.queryByLabelText('Close photo')).toBeNull();

  await fireEvent.press(screen.getByRole('button', { name: 'Photos 3' }));
  expect(arrows()).toEqual(['Previous photo']);
});

test('the grid loads small pictures, the viewer larger ones', async () => {
  const photos = [
    { url: 'https://cms.example/pie.png' },
    { url: 'https://cms.example/a.png?rect=1' },
  ];
  await render(<PhotoGallery photos={photos} label="Photos" />);
  const sources = () =>
    screen
      .root!.queryAll(({ type }) => type.includes('ExpoImage'))
      .map(({ props }) => props.source[0]?.uri);
  // The second URL already has a query, so the size is appended with `&` and `rect` is kept.
  expect(sources()).toEqual([
    'https://cms.example/pie.png?w=800&fit=max',
    'https://cms.example/a.png?rect=1&w=800&fit=max',
  ]);
  await fireEvent.press(screen.getByRole('button', { name: 'Photos 1' }));
  // The grid stays mounted behind the viewer, so its small pictures are still among the sources.
  expect(sources()).toContain('https://cms.example/pie.png?w=2500&fit=max&h=2500');
});
