import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Id } from '@/storage';
import { Button } from '../buttons/Button';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { CheckMark, Tick } from './Tick';

export interface TickNode {
  id: Id;
  label: string;
  /** Mixed: some of what belongs to it. */
  checked?: boolean | 'mixed';
  /** Without it the node is only the heading of what belongs to it. */
  onTick?: () => void;
  /** A second line, such as how many persons are chosen. */
  note?: string;
  /** The way to its persons. */
  action?: { label: string; onPress: () => void };
  /** What belongs to it; the row opens and closes, which changes no tick. */
  children?: TickNode[];
  /** Open until it is closed. */
  startsOpen?: boolean;
  /** Said where there are no children. */
  emptyText?: string;
}

/** Departments to tick, with their semesters and a way to the persons of each. */
export const TickTree = ({ nodes }: { nodes: TickNode[] }) => (
  <View>
    {nodes.map((node, at) => (
      <View key={node.id} style={at > 0 && styles.next}>
        <Node {...node} />
      </View>
    ))}
  </View>
);

function Node({ label, checked = false, onTick, note, action, children, startsOpen, emptyText }: TickNode) {
  const [turned, setOpen] = useState<boolean>();
  const open = turned ?? startsOpen ?? false;
  const words = (
    <View style={styles.words}>
      <Text kind={onTick ? 'text' : 'strong'} style={styles.label}>
        {label}
      </Text>
      {!!note && <Text tone="quiet">{note}</Text>}
    </View>
  );
  const arrow = <Icon name={open ? 'chevron-up' : 'chevron-down'} size={16} color={colors.quiet} />;
  const opening = {
    role: 'button' as const,
    'aria-label': open ? `Close ${label}` : `Open ${label}`,
    'aria-expanded': open,
    onPress: () => setOpen(!open),
  };
  return (
    <>
      {onTick ? (
        <View style={styles.line}>
          <View style={{ flex: 1 }}>
            <Tick role="checkbox" label={label} checked={checked} onPress={onTick} content={words}>
              <CheckMark on={checked} />
            </Tick>
          </View>
          {children && (
            <Pressable {...opening} style={styles.arrow}>
              {arrow}
            </Pressable>
          )}
        </View>
      ) : (
        <Pressable {...opening} style={styles.line}>
          <View style={{ flex: 1 }}>{words}</View>
          <View style={styles.arrow}>{arrow}</View>
        </Pressable>
      )}
      {action && (
        <View style={styles.action}>
          <Button kind="plain" arrow {...action} />
        </View>
      )}
      {open && children && (
        <View style={styles.children}>
          {children.length > 0 ? <TickTree nodes={children} /> : <Text tone="quiet">{emptyText}</Text>}
        </View>
      )}
    </>
  );
}

const indent = 22 + space.medium;

const styles = StyleSheet.create({
  next: { borderTopWidth: 1, borderColor: colors.line },
  line: { flexDirection: 'row', alignItems: 'center' },
  // Two lines keep their distance from the next row; one is as high as the finger needs.
  words: { paddingVertical: space.small },
  label: { fontSize: 16, lineHeight: 22 },
  arrow: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  // The button's words stand under the label.
  action: { marginLeft: indent - space.page, marginTop: -space.small },
  children: { paddingLeft: indent, paddingBottom: space.small },
});
