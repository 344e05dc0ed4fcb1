import { SvgXml } from 'react-native-svg';
import type { SvgIconProps } from './SvgIcon';
import { SvgIconSet } from './SvgIconSet';

export function SvgIcon({ size, height = size, ...icon }: SvgIconProps) {
  const xml = 'name' in icon ? SvgIconSet[icon.name] : icon.xml;
  return <SvgXml xml={xml} width={size} height={height} />;
}
