/** The gap below the floating tab bar grows with the window, within bounds. */
export const tabBarBottomOffset = (windowHeight: number) =>
  Math.min(40, Math.max(20, 0.025 * windowHeight)) + 21;
