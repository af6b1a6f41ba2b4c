/*
 * Checks that each value fills exactly one encoded segment of a path, or is refused.
 */
import { path } from './path';

describe('path', () => {
  test.each([
    ['a plain id', path`/api/tickets/${'a1-b2'}/qr-payload`, '/api/tickets/a1-b2/qr-payload'],
    ['a number', path`/api/events/${24}`, '/api/events/24'],
    ['an id that would climb', path`/api/tickets/${'../me'}`, '/api/tickets/..%2Fme'],
    ['an id that would add a query', path`/x/${'a?b=1#c'}/y`, '/x/a%3Fb%3D1%23c/y'],
    ['several values', path`/a/${'中'}/b/${'x y'}`, '/a/%E4%B8%AD/b/x%20y'],
  ])('%s stays one segment', (_, built, expected) => {
    expect(built).toBe(expected);
  });

  // `encodeURIComponent` leaves dots as they are, so "." and ".." have to be refused rather than
  // encoded.
  test.each(['', '.', '..'])('refuses %j', (id) => {
    expect(() => path`/api/tickets/${id}`).toThrow();
  });
});
