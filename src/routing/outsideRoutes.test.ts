import { NOTICE_ROUTES, paramsFromOutside } from './outsideRoutes';
import { ROUTE_NAVIGATORS } from './routeNavigators';

/** Parameters that have `value` in every field. */
const filledWith = (value: unknown) => new Proxy({}, { get: () => value });

/** What a forged message could deceive a visitor with, or pay with. */
const DECEPTIVE =
  /amount|price|balance|currency|code|secret|url$|imageUri|merchantName|charityName|display|user$/i;

test.each(Object.keys(ROUTE_NAVIGATORS))('%s takes no records or amounts from outside', (name) => {
  for (const value of [{ id: 'forged' }, ['forged'], () => 'forged', null]) {
    expect(paramsFromOutside(name, filledWith(value), NOTICE_ROUTES) ?? {}).toEqual({});
  }
  const fields = Object.keys(paramsFromOutside(name, filledWith('forged'), NOTICE_ROUTES) ?? {});
  expect(fields.filter((field) => DECEPTIVE.test(field))).toEqual([]);
});
