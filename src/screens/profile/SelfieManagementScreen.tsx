import { useIsFocused } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { showAppAlert } from '../../components/dialogs/AppAlert';
import { Loading } from '../../components/Loading';
import { RemoteImage } from '../../components/RemoteImage';
import { ScreenHeader } from '../../components/ScreenHeader';
import { styles } from '../../components/styles/styles';
import { useOneAtATime } from '../../components/useOneAtATime';
import { queryClient } from '../../config/queryClient';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { selfieService } from '../../services/onboarding/selfieService';
import { clearSelfieCache } from '../../services/profile/selfieCache';
import { largeSelfieUrl } from '../../services/profile/selfiePicture';
import { useAuthStore } from '../../stores/AuthStore';
import { logError } from '../../utils/logError';
import { useChangeUser } from './useChangeUser';

/** Shows the selfie in full size, to replace or delete it. */
export function SelfieManagementScreen() {
  const { t } = useTranslation();
  const contactId = useAuthStore().user?._sfId ?? '';
  const { storeChange } = useChangeUser();
  const deleting = useOneAtATime();
  const isFocused = useIsFocused();
  // Disabled without the focus, so that it refetches after the camera took a new photo.
  const address = largeSelfieUrl(contactId);
  const { data: url = null, isFetching } = useQuery({
    ...address,
    enabled: isFocused && contactId !== '',
  });

  async function deletePhoto() {
    try {
      await selfieService.deleteSelfie(contactId);
      queryClient.setQueryData(address.queryKey, null);
      await clearSelfieCache();
      // The profile is incomplete now, so the root navigator opens the selfie step.
      await storeChange({ hasCompletedSelfie: false, pictureUploaded: false });
      showAppAlert(t('common.success'), t('selfie.deleteSuccess'));
    } catch (error) {
      logError('[SelfieManagement]', 'Failed to delete the photo', error);
      showAppAlert(t('common.error'), t('selfie.deleteFailed'));
    }
  }

  const askToDelete = () =>
    showAppAlert(t('selfie.deleteTitle'), t('selfie.deleteMessage'), [
      { text: t('common.cancel'), style: 'cancel' },
      {
        text: t('common.delete'),
        style: 'destructive',
        onPress: () => void deleting.run(deletePhoto),
      },
    ]);

  return (
    <BaseScreen
      withPadding={false}
      style={styles['selfie-management-container']}
      testID="selfie-management-screen"
    >
      <ScreenHeader title={t('selfie.title')} />
      {isFetching || deleting.isBusy ? (
        <Loading />
      ) : (
        <ScrollView contentContainerStyle={styles['selfie-management-content']}>
          {url === null ? <NoPhoto /> : <Photo url={url} onDelete={askToDelete} />}
        </ScrollView>
      )}
    </BaseScreen>
  );
}

const openCamera = () => navigate('SelfieCapture');

function Photo({ url, onDelete }: { url: string; onDelete: () => void }) {
  const { t } = useTranslation();
  return (
    <>
      <RemoteImage isPrivate uri={url} style={styles['selfie-management-image']} />
      <Text style={styles['selfie-management-status-text']}>✓ {t('selfie.photoVerified')}</Text>
      <Button title={t('selfie.updatePhoto')} onPress={openCamera} />
      <Button variant="secondary" title={t('selfie.deletePhoto')} onPress={onDelete} />
    </>
  );
}

function NoPhoto() {
  const { t } = useTranslation();
  return (
    <>
      <View style={styles['selfie-management-placeholder']} aria-hidden>
        <Text style={look.camera}>📸</Text>
      </View>
      <Text style={styles['selfie-management-description']}>{t('selfie.noPhotoUploaded')}</Text>
      <Button title={t('selfie.uploadPhoto')} onPress={openCamera} />
    </>
  );
}

const look = StyleSheet.create({ camera: { fontSize: 56 } });
