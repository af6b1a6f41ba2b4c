/*
 * Holds the sets of options that stack screens share for their transitions, gestures and headers.
 * The larger sets spread smaller ones and add to them, so a change to a base set reaches each set
 * built on it. `satisfies` checks every set against the navigator's type without widening its
 * literal values.
 */
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

import { FONT_FAMILIES } from '../config/fonts';
import { colors } from '../config/theme';

export const slide = {
  gestureEnabled: true,
  animation: 'slide_from_right',
} satisfies NativeStackNavigationOptions;

/**
 * Lets the swipe back start anywhere on the screen instead of only at its edge.
 */
export const slideFull = {
  ...slide,
  fullScreenGestureEnabled: true,
} satisfies NativeStackNavigationOptions;

/** Disables the swipe back, for screens that are left by their own buttons only. */
export const locked = { gestureEnabled: false } satisfies NativeStackNavigationOptions;

/**
 * Combines the upward entrance with the blocked swipe, so such a screen can't be dragged away.
 */
export const riseLocked = {
  ...locked,
  animation: 'slide_from_bottom',
} satisfies NativeStackNavigationOptions;

/** The previous screen stays visible behind this one. */
export const sheet = { presentation: 'transparentModal' } satisfies NativeStackNavigationOptions;

export const sheetFade = { ...sheet, animation: 'fade' } satisfies NativeStackNavigationOptions;

export const topUpDetail = {
  animation: 'slide_from_bottom',
  contentStyle: { backgroundColor: colors.background.primary },
} satisfies NativeStackNavigationOptions;

/**
 * A function, because the title depends on the caller; the other sets are constants. It inherits
 * the full-screen swipe back along with the slide.
 */
export const inbox = (title: string) =>
  ({
    ...slideFull,
    title,
    headerShown: true,
    headerStyle: { backgroundColor: colors.background.header },
    headerTintColor: colors.text.inverse,
    headerTitleStyle: { fontFamily: FONT_FAMILIES.tungsten.medium, fontSize: 30 },
    headerTitleAlign: 'left',
    headerShadowVisible: false,
    headerBackVisible: true,
    headerBackTitle: 'Back',
  }) satisfies NativeStackNavigationOptions;

/** A thin line separates the content from the header. */
export const underLine = {
  gestureEnabled: true,
  fullScreenGestureEnabled: true,
  contentStyle: { borderTopWidth: 1, borderTopColor: colors.text.inverse },
} satisfies NativeStackNavigationOptions;
