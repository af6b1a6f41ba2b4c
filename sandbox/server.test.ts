/*
 * Runs one sandbox on a local port and checks it from outside, with real HTTP requests. All tests
 * share that server, and a restart before each one gives it fresh state, so a test may leave
 * sign-ins, messages or misbehaviour behind. Most tests look at the status and body of an answer.
 * Where it matters whether a call did its work, they count the messages in the outbox instead,
 * since an answer can be lost or faked.
 */
import assert from 'node:assert/strict';
import { after, before, beforeEach, describe, test } from 'node:test';

import { startSandbox } from './server.ts';
import { readyMadeVisitor } from './visitors.ts';

let sandbox: Awaited<ReturnType<typeof startSandbox>>;

const post = (path: string, body: unknown = {}) =>
  fetch(sandbox.url + path, { method: 'POST', body: JSON.stringify(body) });

/**
 * Reads the body, which a response allows only once, so a test can't read the same answer again
 * afterwards.
 */
const codeOf = async (refusal: Response) =>
  ((await refusal.json()) as { error: { code: string } }).error.code;

const outbox = async () =>
  (await (await fetch(`${sandbox.url}/outbox?to=${readyMadeVisitor.email}`)).json()) as {
    at: string;
  }[];

before(async () => {
  // Port 0 takes a free port, so the tests don't collide with a sandbox that is already running.
  sandbox = await startSandbox(0);
});
// The server handles this path outside the sandbox that it replaces, so a misbehaviour left by the
// last test can't block it. Returning the promise makes the runner wait for the reset.
beforeEach(() => post('/restart'));
after(() => sandbox.close());

describe('requests from the app', () => {
  test('a page of another origin may use any method and header', async () => {
    const answer = await fetch(`${sandbox.url}/api/auth/profile`, {
      method: 'OPTIONS',
      headers: {
        Origin: 'http://localhost:8081',
        'Access-Control-Request-Method': 'PATCH',
        'Access-Control-Request-Headers': 'authorization,x-client-type,ngrok-skip-browser-warning',
      },
    });
    assert.equal(answer.ok, true);
    assert.equal(answer.headers.get('access-control-allow-origin'), '*');
    assert.match(answer.headers.get('access-control-allow-methods') ?? '', /PATCH/);
    assert.match(answer.headers.get('access-control-allow-headers') ?? '', /x-client-type/);
  });

  test('an unknown call is refused, not answered with the app’s page', async () => {
    const answer = await fetch(`${sandbox.url}/api/no/such/call`);
    assert.equal(answer.status, 404);
    assert.equal(await codeOf(answer), 'NOT_FOUND');
  });
});

describe('misbehaviour', () => {
  // A request that does its work puts one message in the outbox, which is how the tests below tell
  // work done from work skipped.
  const requestCode = () =>
    post('/api/user-service/magiclink/request', { email: readyMadeVisitor.email });

  for (const [kind, done] of [
    ['offline', 0],
    ['lost', 1],
  ] as const) {
    test(`${kind}: the connection is cut, and the work was done ${done} times`, async () => {
      await post('/misbehave', { kind, times: 1 });
      // The body is read inside the assertion too, because a cut connection can fail either the
      // fetch or the reading of its body.
      await assert.rejects(async () => (await requestCode()).text());
      assert.equal((await outbox()).length, done);

      assert.equal((await requestCode()).status, 200, 'only one call should fail');
    });
  }

  for (const [kind, body] of [
    ['page', /^<!doctype html>/],
    ['empty', /^\{\}$/],
  ] as const) {
    test(`${kind}: status 200, and nothing was done`, async () => {
      await post('/misbehave', { kind });
      const answer = await requestCode();
      assert.equal(answer.status, 200);
      assert.match(await answer.text(), body);
      assert.equal((await outbox()).length, 0);
    });
  }

  test('refuse: with the given error, on the given path, until it is cleared', async () => {
    // The path works as a prefix: it covers /api/user-service/… but not /api/auth/…, so the login
    // below gets its ordinary 400 for an empty body instead of 503.
    await post('/misbehave', { kind: 'refuse', status: 503, code: 'DOWN', path: '/api/user' });
    const refusal = await requestCode();
    assert.equal(refusal.status, 503);
    assert.equal(await codeOf(refusal), 'DOWN');
    assert.equal((await post('/api/auth/login/email')).status, 400);

    await fetch(`${sandbox.url}/misbehave`, { method: 'DELETE' });
    assert.equal((await requestCode()).status, 200);
  });
});

test('a restart can set the clock', async () => {
  await post('/restart', { now: '2031-05-09T19:00:00+08:00' });
  await post('/api/user-service/magiclink/request', { email: readyMadeVisitor.email });
  const [message] = await outbox();
  // 19:00 at +08:00 is 11:00 in UTC. The pattern stops at the minute because the clock runs on
  // after the restart.
  assert.match(message?.at ?? '', /^2031-05-09T11:00/);
});

test('every page that the index lists opens', async () => {
  const open = (path: string) => fetch(sandbox.url + path, { headers: { accept: 'text/html' } });
  const index = await (await open('/sandbox')).text();
  // Each match holds a page's path and its link text, and the page must repeat that text as its
  // heading.
  const links = [...index.matchAll(/<h2><a href="([^"]+)">([^<]+)</g)];
  assert.ok(links.length >= 3);
  for (const [, path, title] of links) {
    assert.ok((await (await open(path!)).text()).includes(`<h1>${title}</h1>`), path);
  }
});

test('a code to scan can be copied as text', async () => {
  for (const path of ['booths', 'booth-signs', 'shop-doors', 'short-links', 'voucher-codes']) {
    const url = `${sandbox.url}/sandbox/${path}`;
    // The same address answers with JSON or a page, depending on the Accept header. The first
    // entry's code must appear in the page, where an & is written as &amp;.
    const [entry] = (await (await fetch(url)).json()) as { qr: string }[];
    const page = await (await fetch(url, { headers: { Accept: 'text/html' } })).text();
    assert.ok(page.replaceAll('&amp;', '&').includes(`<code>${entry?.qr}</code>`), path);
  }
});

test('a replaced refresh token serves until its successor is used', async () => {
  const { email, password } = readyMadeVisitor;
  const renew = (refreshToken: string) => post('/api/auth/refresh', { refreshToken });
  const tokenOf = async (answer: Response) =>
    /"refresh_?token":"([^"]+)/i.exec(await answer.text())![1]!;
  const first = await tokenOf(await post('/api/auth/login/email', { email, password }));
  // This answer is dropped, as if it had been lost on the way, so the first token has to work once
  // more.
  await renew(first);
  const second = await tokenOf(await renew(first));
  // Using the second token is what ends the first, so these two calls can't be swapped.
  assert.equal((await renew(second)).status, 200);
  assert.equal((await renew(first)).status, 401);
});

test('the CMS hides drafts, and refuses a query whose parameter is missing', async () => {
  const ask = (query: string) => post('/v1/data/query/production', { query });
  assert.deepEqual(await (await ask('*[_id in path("drafts.**")]')).json(), { result: [] });
  // The query names $language, but the request gives it no value.
  assert.equal((await ask('*[language == $language]')).status, 400);
});
