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
/** Until then the dialog is fading, and what follows it could open underneath. */
const CLOSING_MS = 400;

interface CardPrefixModalProps {
  visible: boolean;
  rules: PurchaseCondition[];
  onCancel: () => void;
  onConfirm: (typed: ConditionInputs) => void;
  /** It has gone from the screen. */
  onClosed: () => void;
}

/** Asks for the first digits of the card, once for each rule. */
export function CardPrefixModal({
  visible,
  rules,
  onCancel,
  onConfirm,
  onClosed,
}: CardPrefixModalProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState<ConditionInputs>({});
  // The fields stay while the dialog fades.
  const [asked, setAsked] = useState(rules);
  if (visible && asked !== rules) setAsked(rules);
  if (!visible && Object.keys(typed).length > 0) setTyped({});

  const isClosing = !visible && asked.length > 0;
  const reportClosed = useEffectEvent(onClosed);
  useEffect(() => {
    if (!isClosing) return undefined;
    const timer = setTimeout(() => reportClosed(), CLOSING_MS);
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
