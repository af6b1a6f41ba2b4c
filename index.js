import { registerRootComponent } from 'expo';

import { App } from './src/app/App';
import { silenceConsole } from './src/app/silenceConsole';

silenceConsole();
registerRootComponent(App);
