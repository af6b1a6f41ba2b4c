/** The gap below the floating tab bar. It scales with the window's height, within limits. */
export const tabBarBottomOffset = (windowHeight: number) =>
  Math.min(40, Math.max(20, 0.025 * windowHeight)) + 21;
