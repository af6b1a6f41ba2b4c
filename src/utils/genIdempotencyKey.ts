const randomDigit = (from: number, count: number) =>
  (from + Math.floor(Math.random() * count)).toString(16);

/** A version-4 UUID. It isn't a secret, so `Math.random` is good enough. */
export const genIdempotencyKey = (): string =>
  'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    place === 'x' ? randomDigit(0, 16) : randomDigit(8, 4),
  );
