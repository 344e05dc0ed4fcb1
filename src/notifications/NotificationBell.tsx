import { Pressable, StyleSheet, View } from 'react-native';
import { Badge, colors, Icon, touchSize } from '@/components';
import { go } from '@/navigation';
import { useCentralDataContext } from './CentralDataProvider';

/** The bell of the headers, with the number of unread notifications. */
export function NotificationBell({ onClickRedirect }: { onClickRedirect: 'NotificationScreen' }) {
  const { notificationCount } = useCentralDataContext();
  const label = notificationCount > 0 ? `Notifications, ${notificationCount} unread` : 'Notifications';
  return (
    <Pressable role="button" aria-label={label} onPress={() => void go(onClickRedirect)} style={styles.bell}>
      <View style={styles.circle}>
        <Icon name="bell" size={18} color={colors.blue} />
      </View>
      <View style={styles.badge}>
        <Badge count={notificationCount} />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bell: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  circle: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.blueTint,
  },
  badge: { position: 'absolute', top: 0, right: 0 },
});
