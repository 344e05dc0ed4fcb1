import { Pressable, StyleSheet, View } from 'react-native';
import { weekdayOf } from '@/basics';
import { Avatar, colors, corners, Icon, space, Text } from '@/components';
import { isRead, type WebNotification } from './notifications';

export function NotificationRow({ row, onPress }: { row: WebNotification; onPress: () => void }) {
  const read = isRead(row);
  return (
    <Pressable role="button" onPress={onPress} style={[styles.row, !read && styles.unread]}>
      <Avatar name={row.userName} />
      <View style={styles.texts}>
        <Text>{row.notificationText}</Text>
        <Text kind="strong">{row.moduleName}</Text>
        <View style={styles.foot}>
          <Text kind="note" tone="quiet" style={styles.time}>
            {[row.addedOnDateTime, weekdayOf(row.addedOn)].filter(Boolean).join(' | ')}
          </Text>
          <View accessible aria-label={read ? 'Read' : 'Unread'}>
            <Icon
              name={read ? 'check-double' : 'check'}
              size={14}
              color={read ? colors.green : colors.quiet}
            />
          </View>
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: space.medium,
    padding: space.page,
    borderRadius: corners.card,
    borderWidth: 1,
    borderColor: colors.line,
    backgroundColor: colors.card,
  },
  unread: { backgroundColor: colors.blueTint },
  // With large letters they go below the picture.
  texts: { flex: 1, minWidth: 96, gap: 2 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  time: { flex: 1 },
});
