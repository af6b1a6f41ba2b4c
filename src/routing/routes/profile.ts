/*
 * Types the profile and account screens. In the password reset steps after `ProfileResetEmailSent`
 * the whole parameter object may be left out, so they must cope without a user, token or e-mail.
 */
import type { SessionUser } from '../../services/session/sessionUser';

export type ProfileRoutes = {
  Profile: undefined;
  AccountInformation: undefined;
  Language: undefined;
  DeleteAccount: undefined;
  ProfilePreferences: undefined;
  SelfieManagement: undefined;
  ProfileResetEmailSent: { email: string; useCode?: boolean };
  ProfileResetVerify: { token?: string; email?: string } | undefined;
  ProfileResetSetPassword: { user?: SessionUser } | undefined;
  ProfileResetSuccess: { user?: SessionUser } | undefined;
  DebugDiagnostics: undefined;
};
