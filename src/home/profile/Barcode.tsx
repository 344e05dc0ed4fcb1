import { useState } from 'react';
import { PixelRatio, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/components/theme';
import { device } from '@/platform/device';
import { code128 } from './code128';

const height = 100;
const widestModule = 2;
/** Scanners need this much white on either side, in modules. */
const quiet = 10;

/** A text as Code 128 with the text beneath; one that has no such code stands alone. */
export function Barcode({ value }: { value: string }) {
  const [room, setRoom] = useState(0);
  const widths = code128(value);
  const modules = (widths ?? []).reduce((sum, width) => sum + width, 2 * quiet);
  // Whole pixels only: a blurred bar doesn't scan.
  const pixels = PixelRatio.get();
  const module = Math.min(widestModule, Math.max(1, Math.floor((room / modules) * pixels)) / pixels);
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      style={{ alignSelf: 'stretch', alignItems: 'center', backgroundColor: colors.white }}
    >
      {room > 0 && widths && (
        <View role="img" aria-label={`Barcode ${value}`} style={{ flexDirection: 'row', height }}>
          {widths.map((width, at) => (
            <View
              key={at}
              style={{ width: width * module, backgroundColor: at % 2 ? colors.white : colors.black }}
            />
          ))}
        </View>
      )}
      <Text
        kind="title"
        center
        style={{ fontFamily: device.isIos ? 'Menlo' : 'monospace', fontWeight: '400' }}
      >
        {value}
      </Text>
    </View>
  );
}
