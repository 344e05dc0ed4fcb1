import { Fragment, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Card, colors, corners, Icon, space, Text } from '@/components';

export function InstituteLine({ name }: { name?: string }) {
  return (
    <View style={styles.line}>
      <Icon name="university" size={16} color={colors.quiet} />
      <Text style={{ flex: 1 }}>{name}</Text>
    </View>
  );
}

interface BoxProps {
  title?: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A part of a card that stands for itself. */
export function Box({ title, children, style }: BoxProps) {
  return (
    <View style={[styles.box, style]}>
      {title && <Text kind="strong">{title}</Text>}
      {children}
    </View>
  );
}

interface EachProps<T> {
  rows: T[];
  children: (row: T) => ReactNode;
  /** All of them share a card. */
  together?: boolean;
}

/** One piece for each record, or a word that there is none. */
export function Each<T>({ rows, children, together }: EachProps<T>) {
  if (rows.length === 0) return <Text tone="quiet">No records found</Text>;
  const all = rows.map((row, at) => <Fragment key={at}>{children(row)}</Fragment>);
  return together ? <Card style={{ gap: space.page }}>{all}</Card> : all;
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  box: {
    gap: space.small,
    padding: space.medium,
    borderRadius: corners.control,
    backgroundColor: colors.ground,
  },
});
