import { type SvgIconName, SvgIconSet } from './SvgIconSet';

export type SvgIconProps = {
  /** Its width, and its height where none is given. */
  size: number;
  height?: number;
} & ({ name: SvgIconName } | { xml: string });

/** The browser gets the document as a picture, so nothing inside it can run or reach the page. */
export function SvgIcon({ size, height = size, ...icon }: SvgIconProps) {
  const xml = 'name' in icon ? SvgIconSet[icon.name] : icon.xml;
  return (
    <img
      alt=""
      aria-hidden
      draggable={false}
      src={`data:image/svg+xml,${encodeURIComponent(xml)}`}
      style={{ width: size, height, flexShrink: 0, objectFit: 'contain' }}
    />
  );
}
