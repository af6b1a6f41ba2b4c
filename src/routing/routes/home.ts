/**
 * Types the home screen's parameters, which a caller may leave out.
 */
export type HomeRoutes = {
  HomeScreen: { startTutorial?: boolean } | undefined;
};
