/*
 * Lays up to three round buttons in a fan above the bottom centre of the screen for as long as the
 * store reports the menu as visible. The inner menu is mounted only during that time, so each
 * opening starts with a fresh animation value and a fresh navigation listener. The list of actions
 * is data: every item brings its own position, icon, label and command, and the menu draws all
 * items alike. A press first closes the menu and then runs the item's command.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Animated, Easing, Pressable, StyleSheet, Text } from 'react-native';

import { MerchBagIcon, ScanQrIcon, UpgradeTicketIcon } from '../../components/actionIcons';
import { useOpenUpgrades } from '../../components/commerce/useOpenUpgrades';
import { Overlay } from '../../components/dialogs/Overlay';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useNativeDriver } from '../../platform/animation';
import { navigate } from '../../routing/navigationRef';
import { useActionMenu } from '../../stores/ActionMenuStore';
import { useRequireAuth } from '../../stores/AuthStore';
import { useCloseOnNavigation } from './useCloseOnNavigation';

const INK = '#333333';
/**
 * The circle and its centring both derive from this: half of 80 gives the corner radius of 40 and
 * the left margin of -40.
 */
const BUTTON_SIZE = 80;

interface Action {
  /**
   * Serves as the React key as well as the accessible label, so two actions must not share a name.
   */
  name: string;
  /** The offset from the bottom centre of the menu. */
  offset: { x: number; y: number };
  icon: ReactNode;
  label: ReactNode;
  run: () => void;
}

/** The menu of round buttons that the tab bar's centre button opens. */
export function ActionMenuOverlay() {
  return useActionMenu().isMenuVisible ? <ActionMenu /> : null;
}

/**
 * Rebuilds the list on each render, so the texts follow the language. The visible labels replace a
 * separator with a line break, and `replace` with a string changes the first match only, so a
 * label gets at most one break here. The accessible name keeps the unbroken text.
 */
function useActions(): Action[] {
  const { t } = useTranslation();
  const hasAccount = useRequireAuth();
  const openUpgrades = useOpenUpgrades();

  // The outer two buttons mirror each other at 90 to either side, and the middle one sits 50
  // higher. A negative y moves a button up: with the anchor's bottom of 40, the middle button ends
  // 150 above the bottom edge.
  return [
    {
      name: t('navigation.upgradeTicket'),
      offset: { x: -90, y: -60 },
      icon: <UpgradeTicketIcon width={24} height={24} color={INK} />,
      label: (
        <Text style={look.longLabel} numberOfLines={2} adjustsFontSizeToFit minimumFontScale={0.8}>
          {t('navigation.upgradeTicket').replace(' / ', ' /\n')}
        </Text>
      ),
      run: () => void openUpgrades(),
    },
    {
      name: t('navigation.scanQRCode'),
      offset: { x: 0, y: -110 },
      icon: <ScanQrIcon width={28} height={28} color={INK} />,
      label: <Text style={look.label}>{t('navigation.scanQRCode')}</Text>,
      // Guests can't scan; the top-up list shows them the prompt to sign in.
      run: () => (hasAccount ? navigate('TriggerCodeScan') : navigate('TopUpList', {})),
    },
    {
      name: t('navigation.merchPreview'),
      offset: { x: 90, y: -60 },
      icon: <MerchBagIcon width={28} height={28} color={INK} />,
      label: <Text style={look.label}>{t('navigation.merchPreview').replace(' ', '\n')}</Text>,
      run: () => navigate('ShopCollections'),
    },
  ];
}

function ActionMenu() {
  const { t } = useTranslation();
  const { closeMenu } = useActionMenu();
  useCloseOnNavigation(closeMenu);
  const actions = useActions();
  // The initialiser runs once per mount, so renders during the animation keep using the same
  // value.
  const [entrance] = useState(() => new Animated.Value(0));
  // The easing overshoots: after about 180 ms the value peaks near 1.08, and the interpolation
  // continues past its range to a scale of about 1.04 before settling at 1. The scale stands last
  // in the transform, so it doesn't shrink the offsets.
  const scale = entrance.interpolate({ inputRange: [0, 1], outputRange: [0.5, 1] });

  useEffect(() => {
    const easing = Easing.out(Easing.back(1.5));
    Animated.timing(entrance, { toValue: 1, duration: 300, easing, useNativeDriver }).start();
  }, [entrance]);

  return (
    <Overlay transparent aria-label={t('navigation.quickActions')} onRequestClose={closeMenu}>
      <Pressable
        role="button"
        aria-label={t('navigation.close')}
        style={look.backdrop}
        onPress={closeMenu}
      />
      {actions.map(({ name, offset, icon, label, run }) => (
        <Animated.View
          key={name}
          style={[
            look.anchor,
            {
              opacity: entrance,
              transform: [{ translateX: offset.x }, { translateY: offset.y }, { scale }],
            },
          ]}
        >
          <Touchable
            style={look.button}
            aria-label={name}
            onPress={() => {
              // Closing doesn't rely on the navigation listener, because a command need not change
              // the navigation state at once.
              closeMenu();
              run();
            }}
          >
            {icon}
            {label}
          </Touchable>
        </Animated.View>
      ))}
    </Overlay>
  );
}

const look = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: colors.backdrop[85] },
  anchor: { position: 'absolute', bottom: 40, left: '50%', marginLeft: -BUTTON_SIZE / 2 },
  button: {
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    gap: 2,
    paddingHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BUTTON_SIZE / 2,
    backgroundColor: colors.background.card,
    boxShadow: '0 4px 4.65px rgba(0, 0, 0, 0.3)',
  },
  label: { ...font('semibold', 10), marginTop: 2, color: INK, textAlign: 'center' },
  longLabel: { ...font('semibold', 8, 10), width: 64, color: INK, textAlign: 'center' },
});
