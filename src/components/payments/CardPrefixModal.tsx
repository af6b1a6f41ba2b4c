import { useEffect, useEffectEvent, useState } from 'react';
import { Text } from 'react-native';

import { useTranslation } from '../../i18n/i18n';
import type { PurchaseCondition } from '../../services/commerce/purchaseConditions';
import type { ConditionInputs } from '../../services/payments/cardPrefix';
import { isFilled } from '../../utils/text';
import { Dialog, DialogButton } from '../dialogs/Dialog';
import { styles } from '../styles/styles';
import { DigitsField } from './DigitsField';

const PREFIX_LENGTH = 8;
/** How long the fade-out takes. A dialog that opens earlier could appear beneath this one. */
const FADE_OUT_MS = 400;

interface CardPrefixModalProps {
  visible: boolean;
  rules: PurchaseCondition[];
  onCancel: () => void;
  onConfirm: (typed: ConditionInputs) => void;
  /** Called when the dialog has faded out. */
  onClosed: () => void;
}

/** Asks for the first digits of the card, in one field for each card rule. */
export function CardPrefixModal({
  visible,
  rules,
  onCancel,
  onConfirm,
  onClosed,
}: CardPrefixModalProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState<ConditionInputs>({});
  // Keeps the fields visible while the dialog fades out.
  const [asked, setAsked] = useState(rules);
  if (visible && asked !== rules) setAsked(rules);
  if (!visible && Object.keys(typed).length > 0) setTyped({});

  const isClosing = !visible && asked.length > 0;
  const reportClosed = useEffectEvent(onClosed);
  useEffect(() => {
    if (!isClosing) return undefined;
    const timer = setTimeout(() => reportClosed(), FADE_OUT_MS);
    return () => clearTimeout(timer);
  }, [isClosing]);

  const type = (conditionId: string, text: string) =>
    setTyped((former) => ({
      ...former,
      [conditionId]: text.replace(/\D/g, '').slice(0, PREFIX_LENGTH),
    }));
  const isComplete = asked.every(({ conditionId }) => typed[conditionId]?.length === PREFIX_LENGTH);

  return (
    <Dialog
      visible={visible}
      title={t('discover.verifyCardTitle')}
      onRequestClose={onCancel}
      buttons={
        <>
          <DialogButton
            title={t('common.confirm')}
            disabled={!isComplete}
            onPress={() => onConfirm(typed)}
          />
          <DialogButton title={t('common.cancel')} onPress={onCancel} outlined />
        </>
      }
    >
      <Text style={styles['modal-message']}>{t('discover.verifyCardBody')}</Text>
      {asked.map(({ conditionId, label }) => (
        <DigitsField
          key={conditionId}
          label={
            asked.length > 1 && isFilled(label)
              ? t('discover.verifyCardField', { label })
              : t('discover.verifyCardFieldPlain')
          }
          placeholder="11224466"
          maxLength={PREFIX_LENGTH}
          value={typed[conditionId] ?? ''}
          onChangeText={(text) => type(conditionId, text)}
          onClear={() => type(conditionId, '')}
          testID="card-prefix-input"
        />
      ))}
    </Dialog>
  );
}
