import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { AuthHeaderLogo } from '../../components/auth/AuthHeaderLogo';
import { BaseScreen } from '../../components/BaseScreen';
import { useNativeDriver } from '../../platform/animation';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { replaceOwnRoute } from '../../routing/ownRoute';
import { takePendingStep } from '../../services/session/pendingAuthNavigation';
import { nextRoute } from './nextRoute';

const FADE_MS = 300;
const SHOWN_MS = 1500;

type Props = NativeStackScreenProps<
  AuthStackRoutes,
  'SplashLogo' | 'MagicLinkRequest' | 'MagicLinkWaiting' | 'MagicLinkLogin' | 'Login' | 'Register'
>;

/** The first screen of the app. If a link has begun a sign-up step, continues there at once. */
export function SplashLogoScreen({ navigation }: Props) {
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    let isShown = true;
    let timer: ReturnType<typeof setTimeout>;

    void takePendingStep().then((step) => {
      if (!isShown) return;
      const route = step ? nextRoute(step) : undefined;
      if (route) {
        navigation.reset({ index: 0, routes: [route] });
        return;
      }
      Animated.timing(opacity, { toValue: 1, duration: FADE_MS, useNativeDriver }).start();
      timer = setTimeout(() => replaceOwnRoute(navigation, 'SplashPoweredBy'), SHOWN_MS);
    });
    return () => {
      isShown = false;
      clearTimeout(timer);
    };
  }, [navigation, opacity]);

  return (
    <BaseScreen withPadding={false}>
      <Animated.View style={[look.centre, { opacity }]}>
        <AuthHeaderLogo style={look.logo} />
      </Animated.View>
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  logo: { width: 320, maxWidth: '100%', height: 72 },
});
