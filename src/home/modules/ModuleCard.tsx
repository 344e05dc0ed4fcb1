import { StyleSheet, View } from 'react-native';
import { Badge, Card, colors, corners, Icon, Text, touchSize } from '@/components';
import { openModule } from '../openModule';
import type { Module } from './modules';

export function ModuleCard({ moduleName, icon, description, unreadItems = 0, screen, options }: Module) {
  return (
    <Card onPress={() => openModule(screen, options)} style={{ flex: 1 }}>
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
