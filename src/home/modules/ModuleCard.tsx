import { StyleSheet, View } from 'react-native';
import { setFlags } from '@/app/flags';
import { go } from '@/app/navigation';
import { Badge, Card, colors, corners, Icon, Text, touchSize } from '@/components';
import type { Module } from './modules';

export function ModuleCard({ moduleName, icon, description, unreadItems = 0, screen, options }: Module) {
  const open = () => {
    setFlags({ screen: 'Lecture' });
    void go(screen, options);
  };
  return (
    <Card
      label={unreadItems > 0 ? `${moduleName}, ${unreadItems} unread` : moduleName}
      onPress={open}
      style={{ flex: 1 }}
    >
      <View style={styles.head}>
        <View style={styles.icon}>
          <Icon name={icon || 'th-large'} color={colors.blue} />
        </View>
        <Badge count={unreadItems} />
      </View>
      <Text kind="strong">{moduleName}</Text>
      {!!description && (
        <Text tone="quiet" numberOfLines={3}>
          {description}
        </Text>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
  icon: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: corners.control,
    backgroundColor: colors.blueTint,
  },
});
