import { useWindowDimensions } from 'react-native';

/** Whether too few letters fit beside each other for two columns: a small phone, or large system letters. */
export function useNarrow() {
  const { width, fontScale } = useWindowDimensions();
  return width / fontScale < 280;
}
