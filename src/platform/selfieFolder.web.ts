import type { SelfieFolder } from './selfieFolder.types';

/** The browser's cache storage. A page that came without HTTPS has none, and so keeps no copy. */
const FOLDER = 'selfie-cache';

/** A picture can't be drawn from there, so each gets an address for the life of the page. */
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
