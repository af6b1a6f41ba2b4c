import { StyleSheet } from 'react-native';

import { Button } from '../../../components/Button';
import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { buildTokenReport, withoutUserLines } from '../../../services/diagnostics/tokenReport';
import { debugAllStorage, verifyBundleId } from '../../../services/session/environment';
import { logError } from '../../../utils/logError';

async function checkTokens(): Promise<void> {
  try {
    await debugAllStorage();
    await verifyBundleId();
    const report = await buildTokenReport();
    const writeToLog = () => console.log('📋 Token Debug Info:', withoutUserLines(report));
    showAppAlert('🔍 Token Debug', report, [
      { text: 'Copy Info', onPress: writeToLog },
      { text: 'OK' },
    ]);
  } catch (error) {
    logError('❌ Error checking tokens:', error);
    showAppAlert('Error', 'Failed to check tokens');
  }
}

/** For debug builds: shows the state of the stored session. */
export const TokenDebugButton = () => (
  <Button
    variant="light"
    title="🔍 Debug Tokens"
    style={look.button}
    onPress={() => void checkTokens()}
  />
);

const look = StyleSheet.create({ button: { marginTop: 20 } });
