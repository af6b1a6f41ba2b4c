import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { borderRadius, colors, spacing, typography } from '../config/theme';
import { ALERT } from '../platform/liveRegions';
import { loseSession, SIGN_IN_KEYS } from '../services/session/storedSession';
import { logError } from '../utils/logError';

interface Props {
  children: ReactNode;
  /** Shown instead of the error screen. It gets no retry button. */
  fallback?: ReactNode;
  /** Called by a retry, before the children are rendered again. */
  onReset?: () => void;
  /** A back button for the error screen. */
  wayBack?: ReactNode;
  /** False keeps the stored session on a retry. By default a retry signs the user out. */
  clearAuthOnRetry?: boolean;
}

interface State {
  hasError: boolean;
  error: unknown;
  errorInfo: ErrorInfo | null;
}

const NO_ERROR: State = { hasError: false, error: null, errorInfo: null };

/** Shows an error screen with a retry button when a component throws during rendering. */
export class ErrorBoundary extends Component<Props, State> {
  state = NO_ERROR;

  componentDidCatch(error: unknown, errorInfo: ErrorInfo) {
    logError('ErrorBoundary caught an error:', error, errorInfo.componentStack ?? '');
    this.setState({ error, errorInfo });
  }

  render() {
    if (!this.state.hasError) return this.props.children;
    const { fallback, wayBack } = this.props;
    if (fallback !== undefined) return fallback;
    return (
      <SafeAreaView style={look.page}>
        <View style={look.screen}>
          {wayBack}
          <View style={look.column} {...ALERT}>
            <Text role="heading" style={look.title}>
              Oops! Something went wrong
            </Text>
            <Text style={look.message}>We encountered an unexpected error. Please try again.</Text>
            <Pressable role="button" style={look.button} onPress={() => void this.handleRetry()}>
              <Text style={look.buttonLabel}>Try Again</Text>
            </Pressable>
          </View>
        </View>
      </SafeAreaView>
    );
  }

  static getDerivedStateFromError(error: unknown): State {
    return { hasError: true, error, errorInfo: null };
  }

  private handleRetry = async () => {
    // If the stored session caused the error, it would cause it again after every start.
    if (this.props.clearAuthOnRetry !== false) {
      try {
        await loseSession('a retry after a crash', SIGN_IN_KEYS);
      } catch (error) {
        logError('❌ [ErrorBoundary] Failed to clear storage:', error);
      }
    }
    this.props.onReset?.();
    this.setState(NO_ERROR);
  };
}

const look = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background.primary },
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.lg },
  column: { maxWidth: 400, alignItems: 'center' },
  title: {
    marginBottom: spacing.md,
    textAlign: 'center',
    color: colors.text.primary,
    fontSize: typography.fontSize.xl,
    fontWeight: typography.fontWeight.bold,
  },
  message: {
    marginBottom: spacing.lg,
    textAlign: 'center',
    color: colors.text.secondary,
    fontSize: typography.fontSize.md,
    lineHeight: typography.fontSize.md * typography.lineHeight.relaxed,
  },
  button: {
    minWidth: 120,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    borderRadius: borderRadius.md,
    backgroundColor: colors.primary[500],
  },
  buttonLabel: {
    textAlign: 'center',
    color: colors.text.inverse,
    fontSize: typography.fontSize.md,
    fontWeight: typography.fontWeight.medium,
  },
});
