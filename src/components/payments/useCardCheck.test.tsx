/*
 * Drives the hook through a small component that renders its dialog, with a mock in place of the
 * back end and fake timers for the dialog's closing. `start` begins a check without waiting for
 * its end, `press` and `pass` then move the dialog along, and the mock that `start` returns shows
 * the result.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { createRef, useImperativeHandle } from 'react';

import type { PurchaseCondition } from '../../services/commerce/purchaseConditions';
import { renderScreen } from '../../testing/renderScreen';
import { useCardCheck, type CardCheck } from './useCardCheck';

const rule = (conditionId: string, label: string | null = null): PurchaseCondition => ({
  conditionId,
  label,
  type: 'card_bin',
  checkpoints: ['precheck'],
});
/**
 * Has the shape of a request error that carries a response. The tests expect the same code to
 * count as a refusal with status 400 but not with 409.
 */
const refusal = (status: number, error: string) => ({ response: { status, data: { error } } });

const hook = createRef<ReturnType<typeof useCardCheck>>();
const clearAnswers = jest.fn();
const precheck = jest.fn();

/**
 * Hands the hook's functions to the tests through a ref, renewed after each render so that they
 * are never stale.
 */
function Purchase() {
  const cardCheck = useCardCheck(clearAnswers);
  useImperativeHandle(hook, () => cardCheck);
  return cardCheck.modal;
}

/** Starts a check whose rule has an answer. Returns a mock that receives the result. */
async function start(check?: Partial<CardCheck>) {
  const ended = jest.fn();
  const answered = { conditions: [rule('a')], answers: { a: '41111111' }, precheck };
  // `void` keeps the check's promise out of `act`, which would otherwise wait for a dialog that
  // the test has yet to answer.
  await act(async () => void hook.current?.check({ ...answered, ...check }).then(ended));
  return ended;
}
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeEach(async () => {
  // The fake timers must be in place before the screen renders, so that no timer of the dialog
  // runs on real time.
  jest.useFakeTimers();
  precheck.mockReset();
  clearAnswers.mockReset();
  await renderScreen(<Purchase />);
});
afterEach(() => void jest.useRealTimers());

test('asks for the missing digits, and continues with all of them once the dialog has closed', async () => {
  const ended = await start({ conditions: [rule('a'), rule('b', 'Harbour'), rule('c')] });
  // The field drops the hyphen and the space and keeps eight digits, so `2222-2222 9` becomes
  // `22222222`.
  await fireEvent.changeText(screen.getByLabelText(/^Harbour — /), '2222-2222 9');
  expect(screen.getByRole('button', { name: 'Confirm' })).toBeDisabled();
  await fireEvent.changeText(screen.getByLabelText(/^Credit Card/), '33333333');
  await press('Confirm');
  // The dialog counts as closed 400 ms after the confirmation. The back end must not be asked one
  // millisecond earlier.
  await pass(399);
  expect(precheck).not.toHaveBeenCalled();
  await pass(1);
  const answers = { a: '41111111', b: '22222222', c: '33333333' };
  expect([precheck.mock.calls, ended.mock.calls]).toEqual([[[answers]], [[answers]]]);
});

test('a replaced or cancelled request for digits resolves with null', async () => {
  // This request is confirmed, but no time passes before the second one starts. Its dialog has
  // therefore not closed, and the digits typed into it are lost.
  const first = await start({ answers: null });
  await fireEvent.changeText(screen.getByTestId('card-prefix-input'), '41111111');
  await press('Confirm');
  const second = await start({ answers: null });
  expect(screen.getByTestId('card-prefix-input').props.value).toBe('');
  await press('Cancel');
  await pass(1000);
  expect([first.mock.calls, second.mock.calls]).toEqual([[[null]], [[null]]]);
  expect(precheck).not.toHaveBeenCalled();
});

test('with onlyIfUnanswered, digits that passed earlier are not sent again', async () => {
  expect(await start({ onlyIfUnanswered: true })).toHaveBeenCalledWith({ a: '41111111' });
  expect(precheck).not.toHaveBeenCalled();
});

// Just the refusal of the card clears the digits. The other failures say nothing about the card,
// so the buyer keeps what was entered.
test.each([
  [refusal(400, 'CONDITION_FAILED'), "This card isn't eligible", 1],
  [refusal(409, 'CONDITION_FAILED'), 'Something went wrong', 0],
  [new Error('Network Error'), 'Something went wrong', 0],
])('after %j it shows %p, and clears the digits %p times', async (failure, title, times) => {
  precheck.mockRejectedValue(failure);
  expect(await start()).toHaveBeenCalledWith(null);
  expect(screen.getByText(title)).toBeTruthy();
  expect(clearAnswers).toHaveBeenCalledTimes(times);
});

test.each([
  ['a newer check', () => start()],
  ['a cancelled check', () => hook.current?.cancelPending()],
])('a refusal that arrives after %s shows no alert', async (_, overtake) => {
  // The first check's answer stays open until the test rejects it, after the check has been
  // overtaken. A newer check gets undefined from the mock, which counts as a pass.
  const answer = Promise.withResolvers<void>();
  precheck.mockReturnValueOnce(answer.promise);
  const ended = await start();
  await overtake();
  await act(async () => answer.reject(refusal(400, 'CONDITION_FAILED')));
  expect(ended).toHaveBeenCalledWith(null);
  expect(screen.queryByText("This card isn't eligible")).toBeNull();
  expect(clearAnswers).not.toHaveBeenCalled();
});
