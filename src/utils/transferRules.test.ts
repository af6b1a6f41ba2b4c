import {
  canWalletTransferTicket,
  formatHandlingFeePercent,
  parseTransferError,
} from './transferRules';

test.each([
  ['one that may be', { status: 'active', can_wallet_transfer: true, is_b2b: false }, true],
  ['one that may not be', { status: 'active', can_wallet_transfer: false, is_b2b: true }, false],
  ['an older flex ticket', { status: 'active', is_b2b: true }, true],
  ['a used one', { status: 'used', can_wallet_transfer: true, is_b2b: true }, false],
])('a ticket is transferred: %s', (_, ticket, expected) => {
  expect(canWalletTransferTicket(ticket)).toBe(expected);
});

test.each([
  [{ feeBps: 500, nextTransferIndex: 1 }, null],
  [{ feeBps: '500' }, '5%'],
  [{ feeBps: 500, nextTransferIndex: 4, feeStartsAtTransfer: 0 }, '15%'],
  [{ feeBps: 625, nextTransferIndex: '4', feeStartsAtTransfer: '3' }, '12.5%'],
  [{ feeBps: 333.3 }, '3.33%'],
  [{ feeBps: 100.5 }, '1.01%'],
  [{ feeBps: 0.4 }, '0%'],
  [{ feeBps: 500, willChargeFee: false }, null],
  [{ feeBps: '' }, null],
])('the rate of %j is %p', (quote, expected) => {
  expect(formatHandlingFeePercent(quote)).toBe(expected);
});

test.each([
  [
    { message: 'Own', response: { data: { error: 'Busy', code: 'BUSY', retryable: true } } },
    { message: 'Busy', code: 'BUSY', retryable: true },
  ],
  [
    { message: 'Own', code: 'OWN', response: { data: { error: '', code: '', retryable: 'true' } } },
    { message: 'Own', code: 'OWN', retryable: false },
  ],
  [null, { message: 'Failed to transfer ticket. Please try again.', retryable: false }],
])('the failure %j reads %j', (error, expected) => {
  expect(parseTransferError(error)).toEqual(expected);
});
