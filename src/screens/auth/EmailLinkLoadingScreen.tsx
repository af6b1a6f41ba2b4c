/*
 * Shows a spinner for two seconds after an e-mail link has opened the app, then replaces itself
 * with `VerifyEmail`. It checks nothing: the address and token go on as they came.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { View } from 'react-native';

import { AuthFooter } from '../../components/auth/AuthFooter';
import { BaseScreen } from '../../components/BaseScreen';
import { Spinner } from '../../components/Spinner';
import { styles } from '../../components/styles/styles';
import { colors } from '../../config/theme';
import type { AuthStackRoutes } from '../../routing/appRoutes';
import { replaceOwnRoute } from '../../routing/ownRoute';

const SHOWN_MS = 2000;

type Props = NativeStackScreenProps<AuthStackRoutes, 'EmailLinkLoading'>;

/** Opened by the link from an e-mail; passes it on to `VerifyEmail`. */
export function EmailLinkLoadingScreen({ navigation, route }: Props) {
  // Even a link without parameters works: `email` and `token` then become empty strings, which
  // `VerifyEmail` has to deal with.
  const { flow, email = '', token = '' } = route.params ?? {};

  useEffect(() => {
    // Only the exact value `forgotPassword` makes it a reset; another flow or none counts as
    // sign-in.
    const link = { email, token, reset: flow === 'forgotPassword' };
    const timer = setTimeout(() => replaceOwnRoute(navigation, 'VerifyEmail', link), SHOWN_MS);
    // Stops the timer if the screen closes early. If the parameters change, the wait starts again
    // with the new link.
    return () => clearTimeout(timer);
  }, [navigation, flow, email, token]);

  return (
    <BaseScreen withPadding={false}>
      <View style={[styles['flex-1'], styles.center]} aria-busy>
        <Spinner color={colors.text.primary} />
      </View>
      <AuthFooter />
    </BaseScreen>
  );
}
