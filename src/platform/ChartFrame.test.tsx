/*
 * Renders the frame over a mocked native view and plays both sides of the bridge. Scripts that the
 * component injects are captured and run in a bare context, and native events are fired by hand.
 * The test then checks what reaches the page, the callbacks and the native module.
 */
import { runInNewContext } from 'node:vm';

import { fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Linking } from 'react-native';

import { ChartFrame } from './ChartFrame';
import type { ChartFrameHandle } from './ChartFrame.types';

/**
 * Tests the phone's component with the library's own JavaScript; only the native module is mocked.
 */

const mockNative = { injectJavaScript: jest.fn(), shouldStartLoadWithLockIdentifier: jest.fn() };

jest.unmock('./ChartFrame');
// Jest moves these mocks above `mockNative`, so the wrappers look it up only when they are called.
jest.mock('react-native-webview/lib/NativeRNCWebViewModule', () => ({
  shouldStartLoadWithLockIdentifier: (...given: unknown[]) =>
    mockNative.shouldStartLoadWithLockIdentifier(...given),
}));
jest.mock('react-native-webview/lib/RNCWebViewNativeComponent', () => ({
  __esModule: true,
  default: 'RNCWebView',
  Commands: { injectJavaScript: (_view: unknown, js: string) => mockNative.injectJavaScript(js) },
}));

test('exchanges messages with the page, and ends when the page navigates away', async () => {
  const ref = createRef<ChartFrameHandle>();
  const events = { onMessage: jest.fn(), onGone: jest.fn() };
  await render(<ChartFrame ref={ref} html="<p>" label="Seats" {...events} />);
  const tell = (name: string, nativeEvent: object) =>
    fireEvent(screen.getByLabelText('Seats'), name, { nativeEvent });

  // Pasted unescaped between quotes, this text would end the string and call `alert`.
  const text = '"); alert(1); ("\u2028';
  const dispatchEvent = jest.fn();
  const MessageEvent = jest.fn();
  ref.current?.post(text);
  const [script] = mockNative.injectJavaScript.mock.lastCall as [string];
  // The context holds only `window` and `MessageEvent`, so an `alert` that got through would
  // throw.
  runInNewContext(script, { window: { dispatchEvent }, MessageEvent });
  expect(MessageEvent.mock.calls).toEqual([['message', { data: text }]]);
  await tell('message', { data: text });
  expect(events.onMessage).toHaveBeenCalledWith(text);

  for (const url of ['https://elsewhere.example/', 'intent://pay']) {
    await tell('shouldStartLoadWithRequest', { url, lockIdentifier: 1 });
    // `false` refuses the load, and 1 is the lock identifier from the event.
    expect(mockNative.shouldStartLoadWithLockIdentifier).toHaveBeenLastCalledWith(false, 1);
  }
  // The library asks this before it hands a link to another app.
  expect(Linking.canOpenURL).not.toHaveBeenCalled();

  // The start of the page's own load must not count as leaving; an http(s) address does.
  await tell('loadingStart', { url: 'about:blank' });
  expect(events.onGone).not.toHaveBeenCalled();
  await tell('loadingStart', { url: 'https://elsewhere.example/' });
  expect(events.onGone).toHaveBeenCalledTimes(1);
});
