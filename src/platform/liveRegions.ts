/**
 * Spread one of these over a `Text` or `View` whose words appear or change without a change of
 * screen, so that they are read aloud. An alert interrupts what is being read, a status waits.
 *
 * React Native leaves out a `View` that draws nothing, and its live region with it, unless
 * `collapsable` is false. There is no role, because TalkBack would read an alert's words twice.
 */
export const ALERT = { accessibilityLiveRegion: 'assertive', collapsable: false } as const;
export const STATUS = { accessibilityLiveRegion: 'polite', collapsable: false } as const;
