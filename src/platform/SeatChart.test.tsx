/*
 * Takes the generated page out of the rendered frame and runs its script against a fake document
 * and a fake chart library. Messages that the script posts are collected and fed back to the
 * component, together with forged ones.
 */
import { runInNewContext } from 'node:vm';

import { fireEvent, render, screen } from '@testing-library/react-native';

import { SeatChart } from './SeatChart';

/**
 * Tries to end the script element, open a comment, break a line and close both kinds of quotes.
 */
const HOSTILE = '</script><script>alert(1)</script><!--\u2028"\'';

test('escapes untrusted values in the page, and ignores messages without its token', async () => {
  const events = { onRendered: jest.fn(), onSelected: jest.fn(), onDeselected: jest.fn() };
  const settings = { scriptUrl: HOSTILE, configuration: { event: HOSTILE }, objectColor: 'null' };
  await render(<SeatChart settings={settings} label="Seats" onGone={jest.fn()} {...events} />);
  const frame = screen.getByTestId('chart-frame');

  // Like a browser, this ends the script at the first closing tag, even one inside a string.
  const [, source = ''] = /<script>(.*?)<\/script/s.exec(frame.props.html as string) ?? [];
  // Stands for the script element that the page creates. Nothing is loaded, so the test calls
  // `onload` itself.
  const script = { src: '', onload: () => undefined };
  const told: string[] = [];
  let given = { event: '', onObjectSelected: (_object: object) => undefined };
  // Keeps the configuration, through which the test later plays the chart's selection.
  class SeatingChart {
    constructor(configuration: typeof given) {
      given = configuration;
    }
    render() {}
  }
  runInNewContext(source, {
    document: { createElement: () => script, head: { appendChild: jest.fn() } },
    window: {
      addEventListener: jest.fn(),
      seatsio: { SeatingChart },
      ReactNativeWebView: { postMessage: (text: string) => told.push(text) },
    },
  });
  script.onload();
  expect([script.src, given.event]).toEqual([HOSTILE, HOSTILE]);

  given.onObjectSelected({ label: 'A-1' });
  // Well-formed, but without the token, so B-2 must not arrive. The lone brace isn't even JSON.
  const forged = JSON.stringify({ event: 'selected', value: { label: 'B-2' } });
  for (const text of ['{', forged, ...told]) await fireEvent(frame, 'message', text);
  expect(events.onSelected.mock.calls).toEqual([[{ label: 'A-1' }]]);
});
