import { ActivityIndicator, type ColorValue } from 'react-native';
import { colors } from '../theme';

export function Spinner({ large, color = colors.blue }: { large?: boolean; color?: ColorValue }) {
  return <ActivityIndicator size={large ? 'large' : 'small'} color={color} accessibilityLabel="Loading" />;
}
