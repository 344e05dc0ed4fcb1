import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../text/Text';
import { space } from '../theme';

export interface SectionProps {
  title: string;
  /** At the right end of the heading, such as a plain "View All" button. */
  action?: ReactNode;
  children?: ReactNode;
}

export function Section({ title, action, children }: SectionProps) {
  return (
    <View style={{ gap: space.medium }}>
      <View style={styles.head}>
        <Text kind="heading" role="heading" style={{ flex: 1 }}>
          {title}
        </Text>
        {action && <View style={styles.action}>{action}</View>}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  // A button's room for the finger may reach over the gaps; its words stand on the heading's line.
  action: { marginVertical: -12, marginRight: -space.page },
});
