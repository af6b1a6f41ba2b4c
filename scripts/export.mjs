// Builds the app for the browser into `dist/`, for the sandbox to serve: its back end is the address
// that the page came from.
import { copyFonts } from './copy-fonts.mjs';
import { installPackages } from './install.mjs';
import { finished, run } from './run.mjs';

installPackages();
copyFonts();
await finished(
  run('expo', ['export', '--platform', 'web'], {
    stdio: 'inherit',
    // Settings of this machine have no say in it.
    env: { EXPO_NO_DOTENV: '1', EXPO_PUBLIC_API_URL: '/' },
  }),
);
