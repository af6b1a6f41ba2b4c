import type { SelfieFolder } from './selfieFolder.types';

/**
 * The copies are in the browser's `CacheStorage`. A page without HTTPS has none, and so keeps no
 * copy.
 */
const FOLDER = 'selfie-cache';

/**
 * An entry of `CacheStorage` has no URL to show it by, so each gets a blob URL while the page
 * lives.
 */
const addresses = new Map<string, string>();

function addressOf(name: string, picture: Blob): string {
  const address = addresses.get(name) ?? URL.createObjectURL(picture);
  addresses.set(name, address);
  return address;
}

export const selfieFolder: SelfieFolder = {
  async find(name) {
    const picture = await (await caches.match(`/${name}`, { cacheName: FOLDER }))?.blob();
    return picture && picture.size > 0 ? addressOf(name, picture) : null;
  },

  async write(name, bytes) {
    const picture = new Blob([bytes], { type: 'image/jpeg' });
    await (await caches.open(FOLDER)).put(`/${name}`, new Response(picture));
    return addressOf(name, picture);
  },

  async list() {
    if (!('caches' in globalThis)) return [];
    const entries = await (await caches.open(FOLDER)).keys();
    return entries.map(({ url }) => new URL(url).pathname.slice(1));
  },

  async delete(name) {
    URL.revokeObjectURL(addresses.get(name) ?? '');
    addresses.delete(name);
    await (await caches.open(FOLDER)).delete(`/${name}`);
  },
};
