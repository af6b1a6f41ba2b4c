import { ScrollView, StyleSheet, Text } from 'react-native';

import { BaseScreen } from '../../../components/BaseScreen';
import { Button } from '../../../components/Button';
import { ScreenHeader } from '../../../components/ScreenHeader';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { useBackKey } from '../../../platform/useBackKey';
import type { ScreenProps } from '../../../routing/appRoutes';
import { CharityLogo } from './CharityLogo';

/** Thanks the user for their vote, and shows the charity. */
export function CharityVoteRecordScreen({ route, navigation }: ScreenProps<'CharityVoteRecord'>) {
  const { t } = useTranslation();
  const leave = () => navigation.popToTop();
  useBackKey(leave);
  return (
    <BaseScreen withPadding={false} backgroundColor={colors.background.header}>
      <ScreenHeader title={t('voting.recordTitle')} showBackButton={false} />
      <ScrollView contentContainerStyle={look.record}>
        <CharityLogo url={route.params.charityLogoUrl} size={140} />
        <Text style={look.words}>{t('voting.recordLead')}</Text>
        <Text style={look.charity}>{route.params.charityName}</Text>
        <Text style={[look.words, look.thanks]}>{t('voting.recordThanks')}</Text>
      </ScrollView>
      <Button variant="light" title={t('voting.backToHome')} onPress={leave} style={look.button} />
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  record: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 28 },
  words: { ...font('regular', 15, 22), color: colors.text.primary, textAlign: 'center' },
  charity: { ...font('displaySemibold', 44, 50), color: colors.text.inverse, textAlign: 'center' },
  thanks: { ...font('regular', 13, 20), color: colors.text.subtle },
  button: { width: 'auto', marginVertical: 16, marginHorizontal: 20 },
});
