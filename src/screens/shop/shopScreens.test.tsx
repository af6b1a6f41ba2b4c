/*
 * Tests the shop's screens together, from scanning a collection's code through picking and
 * submitting to the list of earlier wishlists. The screens run in a native stack under the
 * wishlist provider, while a fake back end answers from the `answers` table and logs the requests
 * in `sent`. `beforeEach` fills the table for a submission that succeeds. A test overrides single
 * entries, before `start` or in mid-flow, and then checks the texts, the routes and the requests.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';

import { showAppAlert } from '../../components/dialogs/AppAlert';
import { queryClient } from '../../config/queryClient';
import { i18n } from '../../i18n/i18n';
import * as routing from '../../routing/navigationRef';
import { apiClient } from '../../services/api/apiClient';
import { sanityService } from '../../services/content/sanityService';
import { stateRegistry } from '../../services/session/stateRegistry';
import { startNewSession } from '../../services/session/storedSession';
import { readWishlists } from '../../services/shop/shopRecords';
import { WishlistProvider } from '../../stores/WishlistStore';
import {
  answerWith,
  type FakeAnswer,
  heldAnswer,
  NOT_ACCEPTED,
  type SentRequest,
} from '../../testing/fakeBackEnd';
import { fakeCms, startAfresh } from '../../testing/fakeCms';
import { MEI, type Surroundings, TestProviders } from '../../testing/renderScreen';
import { tapTwice } from '../../testing/tapTwice';
import { MyWishlistScreen } from './MyWishlistScreen';
import { ScanMockScreen } from './ScanMockScreen';
import { ShopProductListScreen } from './ShopProductListScreen';
import { WishlistDetailScreen } from './WishlistDetailScreen';
import { WishlistResultScreen } from './WishlistResultScreen';
import { WishlistSummaryScreen } from './WishlistSummaryScreen';

// Draws the code as plain text, so that tests can look for words such as `QR ab12cd`. Jest hoists
// this call above the imports, so the factory has to load `Text` itself.
jest.mock('../../components/qr/QrCode', () => {
  const { Text } = jest.requireActual('react-native');
  return { QrCode: ({ text }: { text: string }) => <Text>QR {text}</Text> };
});

startAfresh();

/**
 * `navigate` isn't taken out here, because `beforeEach` replaces it on the module object. A
 * reference taken now would still be the original function.
 */
const { getCurrentRouteName, navigationRef } = routing;

/**
 * Builds a product with its variants nested in `edges` and `node`. Each entry of `sizes` becomes a
 * variant, and its value says whether it's for sale: `{ S: false, M: true }` gives `Tee-S`, which
 * is sold out, and `Tee-M`. The price is a string.
 */
const product = (
  title: string,
  fields: object = {},
  sizes: Record<string, boolean> = { 'Default Title': true },
) => ({
  id: title,
  title,
  variants: {
    edges: Object.entries(sizes).map(([size, availableForSale]) => ({
      node: { id: `${title}-${size}`, title: size, price: '50.00', availableForSale },
    })),
  },
  ...fields,
});

/**
 * Each product stands for a case: Tee has one size that is sold out, Pin can't be ordered alone,
 * Towel is sold out altogether, and Ghost has no variants and so gets no card.
 */
const PRODUCTS = [
  product('Tee', { productType: 'tee' }, { S: false, M: true, L: true }),
  product('Cap', { productType: 'cap' }),
  product('Pin', { bundleOnly: true }),
  product('Towel', {}, { Blue: false }),
  product('Ghost', {}, {}),
];
const SHORE = { collectionHandle: 'shore', collectionTitle: 'Shore Leave' };
/**
 * These keys must have the form that `callOf` builds, method, space and path, or else the request
 * finds no answer.
 */
const CREATE = 'post /api/shop/wishlist';
const QR = 'post /api/shop/wishlist/w/qr';
const LIST = 'get /api/shop/wishlist';

/**
 * An entry can be a promise, which keeps the request open until the test settles it.
 */
let answers: Record<string, FakeAnswer | Promise<FakeAnswer>>;
let sent: SentRequest[];
const callOf = ({ method, url }: SentRequest) => `${method} ${url}`;
const calls = (call: string) => sent.filter((request) => callOf(request) === call);
const stock = (maxPerOrder: number) => ({
  body: { products: PRODUCTS, collection: { maxPerOrder } },
});

beforeEach(() => {
  fakeCms([]);
  // In this test, all screens are on one stack.
  jest
    .spyOn(routing, 'navigate')
    .mockImplementation((...to) => navigationRef.navigate(...(to as never)));
  jest.spyOn(sanityService, 'getWishlistRules').mockResolvedValue(null);
  answers = {
    'get /api/shop/products': stock(3),
    [CREATE]: { body: { wishlist: { wishlist_id: 'w' } } },
    [QR]: { body: { qrData: { qr_token: 'ab12cd' } } },
  };
  // The table is read at each request, so a test can change an entry between two requests. A call
  // without an entry gets undefined, which stands for a connection that failed.
  sent = answerWith(apiClient, (request) => answers[callOf(request)]);
});

const Stack = createNativeStackNavigator();
/**
 * `Start` draws nothing. As the first route, it's where a visitor ends up after going back out of
 * the shop.
 */
const SCREENS = {
  Start: () => null,
  ScanMock: ScanMockScreen,
  ShopProductList: ShopProductListScreen,
  WishlistSummary: WishlistSummaryScreen,
  WishlistResult: WishlistResultScreen,
  WishlistLanding: MyWishlistScreen,
  WishlistDetail: WishlistDetailScreen,
};

/**
 * Navigates inside an async `act`, so that the new screen has rendered and its effects have run
 * before the test goes on.
 */
const open = (name: keyof typeof SCREENS, params?: object) =>
  act(async () => navigationRef.navigate(...([name, params] as never)));
const goBack = () => act(async () => navigationRef.goBack());
/**
 * Waits until the button appears, so callers needn't wait for the screen first. It fails if more
 * than one button has a matching name.
 */
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));

/**
 * Renders the stack on `Start` and only then opens the screen, so that there's a route to go back
 * to. The user gets an `_sfId`, which submitting needs. `around` is spread after it and can take
 * it away again, as `{ user: MEI }` does.
 */
async function start(name: keyof typeof SCREENS, params?: object, around: Surroundings = {}) {
  await render(
    <TestProviders user={{ ...MEI, _sfId: '003' }} {...around}>
      <WishlistProvider onRefusal={showAppAlert}>
        <NavigationContainer ref={navigationRef}>
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            {Object.entries(SCREENS).map(([route, component]) => (
              <Stack.Screen key={route} name={route} component={component as ComponentType} />
            ))}
          </Stack.Navigator>
        </NavigationContainer>
      </WishlistProvider>
    </TestProviders>,
  );
  await open(name, params);
}

/**
 * Needs the product list on screen. It adds the size and quantity that are preselected: for Tee
 * that's one piece of M, since S is sold out.
 */
async function add(title: string) {
  await press(new RegExp(title));
  await press('Add to Wishlist');
}

/**
 * Closes the alert too, so that the test can go on with the screen below it.
 */
async function expectAlert(words: string | RegExp) {
  await screen.findByText(words);
  await press('OK');
}

describe('the entrance to a collection', () => {
  // `fireEvent` turns the name `scan` into a call of the `onScan` handler.
  const scan = (text: string) => fireEvent(screen.getByTestId('qr-camera'), 'scan', text);

  test('opens for its code with spaces around it, even offline, but the case must match', async () => {
    // No answer is set for the list of wishlists, so that request fails, which is the offline
    // case.
    await start('ScanMock', { ...SHORE, qrCodeSecret: 'Ahoy' });
    await scan('ahoy');
    await screen.findByText(/Invalid QR code/);
    // The scanner's prompt comes back without a tap, but only after a while. Hence the longer wait
    // here and the longer limit for the whole test.
    await screen.findByText('Scan Wishlist QR Code', {}, { timeout: 10_000 });
    await scan(' Ahoy\n');
    await screen.findByText('Create your Wishlist');
    await goBack();
    // A single step back leads to `Start`, without passing the scanner again.
    expect(getCurrentRouteName()).toBe('Start');
  }, 60_000);

  test('opens although the old wishlist could not be deleted', async () => {
    answers[LIST] = { body: { wishlists: [{ wishlist_id: 'w', collection_handle: 'shore' }] } };
    // `SHORE` has no `qrCodeSecret`, so nothing has to be scanned. The question comes because the
    // list holds a wishlist for the same collection.
    await start('ScanMock', SHORE);
    await press('Yes, Continue');
    await screen.findByText('Create your Wishlist');
    // The delete request has no entry in the table and so fails, but it must have been sent.
    expect(calls('delete /api/shop/wishlist/w')).toHaveLength(1);
  });

  test('offers no wishlist for deletion if a push message named no collection', async () => {
    // This is the same list that brings up the question in the test above. Without a
    // `collectionHandle`, nothing in it can match.
    answers[LIST] = { body: { wishlists: [{ wishlist_id: 'w', collection_handle: 'shore' }] } };
    await start('ScanMock', {});
    await screen.findByText('Create your Wishlist');
  });

  test('opens nothing after the visitor has left', async () => {
    const { answer, give } = heldAnswer();
    answers[LIST] = answer;
    await start('ScanMock', SHORE);
    await press('Back');
    // An empty list would open the collection if the visitor were still waiting. After Back, it
    // must change nothing.
    await act(async () => give({ body: { wishlists: [] } }));
    expect(getCurrentRouteName()).toBe('Start');
  });
});

describe('picking', () => {
  test('lists products that have variants, by type, and selects a size that is for sale', async () => {
    await start('ShopProductList', SHORE);
    expect(await screen.findAllByTestId('product-card')).toHaveLength(4);
    expect(screen.getByRole('button', { name: /Towel/ })).toBeDisabled();
    await fireEvent.press(screen.getByRole('tab', { name: 'TEE' }));
    // Only Tee has the type `tee`. `getByTestId` fails if it finds several cards, so this also
    // proves that the tab filters the list.
    await fireEvent.press(screen.getByTestId('product-card'));
    // S comes first but is sold out, so M is selected.
    expect(screen.getByRole('radio', { name: 'M' })).toBeChecked();

    // The quantity starts at 1. Two taps bring it to the limit of 3, and the third brings the
    // alert and leaves it at 3, the number that the summary button shows below.
    for (let taps = 0; taps < 3; taps += 1) await press('Increase quantity');
    await expectAlert(/^Limit reached — a maximum of 3 items/);
    await press('Add to Wishlist');
    expect(screen.getByText('View Wishlist Summary (3)')).toBeTruthy();
  });

  test('a double tap on Add adds once', async () => {
    await start('ShopProductList', SHORE);
    await press(/Cap/);
    await tapTwice('Add to Wishlist');
    // The button counts pieces, so a second add would make it 2.
    expect(screen.getByText('View Wishlist Summary (1)')).toBeTruthy();
  });

  test('a bundle item needs a regular one, to be added and to be submitted', async () => {
    await start('ShopProductList', SHORE);
    await add('Pin');
    await expectAlert('Bundle Item');
    await press('Close');
    await add('Cap');
    await add('Pin');
    await open('WishlistSummary');
    expect(screen.getByRole('button', { name: 'Submit' })).toBeEnabled();
    // Cap was added before Pin, so the first minus button is Cap's. Its quantity falls from 1 to 0
    // and the line goes, which leaves the bundle item alone and blocks submitting.
    await fireEvent.press(screen.getAllByTestId('quantity-minus')[0]!);
    expect(screen.getAllByTestId('wishlist-line')).toHaveLength(1);
    expect(screen.getByRole('button', { name: 'Submit' })).toBeDisabled();
  });

  test('lines from another collection count against the new limit until they are lowered', async () => {
    await start('ShopProductList', SHORE);
    await add('Cap');
    await add('Cap');
    await goBack();
    // Two caps fit the first collection's limit of 3. The next collection allows 1, so the same
    // two are over the limit until one is taken off.
    answers['get /api/shop/products'] = stock(1);
    await open('ShopProductList', { collectionHandle: 'galley', collectionTitle: 'Galley' });
    await open('WishlistSummary');
    await screen.findByText(/over a purchase limit/);
    expect(screen.getByRole('button', { name: 'Submit' })).toBeDisabled();
    await press('Decrease quantity');
    expect(screen.getByRole('button', { name: 'Submit' })).toBeEnabled();
  });

  // Each case empties the wishlist and ends on the product list. After a submission one step back
  // is enough, since the result has replaced the summary.
  test.each<[string, () => Promise<unknown>]>([
    [
      'cleared',
      async () => {
        await press('Clear my List');
        await press('Clear');
      },
    ],
    [
      'submitted',
      async () => {
        await open('WishlistSummary');
        await press('Submit');
        await screen.findByText('QR ab12cd');
        await goBack();
      },
    ],
    ['cleared by a sign-out', () => act(() => stateRegistry.clearAll())],
  ])('after a wishlist was %s, the next one has the limit and the collection', async (_, empty) => {
    await start('ShopProductList', SHORE);
    await add('Cap');
    await empty();
    expect(screen.queryByText('Clear my List')).toBeNull();
    expect(screen.getByText(/^A maximum of 3 items/)).toBeTruthy();

    await add('Tee');
    await open('WishlistSummary');
    await press('Submit');
    // The short code is the first four characters of the token `ab12cd`, in capitals.
    await screen.findByText('#AB12');
    // The last creation is checked because the submitted case has sent one before. The price
    // `'50.00'` goes out as the number 50.
    expect(calls(CREATE).at(-1)?.body).toMatchObject({
      items: [{ variantId: 'Tee-M', quantity: 1, price: 50 }],
      metadata: { collection_handle: 'shore', collection_title: 'Shore Leave' },
    });
  });
});

describe('submitting', () => {
  // Taps Submit twice, so the tests that count requests cover the double tap as well.
  async function submitCap(around?: Surroundings) {
    await start('ShopProductList', SHORE, around);
    await add('Cap');
    await open('WishlistSummary');
    await tapTwice('Submit');
  }

  /** Returns a function that answers the request. */
  async function submitSlowly() {
    // Holds the second request of a submission: the wishlist has been created, but its QR code is
    // still awaited.
    const { answer, give } = heldAnswer();
    answers[QR] = answer;
    await submitCap();
    // The token is at the top level here, whereas the default answer has it inside `qrData`. Both
    // forms have to work.
    return () => act(async () => give({ body: { qr_token: 'ab12cd' } }));
  }

  test.each(NOT_ACCEPTED)('%j keeps the list, and is not sent again', async (answer) => {
    answers[CREATE] = answer;
    await submitCap();
    await expectAlert('Something went wrong');
    expect(screen.getByTestId('wishlist-line')).toBeTruthy();
    // One creation despite the double tap, and no request for a QR code, as there's no wishlist to
    // get one for.
    expect([calls(CREATE).length, calls(QR).length]).toEqual([1, 0]);
  });

  // A row holds the expected message, the answers that replace the good ones, and the
  // surroundings. The first row fails before anything is sent, for want of an `_sfId`. The next
  // two fail at the creation and the last two at the QR code.
  test.each<[string, typeof answers, Surroundings?]>([
    ['User ID not found', {}, { user: MEI }],
    ['Sold out', { [CREATE]: { status: 400, body: { error: 'Sold out' } } }, {}],
    ['No wishlist_id in response', { [CREATE]: { body: { wishlist: {} } } }, {}],
    ['Failed to get wishlist QR', { [QR]: { status: 500, body: '<html></html>' } }, {}],
    ['Failed to generate QR Code token', { [QR]: { body: { qr_token: '' } } }, {}],
  ])('"%s" keeps the list', async (message, failing, around) => {
    Object.assign(answers, failing);
    await submitCap(around);
    await expectAlert(message);
    // A variant named `Default Title` is shown as One Size.
    expect(screen.getByTestId('wishlist-line')).toHaveTextContent(/CapSize One Size/);
    expect(screen.getByRole('button', { name: 'Submit' })).toBeEnabled();
  });

  test('is sent once, the result shows what was sent, and what was picked meanwhile stays', async () => {
    const answer = await submitSlowly();
    await press('Submit');
    // One Cap is on its way. The list now rises to two, and a Tee joins it. Success takes off just
    // the one that was sent, which leaves one Cap and one Tee, the 2 in the summary button.
    await press('Increase quantity');
    await goBack();
    await add('Tee');
    await answer();
    // The result shows the one Cap that was sent, although the list held two when the answer came.
    await screen.findByText('Qty 1');
    expect(calls(CREATE)).toHaveLength(1);

    await goBack();
    await press('View Wishlist Summary (2)');
    await press('Submit');
    await waitFor(() => expect(calls(CREATE)).toHaveLength(2));
    expect(calls(CREATE)[1]?.body).toMatchObject({
      items: [
        { variantId: 'Cap-Default Title', quantity: 1 },
        { variantId: 'Tee-M', quantity: 1 },
      ],
      metadata: { collection_handle: 'shore' },
    });
  });

  // The array holds the routes expected above `Start`. If another screen covers the summary, the
  // summary is still mounted, so the result takes its place underneath. After leaving the shop
  // nothing opens, and after a sign-out the stack stays as it was.
  test.each<[string, () => Promise<unknown>, string[]]>([
    ['going back', goBack, ['ShopProductList', 'WishlistResult']],
    [
      'going back and submitting again',
      async () => {
        // The summary opened here is a new screen, and its Submit sends nothing while the first
        // request runs. When the answer comes, this summary is left before the result opens.
        await goBack();
        await open('WishlistSummary');
        await press('Submit');
      },
      ['ShopProductList', 'WishlistResult'],
    ],
    [
      'a message that opened another screen',
      () => open('WishlistLanding'),
      ['ShopProductList', 'WishlistResult', 'WishlistLanding'],
    ],
    [
      'leaving the shop',
      async () => {
        await goBack();
        await goBack();
      },
      [],
    ],
    ['a sign-out', async () => startNewSession(), ['ShopProductList', 'WishlistSummary']],
  ])('the screens after an answer that arrives after %s', async (_case, meanwhile, screens) => {
    const answer = await submitSlowly();
    await meanwhile();
    await answer();
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual([
      'Start',
      ...screens,
    ]);
    expect(calls(CREATE)).toHaveLength(1);
  });
});

describe('earlier wishlists', () => {
  const record = { wishlist_id: 'w', qr_code_token: 'old-token', status: 'ACTIVE' };
  // The detail screen takes the parsed wishlist as its parameter, while the fake answers carry the
  // raw record.
  const [wishlist] = readWishlists([record]);

  test('a guest sees the sign-in prompt, and no request is sent', async () => {
    await start('WishlistLanding', undefined, { user: null, session: { isGuest: true } });
    await screen.findByText('Join Us Now!');
    expect(sent).toEqual([]);
  });

  test('the list is loaded again on return from a wishlist, and keeps its cards meanwhile', async () => {
    answers[LIST] = { body: { wishlists: [record] } };
    await start('WishlistLanding');
    await screen.findByText('#OLD-');
    await open('WishlistDetail', { wishlist });
    const { answer, give } = heldAnswer();
    // The second load is held, so that the test can look at the screen while it runs. The card
    // from the first load must still be there.
    answers[LIST] = answer;
    await goBack();
    await waitFor(() => expect(calls(LIST)).toHaveLength(2));
    expect(screen.getByText('#OLD-')).toBeTruthy();
    await act(async () => give({ body: { wishlists: [{ ...record, status: 'COMPLETED' }] } }));
    await screen.findByText('Used at the till');
  });

  test('a failed load shows an error instead of an empty list, and keeps the cards of an earlier one', async () => {
    await start('WishlistLanding');
    // The first load fails because the list has no answer yet, and there are no earlier cards to
    // fall back on.
    await screen.findByText(/^Connection issue/);
    answers[LIST] = { body: { wishlists: [record] } };
    await press('Retry');
    await screen.findByText('#OLD-');

    answers[LIST] = undefined;
    await open('WishlistDetail', { wishlist });
    await goBack();
    // The three loads are the failed one, the retry, and the one on return, which fails again.
    await waitFor(() => expect(calls(LIST)).toHaveLength(3));
    expect(await screen.findByText('#OLD-')).toBeTruthy();
  });

  const REFUSED = { status: 403 };

  // The last number counts the alerts. A missing answer is reported only if there's no code to
  // show, but a refusal is reported even when the old code is there.
  test.each([
    ['no answer', undefined, 'old-token', 0],
    ['no answer, and no code in the list', undefined, undefined, 1],
    ['a refusal', REFUSED, 'old-token', 1],
  ])('a slow request that ends with %s', async (_case, failure, qr_code_token, alerts) => {
    const { answer, give } = heldAnswer();
    answers[QR] = answer;
    await start('WishlistDetail', { wishlist: { ...wishlist, qr_code_token } });
    if (qr_code_token !== undefined) await screen.findByText('QR old-token');
    await act(async () => give(failure));
    await waitFor(() => expect(queryClient.isFetching()).toBe(0));
    // Lets timers that are already due run first, so that a late alert would be included in the
    // count.
    await act(() => new Promise((resolve) => setTimeout(resolve)));
    // Hidden elements are included because an open alert can hide the screen below it. Without a
    // code from the list or the request, the text is `error`.
    expect(
      screen.getByText(`QR ${qr_code_token ?? 'error'}`, { includeHiddenElements: true }),
    ).toBeTruthy();
    expect(screen.queryAllByText('Failed to load data')).toHaveLength(alerts);
  });

  test('a new code keeps the short code, and stays after a failed load in another language', async () => {
    answers[QR] = { body: { qr_code_token: 'new-token' } };
    await start('WishlistDetail', { wishlist });
    await screen.findByText('QR new-token');
    // The short code still comes from `old-token` in the wishlist, not from the new token.
    expect(screen.getByText('#OLD-')).toBeTruthy();

    answers[QR] = REFUSED;
    await act(() => i18n.changeLanguage('zh-Hant'));
    await screen.findByText(i18n.t('shop.failedToLoadData'));
    expect(screen.getByText('QR new-token', { includeHiddenElements: true })).toBeTruthy();
    await act(() => i18n.changeLanguage('en'));
    // One request at the start and one after each change of language. `i18n` is shared by the
    // whole module, so English is set again at the end.
    await waitFor(() => expect(calls(QR)).toHaveLength(3));
  });
});
