import { useWindowDimensions } from 'react-native';

/** Whether too few letters fit beside each other, for two columns unless given: a small phone, or large system letters. */
export function useNarrow(needed = 280) {
  const { width, fontScale } = useWindowDimensions();
  return width / fontScale < needed;
}
