import { Image, StyleSheet, View } from 'react-native';

import cross from '../../../assets/images/cross.png';
import { spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { ALERT } from '../../platform/liveRegions';
import { getApiErrorStatus } from '../../services/api/errors';
import { errorFacts, logError } from '../../utils/logError';
import { Button } from '../Button';
import { AuthFrame } from './AuthFrame';
import { AuthWords } from './AuthWords';

/** Logs an expired or invalid link as information, and anything else as an error. */
export function logLinkFailure(tag: string, error: unknown): void {
  const status = getApiErrorStatus(error);
  const isOld =
    status === 401 || status === 403 || /expired|invalid/i.test(errorFacts(error).message);
  if (isOld) console.log(`${tag} The link is expired or invalid`);
  else logError(tag, 'Verification failed', error);
}

interface LinkFailedViewProps {
  /** The label of the only button. */
  action: string;
  onPress: () => void;
  /** The link is good, but for another account. */
  isWrongAccount?: boolean;
}

/** Shown when the link from an e-mail couldn't be verified. */
export function LinkFailedView({ action, onPress, isWrongAccount }: LinkFailedViewProps) {
  const { t } = useTranslation();
  const words = isWrongAccount
    ? { title: t('pricing.understanding.errorWrongAccount') }
    : { title: t('auth.verificationFailed'), text: t('auth.verificationFailedMessage') };
  return (
    <AuthFrame hasBack={false} hasLogo={false} isCentred>
      <View style={look.failure} {...ALERT}>
        <Image source={cross} style={look.cross} aria-hidden />
        <AuthWords isCentred {...words} />
      </View>
      <Button variant="light" title={action} onPress={onPress} />
    </AuthFrame>
  );
}

const look = StyleSheet.create({
  failure: { alignItems: 'center', gap: spacing.md },
  cross: { width: 100, height: 100, marginBottom: spacing.md },
});
