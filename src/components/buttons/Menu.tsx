import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { SlidingSheet } from '../dialogs/SlidingSheet';
import { Icon } from '../pictures/Icon';
import type { IconName } from '../pictures/iconNames';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';

export interface MenuItem {
  label: string;
  icon?: IconName;
  onPress: () => void;
  /** Deletes or ends something. */
  danger?: boolean;
}

export interface MenuProps {
  items: MenuItem[];
  /** What the menu is for, said by screen readers and above the items. */
  label?: string;
  icon?: IconName;
}

/** The list alone, for whatever opens it. */
export function MenuSheet({
  items,
  label,
  open,
  onClose,
}: Pick<MenuProps, 'items' | 'label'> & { open: boolean; onClose: () => void }) {
  return (
    <SlidingSheet open={open} onClose={onClose} closeOnPressMask draggable label={label}>
      <View role="menu" style={{ paddingBottom: space.small }}>
        {items.map((item) => {
          const tone = item.danger ? 'red' : 'plain';
          return (
            <Pressable
              key={item.label}
              role="menuitem"
              aria-label={item.label}
              onPress={() => {
                onClose();
                item.onPress();
              }}
              style={({ pressed }) => [styles.item, pressed && { backgroundColor: colors.ground }]}
            >
              {item.icon && (
                <Icon name={item.icon} size={18} color={item.danger ? colors.red : colors.quiet} />
              )}
              <Text tone={tone} style={{ flex: 1, fontSize: 16 }}>
                {item.label}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </SlidingSheet>
  );
}

/** A small button that opens a list of things to do. */
export function Menu({ items, label = 'More', icon = 'ellipsis-v' }: MenuProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Pressable role="button" aria-label={label} onPress={() => setOpen(true)} style={styles.opener}>
        <Icon name={icon} size={18} color={colors.quiet} />
      </Pressable>
      <MenuSheet items={items} label={label} open={open} onClose={() => setOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  opener: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  item: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.page,
    paddingHorizontal: space.page + 4,
    paddingVertical: space.small,
  },
});
