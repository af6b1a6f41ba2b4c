import type { WatchBackKey } from './backKey.types';

/** The newest listener is called first, as on a phone. */
const listeners: (() => boolean)[] = [];

function onKey(event: KeyboardEvent) {
  // An open dialog closes on Escape by itself.
  if (event.key !== 'Escape' || document.querySelector('[aria-modal="true"]')) return;
  [...listeners].reverse().some((take) => take());
}

/** In a browser Escape is the back key. */
export const watchBackKey: WatchBackKey = (take) => {
  listeners.push(take);
  document.addEventListener('keydown', onKey);
  return () => {
    listeners.splice(listeners.indexOf(take), 1);
    if (listeners.length === 0) document.removeEventListener('keydown', onKey);
  };
};
