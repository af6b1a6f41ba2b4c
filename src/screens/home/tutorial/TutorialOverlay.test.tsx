import { act, fireEvent, screen } from '@testing-library/react-native';
import { useEffect } from 'react';

import { cacheStorage } from '../../../platform/storage';
import * as navigation from '../../../routing/navigationRef';
import * as transfers from '../../../services/claim/pendingTransferPresentation';
import { TUTORIAL_COMPLETED_KEY } from '../../../services/home/tutorial';
import { useTutorial } from '../../../stores/TutorialStore';
import { renderScreen } from '../../../testing/renderScreen';
import * as measure from './measure';
import { TutorialOverlay } from './TutorialOverlay';

/** Starts the tutorial and reports every scroll as finished at once. */
function Home() {
  const { startTutorial, markHomeScrollReady, isHomeScrollReady } = useTutorial();
  useEffect(startTutorial, [startTutorial]);
  useEffect(() => {
    if (!isHomeScrollReady) markHomeScrollReady();
  }, [isHomeScrollReady, markHomeScrollReady]);
  return <TutorialOverlay />;
}

const TARGET = { x: 16, y: 100, width: 300, height: 120 };
const measured = jest.spyOn(measure, 'measureRelativeToOverlay');
const route = jest.spyOn(navigation, 'getCurrentRouteName');
const transfersSettled = jest.spyOn(transfers, 'isPendingTransferPresentationSettled');

const start = () => renderScreen(<Home />);
const wait = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => {
  jest.useFakeTimers();
  measured.mockResolvedValue(TARGET);
  route.mockReturnValue('HomeScreen');
  transfersSettled.mockReturnValue(true);
});
afterEach(() => jest.useRealTimers());

test('skips a step without a target, and ends after the second one', async () => {
  measured.mockResolvedValue(null);
  await start();
  await wait(500);
  expect(screen.getByText('(1/7) Next')).toBeTruthy();

  await wait(400);
  measured.mockResolvedValue(TARGET);
  await wait(100);
  await wait(2000);
  expect(screen.getByText('(2/7) Next')).toBeTruthy();

  measured.mockResolvedValue(null);
  await fireEvent.press(screen.getByTestId('tutorial-next-button'));
  await wait(900);
  expect(screen.queryByTestId('tutorial')).toBeNull();
  expect(await cacheStorage.getItemAsync(TUTORIAL_COMPLETED_KEY)).toBe('true');
});

test('is hidden on another screen, and continues at the same step', async () => {
  await start();
  await wait(100);
  await fireEvent.press(screen.getByTestId('tutorial-next-button'));

  route.mockReturnValue('TicketClaim');
  await wait(250);
  measured.mockResolvedValue(null);
  await wait(5000);
  expect(screen.queryByTestId('tutorial')).toBeNull();

  route.mockReturnValue('HomeScreen');
  measured.mockResolvedValue(TARGET);
  await wait(250);
  await wait(100);
  expect(screen.getByText('(2/7) Next')).toBeTruthy();
});

test('waits until transfer offers have been checked', async () => {
  transfersSettled.mockReturnValue(false);
  await start();
  await wait(1000);
  expect(screen.queryByTestId('tutorial')).toBeNull();
});
