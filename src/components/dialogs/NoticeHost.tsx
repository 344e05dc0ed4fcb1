import { useEffect, useSyncExternalStore } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';
import { currentNotice, endNotice, type Notice, startNotice, watchNotices } from '@/basics';
import { ButtonComponent } from '../buttons/ButtonComponent';
import { useInsets } from '../page/useInsets';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, corners, space } from '../theme';
import { useTopmost } from './useTopmost';

interface Props {
  /** Over a dialog or sheet, whose buttons are further down. */
  atTop?: boolean;
}

/** Draws what `show` shows. Mounted once at the root; dialogs carry their own. */
export function Notices({ atTop }: Props) {
  const topmost = useTopmost('notices');
  const notice = useSyncExternalStore(watchNotices, currentNotice);
  const insets = useInsets();

  useEffect(() => {
    if (!notice || !topmost || !startNotice(notice)) return;
    AccessibilityInfo.announceForAccessibility([notice.title, notice.text].filter(Boolean).join('. '));
  }, [notice, topmost]);

  // Above a tab bar and a footer's button on it, so that a notice never hides what is pressed next.
  const place =
    atTop || notice?.atTop
      ? { top: insets.top + space.page, justifyContent: 'flex-start' as const }
      : { bottom: insets.bottom + 154, justifyContent: 'flex-end' as const };
  return (
    <View role="status" style={[styles.host, place, notice?.close ? styles.pressed : styles.seen]}>
      {topmost && notice && <NoticeView notice={notice} />}
    </View>
  );
}

/** Reads on the dark ground of a notice. */
const green = '#7ee2a0';

function NoticeView({ notice }: { notice: Notice }) {
  const { kind, title, text, close } = notice;
  const told = kind === 'success' || kind === 'failure';
  return (
    <View style={[styles.notice, kind === 'toast' ? styles.toast : styles.wide]}>
      {told && (
        <Icon
          name={kind === 'success' ? 'check-circle' : 'exclamation-circle'}
          color={kind === 'success' ? green : '#ffb4ab'}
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
      {close && (
        <View style={styles.close}>
          <ButtonComponent
            label={close.word}
            labelColor={green}
            paddingHorizontal={space.page}
            onPress={() => endNotice(notice)}
          />
        </View>
      )}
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
  },
  // The page behind stays in reach; browsers know "box-none" only from here.
  pressed: { pointerEvents: 'box-none' },
  seen: { pointerEvents: 'none' },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    paddingVertical: space.medium,
    paddingHorizontal: space.page,
    backgroundColor: colors.ink,
  },
  toast: { borderRadius: 24, maxWidth: '100%' },
  // Over a sheet too it is no wider than the application's column.
  wide: { borderRadius: corners.control, width: '100%', maxWidth: 560 - 2 * space.page },
  text: { color: colors.white },
  // The button's room for the finger may reach over the notice's.
  close: { marginLeft: 'auto', marginRight: -space.page, marginVertical: -space.medium },
});
