import type { RouteParams } from '../routeParams';

const email = 'mei@festival.example';

export const params: RouteParams = {
  ProfileResetEmailSent: { email, useCode: true },
  ProfileResetVerify: { email, token: 'used-long-ago' },
  ProfileResetSetPassword: { user: { id: 'visitor-mei', email } },
};
