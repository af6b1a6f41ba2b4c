import type { RouteParams } from '../routeParams';

const email = 'new@festival.example';
const phone = '+85291230000';

export const params: RouteParams = {
  CheckEmail: { email },
  CheckSMS: { phone },
  SmsOtp: { phone, purpose: 'signup' },
  VerifyEmail: { email, token: 'used-long-ago' },
  ForgotPassword: { mode: 'email' },
  ForgotPasswordEmailSent: { email },
  ForgotPasswordSmsOtp: { phone },
  SetUpPassword: { email },
  SetNewPassword: { user: { id: 'new', email } },
  PasswordScreen: { email },
};
