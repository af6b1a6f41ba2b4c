/*
 * Leads the user through the deletion of the account: a list of reasons, a confirmation and a
 * final notice. The steps are kept in `useAccountDeletion`, whose `dialog` value decides which
 * dialog is visible, and the screen only forwards presses to it. The chosen reasons are separate
 * local state of the list and have no influence on the steps.
 */
import { Fragment, useState } from 'react';
import { ScrollView, Text, TextInput, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { ConfirmationModal } from '../../components/dialogs/ConfirmationModal';
import { Dialog, DialogButton } from '../../components/dialogs/Dialog';
import { useScrollAboveKeyboard } from '../../components/forms/useScrollAboveKeyboard';
import { Icon } from '../../components/icons';
import { ScreenHeader } from '../../components/ScreenHeader';
import { styles } from '../../components/styles/styles';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useAccountDeletion } from './useAccountDeletion';

/**
 * The order is the order on the screen. Each value is also the last part of a text key under
 * `profile.deleteReasons`, so a new reason needs a text of the same name.
 */
const REASONS = ['notExpected', 'duplicated', 'notUse', 'others'] as const;
/**
 * Follows the list above, so the record of chosen reasons accepts no other names.
 */
type DeleteReason = (typeof REASONS)[number];

export function DeleteAccountScreen() {
  const { t } = useTranslation();
  const deletion = useAccountDeletion();

  // Both dialogs compare the same `dialog` value, so at most one of them is visible. The button
  // stands outside the scroll area and stays in place while the reasons scroll. It works without a
  // chosen reason.
  return (
    <BaseScreen withPadding={false} style={styles['delete-account-container']}>
      <ScreenHeader title={t('profile.deleteAccount')} />
      <Reasons />
      <View style={styles['delete-account-button-fixed']}>
        <Button variant="light" title={t('common.next')} onPress={deletion.ask} />
      </View>
      <DeleteConfirmationModal
        visible={deletion.dialog === 'confirmation'}
        isDeleting={deletion.isDeleting}
        onConfirm={deletion.confirm}
        onCancel={deletion.cancel}
      />
      <AccountDeletedModal visible={deletion.dialog === 'deleted'} onOkay={deletion.finish} />
    </BaseScreen>
  );
}

/** Asks for the reasons. The answers aren't sent, because the back end takes none. */
function Reasons() {
  const { t } = useTranslation();
  // A reason that was never pressed has no entry. That counts as not chosen, just like false.
  const [chosen, setChosen] = useState<Partial<Record<DeleteReason, boolean>>>({});
  // Kept here and not in the input, so the text survives when "others" is unticked and the input
  // disappears. Ticking it again brings the text back.
  const [otherReason, setOtherReason] = useState('');
  const { keyboardSpace, scrollProps } = useScrollAboveKeyboard();

  return (
    <ScrollView
      {...scrollProps}
      style={styles['delete-account-scroll']}
      contentContainerStyle={styles['delete-account-scroll-content']}
      keyboardShouldPersistTaps="handled"
    >
      <Text style={styles['delete-account-reason-title']} role="heading">
        {t('profile.reasonForDeleting')}
      </Text>
      <View style={styles['delete-account-reasons-list']}>
        {REASONS.map((reason, index) => {
          // The comparison turns a missing entry into false, so `aria-checked` gets a real
          // boolean. A press copies the record and flips one entry, so several reasons can be
          // chosen: with `notUse` ticked, pressing `duplicated` leaves both ticked. The divider is
          // drawn before each reason but the first, which makes three lines for four reasons.
          const isChosen = chosen[reason] === true;
          return (
            <Fragment key={reason}>
              {index > 0 && <View style={styles['delete-account-reason-divider']} />}
              <Touchable
                style={styles['delete-account-reason-item']}
                onPress={() => setChosen({ ...chosen, [reason]: !isChosen })}
                role="checkbox"
                aria-checked={isChosen}
              >
                <View
                  style={[
                    styles['delete-account-checkbox'],
                    isChosen && styles['delete-account-checkbox-checked'],
                  ]}
                >
                  {isChosen && <Icon name="checkmark" size={16} color={colors.text.inverse} />}
                </View>
                <Text style={styles['delete-account-reason-text']}>
                  {t(`profile.deleteReasons.${reason}`)}
                </Text>
              </Touchable>
            </Fragment>
          );
        })}
      </View>
      {chosen.others === true && (
        <View style={styles['delete-account-others-input-container']}>
          <TextInput
            multiline
            numberOfLines={4}
            style={styles['delete-account-others-input']}
            value={otherReason}
            onChangeText={setOtherReason}
            placeholder={t('profile.deleteReasons.enterReason')}
            placeholderTextColor={colors.text.tertiary}
            aria-label={t('profile.deleteReasons.enterReason')}
          />
        </View>
      )}
      <View style={{ height: keyboardSpace }} />
    </ScrollView>
  );
}

interface DeleteConfirmationModalProps {
  visible: boolean;
  /**
   * While true, both buttons are disabled, so a second press can't start the deletion again, and
   * the first button shows that it is running.
   */
  isDeleting: boolean;
  onConfirm: () => void;
  /**
   * Called by the cancel button and also when the dialog itself asks to be closed.
   */
  onCancel: () => void;
}

function DeleteConfirmationModal({
  visible,
  isDeleting,
  onConfirm,
  onCancel,
}: DeleteConfirmationModalProps) {
  const { t } = useTranslation();
  return (
    <Dialog
      visible={visible}
      title={t('profile.confirmDeleteAccount')}
      onRequestClose={onCancel}
      buttons={
        <>
          <DialogButton
            title={t(isDeleting ? 'common.deleting' : 'profile.deleteAccount')}
            onPress={onConfirm}
            disabled={isDeleting}
          />
          <DialogButton
            outlined
            title={t('common.cancel')}
            onPress={onCancel}
            disabled={isDeleting}
          />
        </>
      }
    >
      <Text style={styles['delete-modal-message']}>{t('profile.deleteAccountWarning')}</Text>
    </Dialog>
  );
}

/**
 * Offers a single button and no cancel handler, because at this step there is nothing left to
 * decide.
 */
function AccountDeletedModal({ visible, onOkay }: { visible: boolean; onOkay: () => void }) {
  const { t } = useTranslation();
  return (
    <ConfirmationModal
      visible={visible}
      title={t('profile.accountDeleted')}
      message={t('profile.accountDeletedMessage')}
      confirmText={t('common.okay')}
      onConfirm={onOkay}
    />
  );
}
