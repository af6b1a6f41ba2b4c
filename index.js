// First of all: the log for support wraps the console, and must have done so before it is silenced.
import './src/services/diagnostics/diagnosticsService';

import { registerRootComponent } from 'expo';

import { App } from './src/app/App';
import { silenceConsole } from './src/app/silenceConsole';

silenceConsole();
registerRootComponent(App);
