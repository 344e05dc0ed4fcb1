import glyphs from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/FontAwesome5Free.json';
import styles from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/FontAwesome5Free_meta.json';
import brandsFont from '@fortawesome/fontawesome-free/webfonts/fa-brands-400.woff2?url';
import regularFont from '@fortawesome/fontawesome-free/webfonts/fa-regular-400.woff2?url';
import solidFont from '@fortawesome/fontawesome-free/webfonts/fa-solid-900.woff2?url';
import { unknownIcon } from './iconNames';

const files = { solid: solidFont, regular: regularFont, brands: brandsFont };
type Style = keyof typeof files;

const loading: Partial<Record<Style, Promise<unknown>>> = {};

async function loadFont(style: Style) {
  const font = new FontFace(`icons-${style}`, `url(${files[style]})`);
  document.fonts.add(await font.load());
}

function styleOf(name: string, outlined: boolean): Style {
  if (outlined && styles.regular.includes(name)) return 'regular';
  return styles.brands.includes(name) ? 'brands' : 'solid';
}

/** The letter of an icon and the font that draws it, once that font is there. */
export async function loadGlyph(name: string, outlined: boolean) {
  const known = Object.hasOwn(glyphs, name) ? name : unknownIcon;
  const style = styleOf(known, outlined);
  loading[style] ??= loadFont(style).catch((failure) => {
    delete loading[style];
    throw failure;
  });
  await loading[style];
  return { text: String.fromCodePoint(glyphs[known as keyof typeof glyphs]), fontFamily: `icons-${style}` };
}
