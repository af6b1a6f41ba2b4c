import { COLLECTIONS } from '../festival/merch.ts';
import { success } from '../http.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';

/** The Dock Shop. Its ids have the form of the commerce platform behind the real one. */
export const shop: Family = (app, state) => {
  app.use('/api/shop/*', signedIn(state));

  app.get('/api/shop/collections', (c) =>
    success(c, {
      collections: Object.values(COLLECTIONS).map(({ handle, title }, index) => ({
        id: `gid://shopify/Collection/${7001 + index}`,
        handle,
        title,
      })),
    }),
  );
};
