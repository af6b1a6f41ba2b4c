import { act, fireEvent, render, screen, within } from '@testing-library/react-native';

import { AppAlertProvider, showAppAlert } from './AppAlert';
import type { AppAlertButton } from './appAlertButtons';

const ran = jest.fn();
const button = (text: string, style?: AppAlertButton['style']): AppAlertButton => ({
  text,
  style,
  onPress: () => ran(text),
});
const [plain, other, third] = [button('Retry'), button('Other'), button('Third', 'destructive')];
const [cancel, leave, unnamed] = [
  button('Cancel', 'cancel'),
  button('Leave', 'cancel'),
  button('', 'cancel'),
];

const raise = (title: string, buttons?: AppAlertButton[]) =>
  act(() => showAppAlert(title, 'Why', buttons));
const shownButtons = () =>
  screen.queryAllByRole('button').map((shown) => within(shown).getByText(/./).props.children);
const goBack = () => fireEvent(screen.getByLabelText('Failed'), 'requestClose');

beforeEach(async () => {
  ran.mockClear();
  await render(<AppAlertProvider>{null}</AppAlertProvider>);
});

test.each([
  // buttons, shown, run by the system's back button
  [undefined, ['OK'], []],
  [[leave], ['Leave'], ['Leave']],
  [[cancel, plain], ['Retry', 'Cancel'], ['Cancel']],
  [[plain, cancel], ['Retry', 'Cancel'], ['Cancel']],
  [[plain, other], ['Other', 'Retry'], ['Retry']],
  [[cancel, leave], ['Leave', 'Cancel'], ['Cancel']],
  [[plain, cancel, third], ['Retry', 'Cancel'], ['Cancel']],
  [[unnamed, plain], ['Retry'], ['Retry']],
])('of the buttons %j it shows %j, and the back key runs %j', async (buttons, shown, run) => {
  await raise('Failed', buttons);
  expect(shownButtons()).toEqual(shown);

  await goBack();
  expect(ran.mock.calls.flat()).toEqual(run);
  expect(screen.queryByText('Failed')).toBeNull();
});

test('an action runs once on a double tap, and can open the next alert', async () => {
  const pay = jest.fn(() => showAppAlert('Paid', 'Why'));
  await raise('Pay?', [cancel, { text: 'Pay', onPress: pay }]);

  const { onClick: tap } = screen.getByRole('button', { name: 'Pay' }).props;
  await act(() => {
    tap();
    tap();
  });
  expect(pay).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Paid')).toBeTruthy();
});
