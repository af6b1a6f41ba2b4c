import { Text, View } from 'react-native';

import { styles } from '../../components/styles/styles';
import { useTranslation } from '../../i18n/i18n';

export function OrDivider() {
  const { t } = useTranslation();
  return (
    <View style={styles.row}>
      <View style={styles['divider-line']} />
      <Text style={styles['divider-text']}>{t('auth.or')}</Text>
      <View style={styles['divider-line']} />
    </View>
  );
}
