import { useState } from 'react';
import { View } from 'react-native';
import { SvgIcon, Text } from '@/components';
import { device } from '@/platform/device';
import { code128 } from './code128';

const height = 100;
const widestModule = 2;
/** White on either side, in modules; with the card's own it is what a scanner needs. */
const margin = 2;

/** A square drawing of the bars, of which the upper part is shown. */
function draw(widths: number[]) {
  let at = margin;
  let bars = '';
  widths.forEach((width, place) => {
    if (place % 2 === 0) bars += `M${at} 0h${width}v999h-${width}z`;
    at += width;
  });
  const modules = at + margin;
  const xml = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${modules} ${modules}"><path d="${bars}"/></svg>`;
  return { modules, xml };
}

/** A text as Code 128 with the text beneath; one that has no such code stands alone. */
export function Barcode({ value }: { value: string }) {
  const [room, setRoom] = useState(0);
  const widths = code128(value);
  const { modules, xml } = draw(widths ?? []);
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      style={{ alignSelf: 'stretch', alignItems: 'center' }}
    >
      {widths && (
        <View role="img" aria-label={`Barcode ${value}`} style={{ height, overflow: 'hidden' }}>
          {room > 0 && <SvgIcon xml={xml} size={Math.min(room, modules * widestModule)} />}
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
