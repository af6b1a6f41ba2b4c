type ScrollToTop = (animated: boolean) => void;

let installed: ScrollToTop | undefined;

/** For the logos in the header and the footer. Does nothing while there is no home screen. */
export const homeScrollToTop = (animated = true): void => installed?.(animated);

/** The home screen's side of `homeScrollToTop`. Returns the way out. */
export function installHomeScrollToTop(scroll: ScrollToTop): () => void {
  installed = scroll;
  return () => {
    if (installed === scroll) installed = undefined;
  };
}
