import './src-v2/app/launch/script-start';
import './src-v2/shell/start/code-ahead';
import { registerRootComponent } from 'expo';
import './src-v2/shell/start/define-location-task';
import { Splash } from './src-v2/shell/start/Splash';

// Decided when the bundle is built: a build with a backend of its own holds no developer tools.
if (process.env.EXPO_PUBLIC_DEVTOOLS === 'true') require('./src-v2/devtools/start-mock-backend');

registerRootComponent(Splash);
