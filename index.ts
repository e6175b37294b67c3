import './src-v2/app/launch/script-start';
import { registerRootComponent } from 'expo';
import { Splash } from './src-v2/app/start/Splash';

registerRootComponent(Splash);
