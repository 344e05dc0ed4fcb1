import { Image, StyleSheet, View } from 'react-native';
import { Card, colors, corners, Icon, Section, Skeleton, Strip, space, Text } from '@/components';
import bell from '@/images/bell.png';
import background from '@/images/notificationBG.png';
import { go } from '@/navigation';
import type { WebNotification } from '@/notifications';
import { MoreTile } from './MoreTile';
import { notificationMarks } from './notificationMarks';
import type { HomeData } from './useHomeData';

export const Notifications = ({ notifications }: Pick<HomeData, 'notifications'>) => (
  <Section title="Notifications">
    <Content {...notifications} />
  </Section>
);

function Content({ value, failed }: HomeData['notifications']) {
  if (!value && !failed) return <Skeleton height={height} />;
  if (value?.length === 0) {
    return (
      <Card style={styles.none}>
        <Image source={bell} resizeMode="contain" style={styles.bell} />
        <Text tone="quiet">You have no new notifications</Text>
      </Card>
    );
  }
  return (
    <Strip
      items={value ?? []}
      render={(notification) => <Tile {...notification} />}
      end={<MoreTile of="Notifications" onPress={() => void go('NotificationScreen')} />}
    />
  );
}

const Tile = ({ moduleId, moduleName, notificationText }: WebNotification) => (
  <View style={styles.tile}>
    <Image source={background} resizeMode="cover" style={styles.background} />
    <View style={styles.head}>
      <View style={styles.badge}>
        <Mark mark={notificationMarks[moduleId]} />
      </View>
      <Text kind="strong" style={styles.name}>
        {moduleName}
      </Text>
    </View>
    <Text>{notificationText}</Text>
  </View>
);

function Mark({ mark }: { mark?: (typeof notificationMarks)[string] }) {
  if (!mark) return null;
  if (typeof mark === 'string') return <Icon name={mark} size={15} color={colors.white} />;
  return <Image source={mark.picture} resizeMode="contain" style={styles.mark} />;
}

const height = 124;

const styles = StyleSheet.create({
  none: { minHeight: height, alignItems: 'center', justifyContent: 'center' },
  bell: { width: 56, height: 56 },
  tile: {
    width: 244,
    minHeight: height,
    padding: space.page,
    gap: space.small,
    borderRadius: corners.card,
    overflow: 'hidden',
  },
  background: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  badge: {
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.ink,
  },
  mark: { width: 18, height: 18 },
  name: { flex: 1 },
});
