import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { space } from '../theme';
import { useNarrow } from './useNarrow';

export interface SectionProps {
  title: string;
  /** At the right end of the heading, such as a plain "View All" button. */
  action?: ReactNode;
  children?: ReactNode;
}

export function Section({ title, action, children }: SectionProps) {
  const narrow = useNarrow();
  return (
    <View style={{ gap: space.medium }}>
      <View style={narrow ? styles.stack : styles.head}>
        <Text kind="heading" role="heading" style={!narrow && { flex: 1 }}>
          {title}
        </Text>
        {action && <View style={[styles.action, narrow && styles.below]}>{action}</View>}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  stack: { alignItems: 'flex-start', gap: space.small },
  // A button's room for the finger may reach over the gaps; its words stand on the heading's line.
  action: { marginVertical: -12, marginRight: -space.page },
  below: { marginLeft: -space.page },
});
