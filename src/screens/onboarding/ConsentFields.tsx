import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Checkbox } from '../../components/forms/Checkbox';
import { styles } from '../../components/styles/styles';
import { TextLink } from '../../components/TextLink';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import type { Consents } from '../../services/onboarding/completeProfile';

interface ConsentFieldsProps {
  consents: Consents;
  onChange: (consents: Consents) => void;
}

export function ConsentFields({ consents, onChange }: ConsentFieldsProps) {
  const { t } = useTranslation();

  const row = (name: keyof Consents, words: ReactNode) => (
    <Checkbox
      checked={consents[name]}
      onToggle={() => onChange({ ...consents, [name]: !consents[name] })}
      labelComponent={<Text style={styles['screen-personal-info-checkbox-label']}>{words}</Text>}
    />
  );
  const agreementTo = (title: string, route: 'PrivacyPolicy' | 'TermsConditions') => (
    <>
      {t('auth.iHaveReadAndAgree')}{' '}
      <TextLink
        style={styles['screen-personal-info-checkbox-link']}
        onPress={() => navigate(route)}
      >
        {title}
      </TextLink>
      *
    </>
  );

  return (
    <View style={styles['screen-personal-info-checkbox-container']}>
      {row('acceptedPrivacy', agreementTo(t('auth.privacyPolicy'), 'PrivacyPolicy'))}
      {row('acceptedTerms', agreementTo(t('auth.termsAndConditions'), 'TermsConditions'))}
      {row('acceptedMarketing', t('auth.marketingConsentDescription'))}
    </View>
  );
}
