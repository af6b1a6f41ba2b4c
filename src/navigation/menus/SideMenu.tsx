/*
 * Slides a panel in from the right edge and lists the content pages in it. The entries are loaded
 * by a hook in the outer component, while the panel with its animation exists only while the menu
 * is open. A chosen entry closes the menu and is then turned into a navigation according to its
 * kind.
 */
import { useEffect, useState } from 'react';
import {
  Animated,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Overlay } from '../../components/dialogs/Overlay';
import { Icon } from '../../components/icons';
import { Spinner } from '../../components/Spinner';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useNativeDriver } from '../../platform/animation';
import { navigate } from '../../routing/navigationRef';
import { getPillarAppRole } from '../../services/content/programme/pillarRules';
import { useMenu } from '../../stores/MenuStore';
import type { SideMenuEntry } from './sideMenuEntries';
import { useCloseOnNavigation } from './useCloseOnNavigation';
import { useSideMenuEntries } from './useSideMenuEntries';

/**
 * The kind decides which other fields an entry has, so each case reads only what its kind carries.
 * A new kind needs a case here, or a press on it would merely close the menu.
 */
function openEntry(entry: SideMenuEntry): void {
  switch (entry.kind) {
    case 'pillar': {
      const { pillar } = entry;
      return navigate('DynamicPillar', { pillarId: pillar._id, appRole: getPillarAppRole(pillar) });
    }
    case 'lineup':
    case 'sitemap': {
      // Title and picture were already settled when the entry was built, including the fallback
      // title and the preference for the large picture, so the screen receives exactly what the
      // menu chose.
      const { kind, title, imageUrl } = entry;
      return navigate('HomeImageDetail', { kind, title, imageUrl });
    }
    case 'faq':
      return navigate('FAQ');
    case 'media':
      return navigate('Media');
  }
}

/** The menu of the festival's content pages, a drawer from the right edge. */
export function SideMenu() {
  const { isMenuOpen } = useMenu();
  // Called before the check for an open menu, so the loaded entries survive closing and can be
  // shown at once on the next opening.
  const content = useSideMenuEntries(isMenuOpen);
  return isMenuOpen ? <Drawer {...content} /> : null;
}

function Drawer({ entries, isLoading }: ReturnType<typeof useSideMenuEntries>) {
  const { t } = useTranslation();
  const { closeMenu } = useMenu();
  useCloseOnNavigation(closeMenu);
  const insets = useSafeAreaInsets();
  // Four fifths of the window, but no more than 400: a window of 390 gives 312, and from 500
  // upwards the limit applies.
  const width = Math.min(400, useWindowDimensions().width * 0.8);
  // Starts one panel width to the right, just out of view. A later change of the window's width
  // doesn't alter this value, which does no harm to the end position, as that is 0 for any width.
  const [offset] = useState(() => new Animated.Value(width));

  useEffect(() => {
    Animated.timing(offset, { toValue: 0, duration: 300, useNativeDriver }).start();
  }, [offset]);

  // Both steps are needed: the menu covers the screens, so the page opened by the second would lie
  // behind it without the first.
  const choose = (entry: SideMenuEntry) => {
    closeMenu();
    openEntry(entry);
  };

  // The pressable area comes before the panel and so lies beneath it, catching presses on the rest
  // of the backdrop. It is kept from screen readers and the tab order, since the labelled close
  // button does the same. The spinner appears only while there is nothing to list; a reload leaves
  // the former entries in place.
  return (
    <Overlay
      transparent
      animationType="none"
      aria-label={t('navigation.menu')}
      onRequestClose={closeMenu}
    >
      <View style={look.backdrop}>
        <Pressable
          style={StyleSheet.absoluteFill}
          onPress={closeMenu}
          accessible={false}
          tabIndex={-1}
        />
        <Animated.View style={[look.panel, { width, transform: [{ translateX: offset }] }]}>
          <View style={[look.header, { paddingTop: Math.max(insets.top, 20) }]}>
            <Touchable
              style={look.close}
              hitSlop={15}
              onPress={closeMenu}
              aria-label={t('navigation.close')}
            >
              <Icon name="close" size={32} color={colors.text.inverse} />
            </Touchable>
          </View>
          <ScrollView contentContainerStyle={look.list} testID="side-menu-entries">
            {isLoading && entries.length === 0 && (
              <Spinner size="small" style={look.row} color={colors.text.inverse} />
            )}
            {entries.map((entry, index) => (
              <Touchable
                key={entry.key}
                style={[look.row, index < entries.length - 1 && look.ruled]}
                onPress={() => choose(entry)}
              >
                <Text style={look.title}>{entry.title}</Text>
              </Touchable>
            ))}
          </ScrollView>
        </Animated.View>
      </View>
    </Overlay>
  );
}

/**
 * The backdrop aligns the panel to the right and clips the part that is still outside during the
 * slide.
 */
const look = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'flex-end',
    overflow: 'hidden',
    backgroundColor: colors.backdrop[50],
  },
  panel: { flex: 1, backgroundColor: colors.background.header },
  header: { paddingHorizontal: 20, paddingBottom: 10, alignItems: 'flex-end' },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  list: { paddingHorizontal: 25, paddingBottom: 50 },
  row: { paddingVertical: 20 },
  ruled: { borderBottomWidth: 1, borderBottomColor: colors.border.line },
  title: { ...font('regular', 21), color: colors.text.inverse },
});
