import { StyleSheet, Text, View } from 'react-native';

import { Checkbox } from '../../components/forms/Checkbox';
import { TextLink } from '../../components/TextLink';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';

interface TermsTickProps {
  checked: boolean;
  onToggle: () => void;
  disabled?: boolean;
}

const openTerms = () => navigate('TermsConditions', { documentType: 'ticketing' });

/** The checkbox to accept the transfer terms. */
export function TermsTick(props: TermsTickProps) {
  const { t } = useTranslation();
  const agree = t('auth.iHaveReadAndAgree');
  const terms = t('wallet.transferTermsLink');
  // The link is next to the checkbox, because screen readers can't reach a link inside one.
  return (
    <View style={look.row}>
      <Checkbox {...props} aria-label={`${agree} ${terms}`} containerStyle={look.box} />
      <Text style={look.words}>
        {agree}{' '}
        <TextLink style={look.link} onPress={openTerms}>
          {terms}
        </TextLink>
        *
      </Text>
    </View>
  );
}

const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: { width: 44, marginLeft: -5, paddingLeft: 5 },
  words: { ...font('regular', 13, 19), flex: 1, color: colors.text.dark },
  link: { ...font('semibold', 13, 19), textDecorationLine: 'underline' },
});
