/*
 * Feeds scan events to a rendered scanner on fake time and checks which texts reach its handler.
 * Each test opens a scanner, fires texts at the camera and moves the clock, then compares the list
 * of handled texts, so a text missing from that list was ignored. The waits are exact: several end
 * at the very millisecond when an error timer is due.
 */
import { useFocusEffect } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react-native';

import { renderScreen } from '../../testing/renderScreen';
import { ScannerFrame } from './ScannerFrame';
import { useScanner } from './useScanner';

// The mock does nothing, so the scanner's focus callback never runs by itself. The last test takes
// it from the recorded call.
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual<object>('@react-navigation/native'),
  useFocusEffect: jest.fn(),
}));

// The fake clock moves `Date.now()` too, which the scanner uses to tell how long ago a code was
// seen.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Opens a scanner that accepts only "good", and doesn't repeat the slow "once" by itself. Returns
 * the texts that were handled.
 */
async function open(rearm: 'afterError' | 'atOnce') {
  const handled: string[] = [];
  const handle = async (text: string) => {
    handled.push(text);
    await new Promise((resolve) => setTimeout(resolve, text === 'once' ? 4000 : 100));
    return text === 'good' ? undefined : `No ${text}`;
  };
  function Scanner() {
    const scanner = useScanner(handle, {
      errorMs: 3000,
      rearm,
      blankError: 'Blank',
      repeats: (text) => text !== 'once',
    });
    return <ScannerFrame title="Scan" hint="Aim" scanner={scanner} />;
  }
  await renderScreen(<Scanner />);
  return handled;
}

async function scan(texts: string[], thenWait: number) {
  for (const text of texts) await fireEvent(screen.getByTestId('qr-camera'), 'scan', text);
  await act(() => jest.advanceTimersByTimeAsync(thenWait));
}

test('one text is taken at a time, none while an error shows, and none after success', async () => {
  const handled = await open('afterError');
  await scan(['  '], 0);
  expect(screen.getByText('Blank')).toBeOnTheScreen();
  await scan([' bad ', 'other'], 100);
  await scan(['good'], 2999);
  expect(screen.getByText('No bad')).toBeOnTheScreen();
  await scan([], 1);
  await scan(['good'], 5000);
  await scan(['good', 'bad'], 0);
  expect(handled).toEqual(['bad', 'good']);
});

test('with "atOnce", an error blocks only the code that caused it', async () => {
  const handled = await open('atOnce');
  await scan(['bad'], 100);
  await scan(['bad'], 2000);
  // This error shows from 2200 to 5200 ms; the first would have ended at 3100 ms.
  await scan(['worse'], 100);
  // The first error's timer would fire now, and must not clear the second error.
  await scan([], 2000);
  await scan(['worse'], 1000);
  await scan(['worse'], 0);
  expect(handled).toEqual(['bad', 'worse', 'worse']);
});

test('a code that must not be repeated is handled again only after it was taken away', async () => {
  const handled = await open('afterError');
  const hold = async (text: string, seconds: number) => {
    for (let tenth = 0; tenth < seconds * 10; tenth += 1) await scan([text], 100);
  };
  // The phone is lowered and raised again before the answer.
  await scan(['once'], 2000);
  // The answer comes at 4000 ms and its error goes at 7000 ms, but a scan every 100 ms keeps the
  // code in view.
  await hold('once', 8);
  expect(handled).toEqual(['once']);
  await scan([], 2000);
  await hold('once', 8);
  expect(handled).toEqual(['once', 'once']);
  // A repeatable code is blocked only for 100 ms of handling and 3000 ms of error, so four seconds
  // fit two attempts.
  await hold('bad', 4);
  expect(handled).toEqual(['once', 'once', 'bad', 'bad']);
});

test('it stays paused after success, even if its screen got the focus during the handling', async () => {
  const focusEffect = jest.mocked(useFocusEffect);
  const handled = await open('afterError');
  await scan(['good'], 50);
  // Halfway through the handling: the reset must keep the busy flag.
  await act(() => focusEffect.mock.lastCall?.[0]());
  await scan([], 50);
  await scan(['good'], 0);
  expect(handled).toEqual(['good']);
});
