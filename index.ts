import { registerRootComponent } from 'expo';
import { App } from './src/app/App';
import { preparePush } from './src/app/push/pushSetUp';

preparePush();
registerRootComponent(App);
