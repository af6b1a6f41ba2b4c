import { i18n } from '../../i18n/i18n';
import { describeFailure } from '../../services/api/errors';
import { logError } from '../../utils/logError';
import { showAppAlert } from '../dialogs/AppAlert';

export function showSaveFailure(tag: string, error: unknown): void {
  logError(tag, 'Save failed', error);
  showAppAlert(i18n.t('common.error'), describeFailure(error, i18n.t('errors.unknownError')));
}
