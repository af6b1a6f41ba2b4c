import { storage } from '../../platform/storage';
import { DiagnosticsService } from './diagnosticsService';

const printed = { log: jest.fn(), warn: jest.fn(), error: jest.fn(), info: jest.fn() };
const realConsole = { ...console };
let service: DiagnosticsService;

beforeEach(() => {
  Object.assign(console, printed);
  service = new DiagnosticsService();
});
afterEach(() => {
  Object.assign(console, realConsole);
});

it('keeps the newest 400 lines and prints them all', () => {
  for (let line = 1; line <= 401; line++) console.error(`line ${line}`);
  expect(service.getLogCount()).toBe(400);
  expect(service.logs[0]).toMatchObject({ level: 'error', message: 'line 2' });
  expect(printed.error).toHaveBeenCalledTimes(401);
});

it('captures no secrets of failed requests or other logged values', () => {
  const error = Object.assign(new Error('Request failed with Bearer abc.def'), {
    code: 'ERR_BAD_REQUEST',
    config: {
      method: 'get',
      url: '/api/tickets?token=secret',
      headers: { Authorization: 'Bearer secret' },
    },
    response: { status: 401, data: { email: 'secret@fair.example' } },
  });
  const link = 'https://go.example/tickets/claim/abc';
  console.error('[TicketsService]', error);
  console.error('[Links]', { link, error });
  service.addLog('info', '[InstallReferrer] received', { link, claim_token: 'abc' });
  const [entry] = service.logs;
  expect(JSON.stringify(service.logs)).not.toMatch(/secret|abc/);
  expect(entry?.message).toContain('"status":401');
  expect(entry?.message).toContain('"path":"/api/tickets"');
});

it('reports links and console lines separately, and handles values that can’t be serialised', async () => {
  const loop: { self?: object } = {};
  loop.self = loop;
  console.error('[Menu]', loop);
  console.error('x'.repeat(201));
  for (let count = 0; count < 73; count++)
    service.addLog('info', '[InstallReferrer] seen', { count });
  await storage.setItemAsync(
    'DEFERRED_DEEP_LINK_DESTINATION',
    'https://go.example/tickets/claim/abcdef0123',
  );

  const report = await service.getShareableDiagnostics();
  expect(report).toContain('DEEP LINKING SPECIFIC LOGS (Last 50)');
  expect(report).toContain('RECENT CONSOLE LOGS (Last 2)');
  expect(report).toContain(`ERROR: ${'x'.repeat(200)}...\n`);
  expect(report).toContain('"hasDestinationUrl": true');
  expect(report).not.toContain('abcdef0123');

  service.clearLogs();
  expect(await service.getShareableDiagnostics()).toContain('No console logs captured yet');
});
