import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import type { ChartFrameProps } from './ChartFrame.types';

/** What this list leaves out, the library would hand to another app instead of asking us. */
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
      // Android doesn't ask for the web pages that a page embeds, such as the vendor's drawing.
      onShouldStartLoadWithRequest={({ url }) => url === 'about:blank'}
      // Nor for a posted form, and the library lets pass what we don't refuse within 250 ms.
      onLoadStart={({ nativeEvent }) => /^https?:/i.test(nativeEvent.url) && onGone()}
      onOpenWindow={() => undefined}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onRenderProcessGone={onGone}
      nestedScrollEnabled
    />
  );
}

const look = StyleSheet.create({ page: { backgroundColor: '#000000' } });
