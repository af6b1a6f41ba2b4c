import { i18n, languageOfDevice } from './i18n';

test.each([
  [['zh-Hant-HK'], 'zh-Hant'],
  [['zh-TW'], 'zh-Hant'],
  [['zh-HK', 'en'], 'zh-Hant'],
  [['zh-Hans-TW'], 'zh-Hans'],
  [['zh-MO'], 'zh-Hans'],
  [['yue-Hant-HK'], 'en'],
  [['fr-FR', 'zh-TW'], 'en'],
  [[], 'en'],
])('a phone set to %j starts in %s', (tags, code) => {
  expect(languageOfDevice(tags)).toBe(code);
});

describe('the engine', () => {
  afterEach(() => i18n.changeLanguage('en'));

  test('puts values in as they are, and chooses the row by the count', () => {
    expect(i18n.t('wallet.transferAcceptFrom', { name: '<Ann> & "Bo"' })).toBe('From <Ann> & "Bo"');
    expect(i18n.t('seating.freeChangesLeft', { count: 1 })).toBe('1 free change left.');
    expect(i18n.t('seating.freeChangesLeft', { count: 0 })).toBe('0 free changes left.');
  });

  test('shows an empty row as nothing', () => {
    expect(i18n.t('wallet.confirmTicketAckBody')).toBe('');
  });

  test('gives a text that Chinese lacks in English, with the English plural', async () => {
    await i18n.changeLanguage('zh-Hans');
    expect(i18n.t('shop.maxItemsPerCustomer', { count: 1 })).toContain('1 item may');
    expect(i18n.t('shop.maxItemsPerCustomer', { count: 3 })).toContain('3 items may');
    expect(i18n.t('payment.title', 'Payment')).toBe('Payment');
  });
});
