import { Pressable, StyleSheet, View } from 'react-native';
import { Icon } from '@/components/Icon';
import { Text } from '@/components/Text';
import { colors, touchSize } from '@/components/theme';
import { go } from '../navigation/go';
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
      {notificationCount > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{notificationCount}</Text>
        </View>
      )}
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
  badge: {
    position: 'absolute',
    top: 0,
    right: 0,
    minWidth: 20,
    paddingHorizontal: 5,
    borderRadius: 10,
    alignItems: 'center',
    backgroundColor: colors.red,
  },
  count: { color: colors.white, fontSize: 12, lineHeight: 20, fontWeight: '700' },
});
