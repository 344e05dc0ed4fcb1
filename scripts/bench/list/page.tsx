/*
 * Draws a list with as many numbered rows as the address asks for: `?rows=500` gives "Row 1" to
 * "Row 500".
 */
import { AppRegistry, Text, View } from 'react-native';
import { List } from '@/components/lists/List';

const count = Number(new URLSearchParams(location.search).get('rows'));
const rows = Array.from({ length: count }, (_, at) => `Row ${at + 1}`);

const Page = () => (
  <View style={{ flex: 1 }}>
    <List rows={rows} keyOf={(row) => row} renderRow={(row) => <Text>{row}</Text>} />
  </View>
);

AppRegistry.registerComponent('page', () => Page);
AppRegistry.runApplication('page', { rootTag: document.getElementById('root') });
