import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

/** An iPhone lets no modal stand above one that is open, but a view in the window itself. */
export const FrontLayer = ({ children }: { children: ReactNode }) => (
  <FullWindowOverlay>
    <View style={StyleSheet.absoluteFill}>{children}</View>
  </FullWindowOverlay>
);
