const databases = new Map<string, Promise<IDBDatabase>>();

export function requestResult<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The browser store failed'));
  });
}

/** Opens a database with one object store. The connection stays open and is shared. */
export function openDatabase(name: string, objectStore: string): Promise<IDBDatabase> {
  const open = databases.get(name);
  if (open) return open;

  const request = indexedDB.open(name, 1);
  request.onupgradeneeded = () => request.result.createObjectStore(objectStore);
  const opening = requestResult(request);
  databases.set(name, opening);
  opening.catch(() => databases.delete(name));
  return opening;
}
