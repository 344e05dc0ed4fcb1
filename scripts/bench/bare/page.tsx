/*
 * Draws a single text, a baseline for the application's start.
 */
import { AppRegistry, Text, View } from 'react-native';

const Page = () => (
  <View>
    <Text>Nothing else</Text>
  </View>
);

AppRegistry.registerComponent('page', () => Page);
AppRegistry.runApplication('page', { rootTag: document.getElementById('root') });
