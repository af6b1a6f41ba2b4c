type ScrollToTop = (animated: boolean) => void;

let installed: ScrollToTop | undefined;

/**
 * Scrolls the home screen up, for a tap on the logo in the header or the footer. Does nothing while
 * no home screen is mounted.
 */
export const homeScrollToTop = (animated = true): void => installed?.(animated);

/** Called by the home screen to register its scroll function. Returns the unregister function. */
export function installHomeScrollToTop(scroll: ScrollToTop): () => void {
  installed = scroll;
  return () => {
    if (installed === scroll) installed = undefined;
  };
}
