import type { ViewStyle } from 'react-native';

/** A ground that passes from one colour to another. Phones and browsers name this style differently. */
export function gradient(from: string, to: string) {
  const backgroundImage = `linear-gradient(135deg, ${from}, ${to})`;
  return {
    backgroundColor: from,
    backgroundImage,
    experimental_backgroundImage: backgroundImage,
  } as ViewStyle;
}
