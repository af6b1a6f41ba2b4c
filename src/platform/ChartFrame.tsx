import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import { colors } from '../config/theme';
import type { ChartFrameProps } from './ChartFrame.types';

/**
 * The library opens an origin that isn't listed here in another app, without calling
 * `onShouldStartLoadWithRequest`.
 */
const EVERY_ORIGIN = ['*'];

export function ChartFrame({ ref, html, label, onMessage, onGone }: ChartFrameProps) {
  const view = useRef<WebView<object>>(null);
  useImperativeHandle(ref, () => ({
    post: (data) =>
      view.current?.injectJavaScript(
        `window.dispatchEvent(new MessageEvent('message', ${JSON.stringify({ data })}));`,
      ),
  }));

  return (
    <WebView<object>
      ref={view}
      source={{ html }}
      style={look.page}
      aria-label={label}
      originWhitelist={EVERY_ORIGIN}
      // Android doesn't call this for frames inside the page, so the vendor's chart still loads.
      onShouldStartLoadWithRequest={({ url }) => url === 'about:blank'}
      // Android doesn't call the check above for a posted form, and the library allows a load that
      // isn't refused within 250 ms. This catches both.
      onLoadStart={({ nativeEvent }) => /^https?:/i.test(nativeEvent.url) && onGone()}
      onOpenWindow={() => undefined}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onRenderProcessGone={onGone}
      nestedScrollEnabled
    />
  );
}

const look = StyleSheet.create({ page: { backgroundColor: colors.background.picture } });
