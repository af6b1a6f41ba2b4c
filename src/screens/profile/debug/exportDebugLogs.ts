import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { ENV } from '../../../config/env';
import { canOpenLink, openLink } from '../../../platform/links';
import { sharing } from '../../../platform/sharing';
import { getRecentLogs } from '../../../services/diagnostics/debugLogExport';
import { errorFacts, logError } from '../../../utils/logError';

const MAX_MAIL_BODY = 1500;
const OK = [{ text: 'OK' }];

function mailLink(text: string, stamp: string): string {
  const subject = `[Debug] Veltrim App Logs - ${ENV.ENVIRONMENT} - ${stamp}`;
  // Removes half a surrogate pair at the cut, on which `encodeURIComponent` would throw.
  const start = text.slice(0, MAX_MAIL_BODY).replace(/[\uD800-\uDBFF](?![\uDC00-\uDFFF])/g, '');
  const body = `${start}\n\n[Log truncated - use native share for full logs]`;
  return `mailto:${ENV.DEBUG_EXPORT_EMAIL}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
}

/** Shares the recent log as a file, or else its beginning by e-mail. Never rejects. */
export async function exportDebugLogs(): Promise<void> {
  try {
    const text = getRecentLogs();
    const stamp = new Date().toISOString().replace(/[:.]/g, '-').slice(0, 19);
    if (await sharing.canShareFiles()) {
      const fileName = `veltrim-debug-${ENV.ENVIRONMENT}-${stamp}.txt`;
      await sharing.shareTextFile('Export Debug Logs', fileName, text);
      return console.log('✅ [DebugExport] Logs shared successfully');
    }

    const mail = mailLink(text, stamp);
    if (await canOpenLink(mail)) return await openLink(mail);
    showAppAlert(
      'Export Failed',
      'Cannot open email client. Logs have been printed to console.',
      OK,
    );
    console.log('📋 [DebugExport] Full log dump:', text);
  } catch (error) {
    logError('❌ [DebugExport] Failed to export logs:', error);
    showAppAlert('Export Error', `Failed to export logs: ${errorFacts(error).message}`, OK);
  }
}
