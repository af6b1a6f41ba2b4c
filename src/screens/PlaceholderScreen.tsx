/*
 * Shows the name of the current route in place of a real screen, or the guest prompt if a guest
 * opens a route that needs an account. In the sandbox it adds buttons that sign in, enter guest
 * mode or sign out through the auth store. The store drives the screen as well: a change of
 * `isGuest` renders it again and can swap the prompt for the placeholder.
 */
import { useRoute } from '@react-navigation/native';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { ENV } from '../config/env';
import { FONT_FAMILIES } from '../config/fonts';
import { borderRadius, colors, spacing, typography } from '../config/theme';
import { useAuthStore } from '../stores/AuthStore';
import { logError } from '../utils/logError';
import { GuestPromptScreen } from '../components/auth/GuestPromptScreen';

/** Those among them that a guest can't use. */
const NEEDS_ACCOUNT = ['Schedule', 'Profile'];

/** Stands for every screen that isn't built yet. */
export function PlaceholderScreen() {
  // The name comes from the navigator, so one component can serve many routes. It is also what
  // `NEEDS_ACCOUNT` is compared with, so the entries there must match the route names exactly.
  const { name } = useRoute();
  const { isGuest } = useAuthStore();
  // Stands after both hooks, because React needs the same hooks to run on each render.
  if (isGuest && NEEDS_ACCOUNT.includes(name)) return <GuestPromptScreen />;
  return (
    <View style={look.screen}>
      <Text role="heading" style={look.name}>
        {name}
      </Text>
      {ENV.IS_SANDBOX ? <SandboxButtons /> : null}
    </View>
  );
}

/** The account that the sandbox prints when it starts. */
const READY_MADE_VISITOR = { email: 'mei@festival.example', password: 'Lantern-88' };

/** Ways in and out while the screens for them are missing. */
function SandboxButtons() {
  const { continueAsGuest, exitGuestMode, login, logout } = useAuthStore();
  const signIn = async () => {
    try {
      // Guest mode ends only after the login has succeeded. If `login` rejects, `exitGuestMode` is
      // skipped and a guest stays a guest; the failure is logged and nothing appears on the
      // screen.
      await login(READY_MADE_VISITOR.email, READY_MADE_VISITOR.password);
      exitGuestMode();
    } catch (error) {
      logError('[Placeholder]', 'The ready-made visitor could not sign in', error);
    }
  };
  return (
    <View style={look.buttons}>
      <SandboxButton label="Ready-made visitor" onPress={signIn} />
      <SandboxButton label="Guest" onPress={continueAsGuest} />
      <SandboxButton label="Sign out" onPress={logout} />
    </View>
  );
}

/**
 * The promise of `onPress` is dropped, so a handler that can fail has to catch its own errors, as
 * `signIn` does.
 */
function SandboxButton({ label, onPress }: { label: string; onPress: () => Promise<void> }) {
  return (
    <Pressable role="button" style={look.button} onPress={() => void onPress()}>
      <Text style={look.label}>{label}</Text>
    </Pressable>
  );
}

const look = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.lg,
    padding: spacing.lg,
    backgroundColor: colors.background.primary,
  },
  name: {
    color: colors.text.primary,
    fontFamily: FONT_FAMILIES.tungsten.semibold,
    fontSize: 35,
    textAlign: 'center',
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: spacing.sm },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.border.dark,
    borderRadius: borderRadius.full,
  },
  label: {
    color: colors.text.primary,
    fontFamily: FONT_FAMILIES.instrumentSans.medium,
    fontSize: typography.fontSize.md,
  },
});
