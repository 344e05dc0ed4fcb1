import { AppRegistry } from 'react-native';
import { App } from './src/app/App';

AppRegistry.registerComponent('orvastine', () => App);
AppRegistry.runApplication('orvastine', { rootTag: document.getElementById('root') });

if (process.env.EXPO_PUBLIC_DEVELOPER) {
  void import('./src/app/developer').then((developer) => Object.assign(window, { developer }));
}
