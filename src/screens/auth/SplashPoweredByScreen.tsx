import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { BrandingRemoteImage } from '../../components/cms/branding';
import { colors } from '../../config/theme';
import { useNativeDriver } from '../../platform/animation';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { replaceOwnRoute } from '../../routing/ownRoute';
import { BRANDING_FALLBACKS, useAppBranding } from '../../services/content/edition/branding';

const SHOWN_MS = 1500;
const FADE_MS = 300;

type Props = NativeStackScreenProps<AuthStackRoutes, 'SplashPoweredBy'>;

export function SplashPoweredByScreen({ navigation }: Props) {
  const { poweredByLogoUrl } = useAppBranding();
  const [opacity] = useState(() => new Animated.Value(1));

  useEffect(() => {
    const fade = Animated.timing(opacity, {
      toValue: 0,
      duration: FADE_MS,
      delay: SHOWN_MS,
      useNativeDriver,
    });
    fade.start();
    // A timer, because the animation may not finish while another screen covers this one.
    const timer = setTimeout(() => replaceOwnRoute(navigation, 'SignInSignUp'), SHOWN_MS + FADE_MS);
    return () => {
      clearTimeout(timer);
      fade.stop();
    };
  }, [navigation, opacity]);

  return (
    <BaseScreen withPadding={false}>
      <Animated.View style={[look.centre, { opacity }]}>
        <BrandingRemoteImage
          uri={poweredByLogoUrl}
          fallback={BRANDING_FALLBACKS.poweredBy}
          style={look.logo}
          tintColor={colors.text.inverse}
        />
      </Animated.View>
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  logo: { width: 200, height: 100 },
});
