import FontAwesome5 from '@expo/vector-icons/FontAwesome5';
import { View } from 'react-native';
import { colors } from '../theme';
import { findIcon, type IconProps, iconBox, iconRole, unknownIcon } from './iconNames';

export type { IconName, IconProps } from './iconNames';

const glyphs: Record<string, number> = FontAwesome5.getRawGlyphMap();

export function Icon({ name, size = 20, color = colors.ink, label }: IconProps) {
  const icon = findIcon(name);
  const known = Object.hasOwn(glyphs, icon.name);
  return (
    <View style={iconBox(size)} {...iconRole(label)}>
      <FontAwesome5
        name={known ? icon.name : unknownIcon}
        solid={!icon.outlined}
        size={size}
        color={color}
        allowFontScaling={false}
        style={{ lineHeight: size }}
      />
    </View>
  );
}
