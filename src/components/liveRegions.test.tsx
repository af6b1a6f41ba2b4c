import { screen } from '@testing-library/react-native';

import { renderScreen } from '../testing/renderScreen';
import { ErrorPanel } from './auth/ErrorPanel';
import { SuccessBanner } from './auth/SuccessBanner';
import { Input } from './forms/Input';
import { Picker } from './forms/Picker';
import { LoadError } from './LoadError';
import { Loading } from './Loading';
import { QRCodeModal } from './qr/QRCodeModal';
import { ScannerFrame } from './qr/ScannerFrame';

// React Native's own, as they decide which properties reach Android. Jest's doubles keep them all.
jest.unmock('react-native/Libraries/Components/View/View');
jest.unmock('react-native/Libraries/Text/Text');

type Host = ReturnType<typeof screen.container.queryAll>[number];

const wordsIn = (part: Host | string): string =>
  typeof part === 'string' ? part : part.children.map(wordsIn).join(' ');

/** Without `collapsable`, a `View` that draws nothing has no live region on a phone. */
const isLiveRegion = ({ type, props }: Host) =>
  props.accessibilityLiveRegion !== undefined &&
  (type === 'RCTText' || props.collapsable === false);

const scanner = { isBusy: false, error: 'Not a booth', onScan: () => undefined };
const nothing = () => undefined;

test.each([
  { news: 'Wrong code', ui: <ErrorPanel message="Wrong code" />, urgency: 'assertive' },
  { news: 'Try later', ui: <LoadError message="Try later" />, urgency: 'assertive' },
  { news: 'Enter a name', ui: <Input error="Enter a name" />, urgency: 'polite' },
  {
    news: 'Choose one',
    ui: <Picker options={[]} onValueChange={nothing} error="Choose one" />,
    urgency: 'polite',
  },
  { news: 'Sent', ui: <SuccessBanner message="Sent" />, urgency: 'polite' },
  { news: 'Loading slots', ui: <Loading message="Loading slots" />, urgency: 'polite' },
  {
    news: 'Not a booth',
    ui: <ScannerFrame title="Scan" hint="Aim" scanner={scanner} />,
    urgency: 'assertive',
  },
  {
    news: '✓ Scanned',
    ui: <QRCodeModal visible scanned onClose={nothing} qrData="A" ticketId="1" />,
    urgency: 'polite',
  },
])('a phone reads "$news" aloud', async ({ news, ui, urgency }) => {
  await renderScreen(ui);
  const regions = screen.container.queryAll(isLiveRegion);
  expect(regions.map((region) => [region.props.accessibilityLiveRegion, wordsIn(region)])).toEqual([
    [urgency, expect.stringContaining(news)],
  ]);
});
