/*
 * Reads what the app keeps in the browser, so that tests can compare it before and after a step.
 */
import type { Page } from '@playwright/test';

/** The entries of both stores on the phone, by key. */
export const storedEntries = (page: Page) =>
  page.evaluate(async () => {
    const result = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    // The database must already exist: a new one would have no 'entries' store, and the next line
    // would throw.
    const database = await result(indexedDB.open('secure-store'));
    const store = database.transaction('entries').objectStore('entries');
    // Both lists come in key order, so equal places belong together. Both requests start before
    // any waiting, as an idle transaction closes itself.
    const [keys, values] = await Promise.all([result(store.getAllKeys()), result(store.getAll())]);
    const secure = Object.fromEntries(keys.map((key, place) => [key, values[place]]));
    return { secure, plain: { ...localStorage } } as Record<
      'secure' | 'plain',
      Record<string, string>
    >;
  });

export async function storedKeys(page: Page) {
  const { secure, plain } = await storedEntries(page);
  return { secure: Object.keys(secure), plain: Object.keys(plain) };
}

export const selfieFiles = (page: Page) =>
  page.evaluate(async () => {
    // A missing cache is created empty, which gives an empty list.
    const files = await (await caches.open('selfie-cache')).keys();
    return files.map(({ url }) => url.split('/').at(-1));
  });
