import { apiClient } from '../../services/api/apiClient';
import { startPasswordReset, verifyResetToken } from '../../services/profile/passwordReset';
import { recordsOf } from '../../utils/record';
import { textOf } from '../../utils/text';
import type { RouteParams } from '../routeParams';

const email = 'mei@festival.example';

async function verifiedUser() {
  await startPasswordReset(email);
  const [message] = recordsOf(await apiClient.get('/outbox', { params: { to: email } }));
  return verifyResetToken(textOf(message?.code), email);
}

export const params: RouteParams = {
  ProfileResetEmailSent: { email, useCode: true },
  ProfileResetVerify: { email, token: 'used-long-ago' },
  ProfileResetSetPassword: async () => ({ user: await verifiedUser() }),
};
