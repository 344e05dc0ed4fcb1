import { useEffect, useSyncExternalStore } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';
import { currentNotice, type Notice, startNotice, watchNotices } from '@/basics';
import { useInsets } from '../page/useInsets';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, corners, space } from '../theme';
import { useTopmost } from './useTopmost';

/** Draws what `show` shows. Mounted once at the root; dialogs carry their own. */
export function Notices() {
  const topmost = useTopmost('notices');
  const notice = useSyncExternalStore(watchNotices, currentNotice);
  const insets = useInsets();

  useEffect(() => {
    if (!notice || !topmost || !startNotice(notice)) return;
    AccessibilityInfo.announceForAccessibility([notice.title, notice.text].filter(Boolean).join('. '));
  }, [notice, topmost]);

  // Above a footer button, so that a notice never hides what is pressed next.
  const place = notice?.atTop
    ? { top: insets.top + space.page, justifyContent: 'flex-start' as const }
    : { bottom: insets.bottom + 88, justifyContent: 'flex-end' as const };
  return (
    <View role="status" style={[styles.host, place]}>
      {topmost && notice && <NoticeView notice={notice} />}
    </View>
  );
}

function NoticeView({ notice }: { notice: Notice }) {
  const { kind, title, text } = notice;
  const told = kind === 'success' || kind === 'failure';
  return (
    <View style={[styles.notice, kind === 'toast' ? styles.toast : styles.wide]}>
      {told && (
        <Icon
          name={kind === 'success' ? 'check-circle' : 'exclamation-circle'}
          color={kind === 'success' ? '#7ee2a0' : '#ffb4ab'}
        />
      )}
      <View style={{ flexShrink: 1 }}>
        {!!title && (
          <Text kind="strong" style={styles.text}>
            {title}
          </Text>
        )}
        {!!text && <Text style={styles.text}>{text}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  host: {
    position: 'absolute',
    left: space.page,
    right: space.page,
    zIndex: 1000,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    paddingVertical: space.medium,
    paddingHorizontal: space.page,
    backgroundColor: colors.ink,
  },
  toast: { borderRadius: 24, maxWidth: '100%' },
  wide: { borderRadius: corners.control, width: '100%' },
  text: { color: colors.white },
});
