import { useNavigation } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { BaseScreen } from '../../../components/BaseScreen';
import { showAppAlert } from '../../../components/dialogs/AppAlert';
import { Loading } from '../../../components/Loading';
import { ScreenHeader } from '../../../components/ScreenHeader';
import { styles } from '../../../components/styles/styles';
import { Touchable } from '../../../components/Touchable';
import { ENV } from '../../../config/env';
import { writeClipboard } from '../../../platform/clipboard';
import { sharing } from '../../../platform/sharing';
import { diagnostics } from '../../../services/diagnostics/diagnosticsQueries';
import { diagnosticsService } from '../../../services/diagnostics/diagnosticsService';

/** For debug builds only. It closes itself in others. */
export default function DebugDiagnosticsScreen() {
  const navigation = useNavigation();
  useEffect(() => {
    if (!ENV.SHOW_DEBUG_INFO) navigation.goBack();
  }, [navigation]);
  if (!ENV.SHOW_DEBUG_INFO) return null;

  return (
    <BaseScreen withPadding={false} style={styles['debug-screen-container']}>
      <ScreenHeader title="Debug Diagnostics" />
      <Report />
    </BaseScreen>
  );
}

const copy = (text: string) =>
  writeClipboard(text).then(
    () => showAppAlert('Copied', 'Diagnostics copied to clipboard'),
    () => showAppAlert('Error', 'Failed to copy to clipboard'),
  );

const share = (text: string) =>
  sharing
    .shareText('Deep Link Diagnostics', text)
    .catch(() => showAppAlert('Error', 'Failed to share diagnostics'));

/** The texts are for support staff, so they aren't translated. */
function Report() {
  const { data, error, isFetching, refetch } = useQuery(diagnostics());
  if (isFetching) return <Loading message="Collecting diagnostics..." />;

  const text = error ? `Failed to load diagnostics: ${String(error)}` : (data?.report ?? '');

  function clear() {
    diagnosticsService.clearLogs();
    void refetch();
    showAppAlert('Cleared', 'All logs have been cleared');
  }
  const askToClear = () =>
    showAppAlert(
      'Clear All Logs',
      'This will clear all captured console logs and diagnostics. Continue?',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Clear', style: 'destructive', onPress: clear },
      ],
    );

  return (
    <>
      <ScrollView contentContainerStyle={styles['debug-screen-scroll-content']}>
        <Text style={styles['debug-screen-subtitle']}>
          {"If you're experiencing issues with ticket claim links, share this report with support."}
        </Text>
        <Text style={styles['debug-screen-log-count']}>
          {data?.count ?? 0} logs captured (console.log, .warn, .error)
        </Text>
        <View style={styles['debug-screen-actions']}>
          <Action title="Copy" onPress={() => void copy(text)} />
          <Action title="Share" onPress={() => void share(text)} />
          <Action title="Refresh" onPress={() => void refetch()} />
          <Action title="Clear" onPress={askToClear} isDanger />
        </View>
        <Text style={styles['debug-screen-body']} selectable>
          {text}
        </Text>
      </ScrollView>
      <View style={styles['debug-screen-footer']}>
        <Text style={styles['debug-screen-footer-text']}>
          {
            "This information is safe to share with support. It doesn't contain passwords or personal data."
          }
        </Text>
      </View>
    </>
  );
}

interface ActionProps {
  title: string;
  onPress: () => void;
  isDanger?: boolean;
}

const Action = ({ title, onPress, isDanger = false }: ActionProps) => (
  <Touchable
    style={[styles['debug-screen-button'], isDanger && styles['debug-screen-button-danger']]}
    onPress={onPress}
  >
    <Text style={styles['debug-screen-button-text']}>{title}</Text>
  </Touchable>
);
