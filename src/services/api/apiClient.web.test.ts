import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';

import { apiClient } from './apiClient';

test('a time-out is reported like a missing network', async () => {
  const silent = createServer().listen(0);
  await once(silent, 'listening');
  const { port } = silent.address() as AddressInfo;
  const options = { baseURL: `http://127.0.0.1:${port}`, timeout: 50 };
  await expect(apiClient.post('/api/auth/logout', {}, options)).rejects.toMatchObject({
    message: 'Network Error',
    code: 'ECONNABORTED',
  });
  silent.close();
});
