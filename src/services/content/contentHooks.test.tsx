/*
 * Runs the content hooks against a fake CMS and checks both their data and the query keys they
 * leave in the shared `queryClient`. The keys matter because they decide when content is read
 * anew: on a change of edition, or for another set of ids. Other cases cover retrying after a
 * failed read and staying idle while a parameter is missing.
 */
import { renderHook, waitFor } from '@testing-library/react-native';

import { queryClient } from '../../config/queryClient';
import { fakeCms, startAfresh, to } from '../../testing/fakeCms';
import { TestProviders as wrapper } from '../../testing/renderScreen';
import {
  useExhibitorBrand,
  useFAQs,
  useTermsConditions,
  useTermsConditionsById,
  useVoucherTemplateThumbs,
} from './contentHooks';
import { useAppBranding } from './edition/branding';
import { sanityService } from './sanityService';
import { useContentSearch } from './spareContentHooks';

startAfresh();
// Answers cached by the service would otherwise carry over into the next test.
beforeEach(() => sanityService.clearAllCaches());

const keys = () =>
  queryClient
    .getQueryCache()
    .getAll()
    .map(({ queryKey }) => queryKey);

const config = { _id: 'config', _type: 'appConfig', activeEvent: to('festival') };

test('lists of the edition don’t wait for it, and are read anew under its id', async () => {
  const faq = {
    _id: 'dogs',
    _type: 'faq',
    language: 'en',
    isActive: true,
    parentEvent: to('festival'),
  };
  // The only FAQ is English, so the Chinese list has to fall back to it.
  fakeCms([config, faq]);
  const { result } = await renderHook(() => useFAQs('zh-Hant'), { wrapper });
  await waitFor(() => expect(keys()).toContainEqual(['sanity', 'faqs', 'zh-Hant', 'festival']));
  await waitFor(() => expect(result.current.data).toMatchObject([{ _id: 'dogs' }]));
  // The first key was built before the event's id was known. Its entry stays in the cache beside
  // the one for "festival".
  expect(keys()).toContainEqual(['sanity', 'faqs', 'zh-Hant', 'pending']);
});

test('each voucher template is asked for once, whatever the order of the ids', async () => {
  const voucher = { _id: 'b', _type: 'voucher', language: 'en', voucherId: 'b', title: ' Tart ' };
  fakeCms([config, voucher]);
  // The empty id is filtered out, the duplicate removed and the rest sorted, which gives "a,b" in
  // the key. No document exists for "a", so its picture and title are null.
  const ids = ['b', 'a', 'a', ''];
  const { result } = await renderHook(() => useVoucherTemplateThumbs(ids), { wrapper });
  await waitFor(() =>
    expect(result.current.data).toEqual({
      a: { thumbUrl: null, title: null },
      b: { thumbUrl: null, title: 'Tart' },
    }),
  );
  expect(keys()).toEqual([['sanity', 'voucherTemplates', 'en', 'a,b', '']]);
});

test('terms and logos that couldn’t be read are fetched again when they are next needed', async () => {
  const cms = fakeCms([
    { ...config, mobileAppBranding: { poweredByLogo: { asset: to('image-mark-460x200-png') } } },
    { _id: 'terms', _type: 'termsAndConditions', language: 'en', isActive: true },
  ]);
  cms.offline = true;
  const look = () =>
    renderHook(() => ({ terms: useTermsConditionsById('terms'), logos: useAppBranding() }), {
      wrapper,
    });
  const first = await look();
  // The failed read arrives as null data, not as an error. `useContent` treats null as stale at
  // once, which is why the second mount below asks again.
  await waitFor(() => expect(first.result.current.terms.data).toBeNull());
  expect(first.result.current.logos.poweredByLogoUrl).toBeNull();
  // The hooks must mount anew to trigger that fetch; the null stays in `queryClient` meanwhile.
  await first.unmount();

  cms.offline = false;
  const { result } = await look();
  await waitFor(() => expect(result.current.terms.data).toMatchObject({ _id: 'terms' }));
  await waitFor(() => expect(result.current.logos.poweredByLogoUrl).toContain('mark'));
});

test('a query is disabled until its parameters are known', async () => {
  const cms = fakeCms([]);
  const { result } = await renderHook(
    () => [
      useContentSearch('a'),
      useExhibitorBrand('', 24),
      useExhibitorBrand('acc', ''),
      useVoucherTemplateThumbs(['']),
    ],
    { wrapper },
  );
  expect(result.current.map(({ fetchStatus }) => fetchStatus)).toEqual(Array(4).fill('idle'));
  expect(cms.queries).toEqual([]);
  // Rendered apart from the hooks above because it also calls `useEdition`, whose own query is
  // enabled and would end up in `cms.queries`.
  const terms = await renderHook(() => useTermsConditions('en', 'merch', false), { wrapper });
  expect(terms.result.current.fetchStatus).toBe('idle');
  // Zero is a valid event id, unlike the empty text above, so this query runs and finds no brand.
  const brand = await renderHook(() => useExhibitorBrand('acc', 0), { wrapper });
  await waitFor(() => expect(brand.result.current.data).toBeNull());
});
