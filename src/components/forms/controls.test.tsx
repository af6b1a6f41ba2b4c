import { fireEvent, render, screen } from '@testing-library/react-native';

import { Button } from '../Button';
import { Input } from './Input';
import { Picker } from './Picker';

test.each([{ disabled: true }, { loading: true }])(
  'a button with %j can’t be pressed',
  async (state) => {
    const onPress = jest.fn();
    await render(<Button title="Pay" onPress={onPress} {...state} />);
    await fireEvent.press(screen.getByRole('button', { name: 'Pay' }));
    expect(onPress).not.toHaveBeenCalled();
  },
);

test('a password is masked until the visitor shows it', async () => {
  await render(<Input label="Password" isPassword value="secret" />);
  const isMasked = () => screen.getByDisplayValue('secret').props.secureTextEntry;

  expect(isMasked()).toBe(true);
  await fireEvent.press(screen.getByRole('switch', { name: 'Show password' }));
  expect(isMasked()).toBe(false);
});

test('a field shows its error instead of its help text, and reports its focus', async () => {
  const onBlur = jest.fn();
  const field = <Input label="E-mail" value="" helperText="For your tickets" onBlur={onBlur} />;
  await render(field);
  expect(screen.getByText('For your tickets')).toBeTruthy();

  await fireEvent(screen.getByLabelText('E-mail'), 'blur');
  expect(onBlur).toHaveBeenCalled();
  await screen.rerender(
    <Input label="E-mail" value="" helperText="For your tickets" error="Missing" />,
  );
  expect(screen.getByText('Missing')).toBeTruthy();
  expect(screen.queryByText('For your tickets')).toBeNull();
});

describe('a picker', () => {
  const options = [
    { label: 'Up to 24', value: 'young' },
    { label: '25 and up', value: 'old' },
  ];

  test('reports the chosen option and closes its list', async () => {
    const choose = jest.fn();
    await render(<Picker label="Age" options={options} value="young" onValueChange={choose} />);
    await fireEvent.press(screen.getByRole('combobox', { name: 'Age, Up to 24' }));
    expect(screen.getByRole('option', { selected: true })).toHaveTextContent('Up to 24');

    await fireEvent.press(screen.getByText('25 and up'));
    expect(choose).toHaveBeenCalledWith('old');
    expect(screen.queryByText('25 and up')).toBeNull();
  });

  test('doesn’t open while disabled', async () => {
    await render(<Picker options={options} onValueChange={jest.fn()} disabled />);
    await fireEvent.press(screen.getByText('Select an option'));
    expect(screen.queryByText('25 and up')).toBeNull();
  });
});
