import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { colors } from '../theme';
import { frameIcons } from './frameIcons';
import { findIcon, type IconProps, iconBox, iconRole } from './iconNames';

export type { IconName, IconProps } from './iconNames';

export function Icon({ name, size = 20, color = colors.ink, label }: IconProps) {
  const icon = findIcon(name);
  const drawn = !icon.outlined && Object.hasOwn(frameIcons, icon.name) && frameIcons[icon.name];
  return (
    <View style={iconBox(size)} {...iconRole(label)}>
      {drawn ? (
        <svg height={size} viewBox={`0 0 ${drawn[0]} 512`} fill={color} aria-hidden>
          <path d={drawn[1]} />
        </svg>
      ) : (
        <FontIcon key={name} {...icon} size={size} color={color} />
      )}
    </View>
  );
}

/** In milliseconds, where the connection had broken off. */
const retryAfter = 3000;

function FontIcon({
  name,
  outlined,
  size,
  color,
}: {
  name: string;
  outlined: boolean;
  size: number;
  color: string;
}) {
  const [glyph, setGlyph] = useState<{ text: string; fontFamily: string }>();
  useEffect(() => {
    let here = true;
    async function load() {
      try {
        const { loadGlyph } = await import('./iconFont');
        const loaded = await loadGlyph(name, outlined);
        if (here) setGlyph(loaded);
      } catch {
        // A button may have nothing else on it.
        if (here) setTimeout(load, retryAfter);
      }
    }
    void load();
    return () => {
      here = false;
    };
  }, [name, outlined]);
  if (!glyph) return null;
  return (
    <span
      style={{ fontFamily: glyph.fontFamily, fontWeight: 'normal', fontSize: size, lineHeight: 1, color }}
    >
      {glyph.text}
    </span>
  );
}
