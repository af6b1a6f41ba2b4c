import { ENV } from '../config/env';
import { openAddress } from '../platform/openAddress';

/** Opens the operator's contact page. A failure is logged with `tag`. */
export const openContactPage = (tag: string): Promise<boolean> =>
  openAddress(ENV.OPERATOR_CONTACT_URL, `${tag} Failed to open the contact page`);
