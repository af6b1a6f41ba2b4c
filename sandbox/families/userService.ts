/*
 * Keeps the visitor's own account and the records attached to it. Names, language and consents are
 * written straight onto the visitor object in `state.visitors`, while preferences and registration
 * answers live in two maps here, keyed by the visitor's `id`. The guards are registered before the
 * routes: first the sign-in, then a check that the contact id in the URL is the visitor's own.
 * After that the handlers work from `c.var.visitor` and don't need the id in the path.
 */
import { readBody, refuse, success } from '../http.ts';
import { signedIn } from '../sessions.ts';
import type { Family } from '../state.ts';
import type { Visitor } from '../visitors.ts';

type Fields = Record<string, unknown>;

function readFields(body: Fields, name: string): Fields {
  const value = body[name];
  // `typeof null` is also "object", hence the second test. Arrays pass as well.
  if (typeof value === 'object' && value !== null) return value as Fields;
  throw refuse(400, 'INVALID_FIELD', `"${name}" is missing`);
}

/** The interests of the visitors who signed up before the sandbox started. */
const SAMPLE_INTERESTS = {
  musicGenre: ['c-pop', 'rnb', 'edm'],
  foodCuisine: ['chinese', 'japanese', 'southeast-asian'],
  lifestyle: ['food-beverage', 'art', 'music'],
  sportsType: ['dance', 'badminton', 'cycling'],
  interestType: ['concerts', 'merch-booths', 'food-stalls'],
};
const SAMPLE_ANSWERS = {
  gender: 'Prefer not to say',
  ageRange: '25-34',
  location: 'Hong Kong',
  previouslyAttended: false,
};

/** The visitor's own account: names, interests, demographics and consents. */
export const userService: Family = (app, state) => {
  const preferences = new Map<string, Fields>();
  const registrations = new Map<string, Fields>();
  for (const { id } of state.visitors.filter((visitor) => visitor.hasCompletedPreferences)) {
    // These visitors all share the same sample objects, so updates must replace the map entry and
    // never change the object in place.
    preferences.set(id, SAMPLE_INTERESTS);
    registrations.set(id, SAMPLE_ANSWERS);
  }

  // The calls for codes and links have the same prefix, but need no sign-in.
  for (const path of ['me', 'me/*', 'enduser/*', 'profile-update']) {
    app.use(`/api/user-service/${path}`, signedIn(state));
  }

  app.put('/api/user-service/profile-update', async (c) => {
    const body = await readBody(c);
    // The visitor is excluded by identity, so sending one's own unchanged address again is no
    // conflict. The match is exact, including upper and lower case.
    const isTaken = (other: Visitor) => other !== c.var.visitor && other.email === body.email;
    if (body.email !== '' && state.visitors.some(isTaken)) {
      throw refuse(409, 'EMAIL_TAKEN', 'Another account has this e-mail address');
    }
    for (const field of ['firstName', 'lastName', 'phoneNumber', 'email'] as const) {
      const value = body[field];
      const mayBeBlank = field === 'phoneNumber';
      // Absent fields and values that aren't text are skipped, so a partial update works. A blank
      // name or e-mail keeps the old value, but a blank phone number clears the stored one.
      if (typeof value === 'string' && (value !== '' || mayBeBlank)) c.var.visitor[field] = value;
    }
    return success(c);
  });

  app.delete('/api/user-service/me', (c) => {
    // The visitor must be the very object in the list: `indexOf` would otherwise give -1, and
    // `splice` would remove the last visitor instead.
    state.visitors.splice(state.visitors.indexOf(c.var.visitor), 1);
    state.sessions.endAll(c.var.visitor);
    return success(c);
  });

  app.patch('/api/user-service/me/language', async (c) => {
    const { language } = await readBody(c);
    if (language !== 'en' && language !== 'zh-Hant' && language !== 'zh-Hans') {
      throw refuse(400, 'INVALID_FIELD', '"language" is none of ours');
    }
    c.var.visitor.languagePreference = language;
    return success(c);
  });

  app.get('/api/user-service/enduser/:id{[^/]+}', (c) => {
    // Takes either the account id or the contact id, whereas the record routes below accept only
    // the contact id.
    const found = state.visitors.find(({ id, _sfId }) => [id, _sfId].includes(c.req.param('id')));
    if (!found) throw refuse(404, 'NOT_FOUND', 'There is no such person');
    const { firstName, lastName, email } = found;
    return success(c, { firstName, lastName, email });
  });

  /** These URLs contain the contact id, and nobody can reach another visitor's. */
  for (const record of ['preferences', 'registration-data', 'notification-opt-in']) {
    app.use(`/api/user-service/enduser/:id/${record}`, async (c, next) => {
      if (c.req.param('id') !== c.var.visitor._sfId) {
        throw refuse(403, 'FORBIDDEN', 'This is not your record');
      }
      await next();
    });
  }

  app
    .get('/api/user-service/enduser/:id/preferences', (c) =>
      c.json({ success: true, preferences: preferences.get(c.var.visitor.id) }),
    )
    .put(async (c) => {
      // The new preferences replace the old ones as a whole, unlike the registration data, which
      // is merged.
      preferences.set(c.var.visitor.id, readFields(await readBody(c), 'preferences'));
      c.var.visitor.hasCompletedPreferences = true;
      return success(c);
    });

  app
    .get('/api/user-service/enduser/:id/registration-data', (c) =>
      c.json({ success: true, registrationData: registrations.get(c.var.visitor.id) }),
    )
    .put(async (c) => {
      const { id } = c.var.visitor;
      const changes = readFields(await readBody(c), 'registrationData');
      // Fields that aren't sent keep their values: a change of `location` alone leaves `ageRange`
      // as it was. Spreading into a new object leaves the shared sample untouched, and a first
      // save works because spreading `undefined` adds nothing.
      registrations.set(id, { ...registrations.get(id), ...changes });
      return success(c);
    });

  app.put('/api/user-service/enduser/:id/notification-opt-in', async (c) => {
    // Only a literal `true` opts in; a missing field or the text "true" opts out.
    c.var.visitor.notificationOptIn = (await readBody(c)).notificationOptIn === true;
    return success(c);
  });
};
