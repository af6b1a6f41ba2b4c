import { StyleSheet, Text, View } from 'react-native';

import { Checkbox } from '../../components/forms/Checkbox';
import { styles } from '../../components/styles/styles';
import { TextLink } from '../../components/TextLink';
import { spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import type { Consents } from '../../services/onboarding/completeProfile';

interface ConsentFieldsProps {
  consents: Consents;
  onChange: (consents: Consents) => void;
}

export function ConsentFields({ consents, onChange }: ConsentFieldsProps) {
  const { t } = useTranslation();
  const agree = t('auth.iHaveReadAndAgree');
  const words = styles['screen-personal-info-checkbox-label'];

  const tick = (name: keyof Consents) => ({
    checked: consents[name],
    onToggle: () => onChange({ ...consents, [name]: !consents[name] }),
  });
  // The link is next to the checkbox, because screen readers can't reach a link inside one.
  const agreement = (
    name: keyof Consents,
    title: string,
    route: 'PrivacyPolicy' | 'TermsConditions',
  ) => (
    <View style={look.row}>
      <Checkbox {...tick(name)} aria-label={`${agree} ${title}`} containerStyle={look.box} />
      <Text style={[words, look.words]} onPress={tick(name).onToggle} role="none">
        {agree}{' '}
        <TextLink
          style={styles['screen-personal-info-checkbox-link']}
          onPress={() => navigate(route)}
        >
          {title}
        </TextLink>
        *
      </Text>
    </View>
  );

  return (
    <View style={styles['screen-personal-info-checkbox-container']}>
      {agreement('acceptedPrivacy', t('auth.privacyPolicy'), 'PrivacyPolicy')}
      {agreement('acceptedTerms', t('auth.termsAndConditions'), 'TermsConditions')}
      <Checkbox
        {...tick('acceptedMarketing')}
        labelComponent={<Text style={words}>{t('auth.marketingConsentDescription')}</Text>}
      />
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: { width: 32 },
  words: { flex: 1, paddingVertical: spacing.sm },
});
