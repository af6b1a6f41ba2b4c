/*
 * Checks that branding logos come from the CMS when it has them and otherwise from the app, both
 * through the branding hook and directly through the logo component.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';

import { BRANDING_FALLBACKS, useAppBranding } from '../../services/content/edition/branding';
import { fakeCms } from '../../testing/fakeCms';
import { renderScreen } from '../../testing/renderScreen';
import { BrandingRemoteImage, BrandingRemoteLogo } from './branding';

/**
 * The whole tree as text, so that a picture can be found by part of its file name.
 */
const drawn = () => JSON.stringify(screen.toJSON());

function HeaderLogos() {
  const branding = useAppBranding();
  const { authProfileHeader, homeScreenHeader } = BRANDING_FALLBACKS;
  return (
    <>
      <BrandingRemoteImage uri={branding.authProfileHeaderLogoUrl} fallback={authProfileHeader} />
      <BrandingRemoteImage uri={branding.homeScreenHeaderLogoUrl} fallback={homeScreenHeader} />
    </>
  );
}

// Only one of the two logos is set in the CMS. Its bundled picture shows first and gives way once
// the content arrives, while the other logo keeps its own.
test('logos from the CMS replace the built-in ones', async () => {
  const house = { asset: { _ref: 'image-house-800x200-png' } };
  fakeCms([{ _id: 'a', _type: 'appConfig', mobileAppBranding: { authProfileHeaderLogo: house } }]);
  await renderScreen(<HeaderLogos />);
  expect(drawn()).toContain('rezodovido-asia-long.png');
  await waitFor(() => expect(drawn()).toContain('house-800x200.png?w=520'));
  expect(drawn()).not.toContain('rezodovido-asia-long.png');
  expect(drawn()).toContain('sghk26-home-screen.png');
});

// An upper-case extension followed by a query must still be drawn, and a null address must give
// way to the fallback component.
test.each([
  ['https://cms.example/LOGO.SVG?w=220', 'LOGO.SVG'],
  [null, 'word mark'],
])('the logo at %s is drawn as %s', async (uri, expected) => {
  const WordMark = () => <Text>word mark</Text>;
  await render(<BrandingRemoteLogo uri={uri} width={45} height={45} FallbackSvg={WordMark} />);
  await waitFor(() => expect(drawn()).toContain(expected));
});
