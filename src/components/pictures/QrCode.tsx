import { View } from 'react-native';
import { renderSVG } from 'uqr';
import { SvgIcon } from './SvgIcon';

/** A text to be scanned from this screen. */
export const QrCode = ({ text, size = 200 }: { text: string; size?: number }) => (
  <View role="img" aria-label="QR code" style={{ padding: size / 20, backgroundColor: '#ffffff' }}>
    <SvgIcon xml={renderSVG(text, { border: 0 })} size={size} />
  </View>
);
