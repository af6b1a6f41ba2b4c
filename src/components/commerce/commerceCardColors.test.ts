import { resolveCommerceCardColors } from './commerceCardColors';

test('the text of a card is dark on a light background', () => {
  expect(resolveCommerceCardColors('#FFFFFF')).toMatchObject({ light: true, text: '#111111' });
  expect(resolveCommerceCardColors()).toMatchObject({ background: '#1D1D1D', text: '#ECEAEA' });
});
