import { ActivityIndicator } from 'react-native';

import { Icon } from '../../components/icons';
import { RemoteImage } from '../../components/RemoteImage';
import { circle } from '../../components/styles/shared';
import { styles } from '../../components/styles/styles';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { isFilled } from '../../utils/text';

interface SelfieButtonProps {
  size: number;
  /** The size of the placeholder icon. */
  glyphSize: number;
  uri: string | null | undefined;
  isLoading: boolean;
  isProcessing?: boolean;
}

/** The user's selfie in a circle. A tap opens the camera. */
export function SelfieButton({
  size,
  glyphSize,
  uri,
  isLoading,
  isProcessing = false,
}: SelfieButtonProps) {
  const { t } = useTranslation();

  function content() {
    if (isLoading) return <ActivityIndicator color={colors.text.secondary} />;
    if (isProcessing) return <ActivityIndicator color={colors.status.pending} />;
    if (!isFilled(uri))
      return <Icon name="person" size={glyphSize} color={colors.text.secondary} />;
    return (
      <RemoteImage
        isPrivate
        uri={uri}
        style={styles['profile-avatar-new']}
        priority="high"
        transition={200}
      />
    );
  }

  return (
    <Touchable
      style={[
        styles['profile-avatar-placeholder-new'],
        styles['profile-avatar-clip'],
        circle(size),
      ]}
      onPress={() => navigate('SelfieCapture', { fromProfileAvatar: true })}
      aria-label={t('selfie.updatePhoto')}
    >
      {content()}
    </Touchable>
  );
}
