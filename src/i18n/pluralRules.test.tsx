/*
 * Loads the translations where `Intl.PluralRules` doesn't exist and checks that a count of 1 and
 * of 2 still pick different English rows.
 */
import type { i18n as Engine } from './i18n';

test('counts choose their rows on a phone without plural rules too', async () => {
  const { PluralRules } = Intl;
  // The rules go before `requireActual`, so the module's start-up code already runs without them.
  Reflect.deleteProperty(Intl, 'PluralRules');
  const { i18n } = jest.requireActual<{ i18n: typeof Engine }>('./i18n');
  const left = (count: number) => i18n.t('seating.freeChangesLeft', { count });
  const english = [left(1), left(2)];
  await i18n.changeLanguage('zh-Hant');
  const chinese = left(1);
  Object.assign(Intl, { PluralRules });

  expect(english).toEqual(['1 free change left.', '2 free changes left.']);
  expect(chinese).not.toContain('free');
});
