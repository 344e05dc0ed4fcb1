import { View } from 'react-native';
import { SvgIcon } from '../pictures/SvgIcon';
import { type ChartProps, Plot, plotHeight } from './Plot';

/** Lines also differ in their dashes, for those who don't see the colours. */
const dashes = ['', '7 4', '2 4'];

const draw = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" fill="none" stroke-width="2.5" stroke-linecap="round" stroke-linejoin="round">${content}</svg>`;

const stroke = (color: string, at: number) =>
  `stroke="${color}" stroke-dasharray="${dashes[at % dashes.length]}"`;

/** How values go on from place to place, such as from day to day. */
export const LineChart = (props: ChartProps) => (
  <Plot
    {...props}
    room={7}
    mark={({ color }, at) => (
      <SvgIcon size={24} height={8} xml={draw(24, 8, `<path d="M2 4H22" ${stroke(color, at)}/>`)} />
    )}
  >
    {({ width, y }) => {
      const step = width / Math.max(1, props.places.length);
      const lines = props.series.map(({ values, color }, at) => {
        const points = values.map((value, place) => [(place + 0.5) * step, y(value)] as const);
        const dots = points.map(
          ([across, down]) => `<circle cx="${across}" cy="${down}" r="3" fill="${color}"/>`,
        );
        return `<polyline points="${points.join(' ')}" ${stroke(color, at)}/>${dots.join('')}`;
      });
      // A little higher, so that the dots at its edges are whole.
      return (
        <View style={{ marginTop: -4 }}>
          <SvgIcon
            size={width}
            height={plotHeight + 8}
            xml={draw(width, plotHeight + 8, `<g transform="translate(0 4)">${lines.join('')}</g>`)}
          />
        </View>
      );
    }}
  </Plot>
);
