import { AppRegistry } from 'react-native';
import { App } from './src/app/App';

AppRegistry.registerComponent('orvastine', () => App);
AppRegistry.runApplication('orvastine', { rootTag: document.getElementById('root') });
