/*
 * Keeps the side menu's entries in state and refreshes them in the background. Opening the menu
 * and changing the language both start a load, and loads may overlap, so each takes a number and
 * only the one with the highest number may write its result. A failed load is logged and leaves
 * the entries untouched.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { i18n, useTranslation } from '../../i18n/i18n';
import { sanityService } from '../../services/content/sanityService';
import { languageService } from '../../services/user/languageService';
import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { buildSideMenuEntries, type SideMenuEntry } from './sideMenuEntries';

/** How long the loaded menu entries wait for the request that tells whether there is media news. */
const MEDIA_WAIT_MS = 5000;

/** Resolves with undefined on a failure. */
async function loadSideMenuContent(): Promise<SideMenuEntry[] | undefined> {
  const language = languageService.getCurrentLanguage();
  try {
    // Started before the other requests so that all three run side by side. Its own `catch` turns
    // a failure into "no media news", so it can't make the whole load fail.
    const media = sanityService.hasMediaNews(language).catch(() => false);
    const [pillars, activeEvent] = await Promise.all([
      sanityService.getAllContentPillarsComplete(language),
      sanityService.getActiveEvent(language),
    ]);
    return buildSideMenuEntries({
      pillars,
      mediaNewsAvailable: (await answerWithin(media, MEDIA_WAIT_MS)) ?? false,
      activeEvent,
      faqTitle: i18n.t('sideMenu.faq'),
      mediaTitle: i18n.t('sideMenu.mediaAndNews'),
      lineupFallback: i18n.t('homeScreen.lineup'),
      sitemapFallback: i18n.t('homeScreen.sitemap'),
    });
  } catch (error) {
    logError('Failed to load side menu content:', error);
    return undefined;
  }
}

/** Loads on opening and on a change of language. The former entries stay visible meanwhile. */
export function useSideMenuEntries(isOpen: boolean) {
  const { language } = useTranslation().i18n;
  const [entries, setEntries] = useState<SideMenuEntry[]>([]);
  const [hasAnswer, setHasAnswer] = useState(false);
  // Resets during rendering, so the next opening counts as loading again. The check of `hasAnswer`
  // keeps this from repeating endlessly.
  if (!isOpen && hasAnswer) setHasAnswer(false);
  const newest = useRef(0);

  const load = useEffectEvent(() => {
    // A closed menu that has never been filled needs no reload when the language changes; one with
    // entries does, or it would reopen in the former language.
    if (!isOpen && entries.length === 0) return;
    const number = (newest.current += 1);
    void loadSideMenuContent().then((loaded) => {
      if (number !== newest.current) return;
      // A failure still counts as an answer, which ends the loading state even though no entries
      // were set.
      if (loaded) setEntries(loaded);
      setHasAnswer(true);
    });
  });
  useEffect(() => {
    if (isOpen) load();
  }, [isOpen]);
  useEffect(() => load(), [language]);

  return { entries, isLoading: !hasAnswer };
}
