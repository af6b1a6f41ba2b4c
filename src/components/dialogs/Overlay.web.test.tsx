import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { Text } from 'react-native';

import { Overlay } from './Overlay';

test('the modal that opens last lies on top, whichever was mounted first', () => {
  const page = createRoot(document.createElement('div'));
  const show = (...open: string[]) =>
    flushSync(() =>
      page.render(
        ['question', 'sheet'].map((name) => (
          <Overlay key={name} visible={open.includes(name)}>
            <Text>{name}</Text>
          </Overlay>
        )),
      ),
    );

  show();
  show('sheet');
  show('sheet', 'question');
  expect(document.body.textContent).toBe('sheetquestion');
});
