import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { formatDate, personName, shareLink } from '@/basics';
import { Card, colors, corners, HeaderButton, Icon, space, Text } from '@/components';
import { filesOf, isBookmarked, isRead, type NoticeItem, readLine, titleOnCard, wordsOnCard } from './notice';
import { Thumbnails } from './Thumbnails';

interface Props {
  notice: NoticeItem;
  onOpen: () => void;
  /** For readers: the notice can be bookmarked and shared, and shows its files and whether it was read. */
  onBookmark?: () => void;
  /** For the poster, in the place of "Share". */
  menu?: ReactNode;
}

export const share = ({ PublicLink }: NoticeItem) => shareLink(PublicLink ?? '');

/** A notice in a list. */
export function NoticeCard({ notice, onOpen, onBookmark, menu }: Props) {
  const { noticeDate, addedBy, formattedNoticeDate } = notice;
  const read = isRead(notice);
  const title = titleOnCard(notice);
  return (
    <Card style={styles.card}>
      <View style={styles.row}>
        {!!noticeDate && (
          <View style={styles.date}>
            <Text kind="heading">{formatDate(noticeDate, 'DD')}</Text>
            <Text kind="note" tone="quiet">
              {formatDate(noticeDate, 'MMM')}
            </Text>
          </View>
        )}
        <View style={styles.poster}>
          <Text kind="strong">{personName(addedBy)}</Text>
          <Text tone="quiet" style={styles.small}>{`Posted on ${formattedNoticeDate ?? ''}`}</Text>
        </View>
        <View style={styles.end}>
          {onBookmark && (
            <HeaderButton
              icon="bookmark"
              label={`Bookmark ${title}`}
              on={isBookmarked(notice)}
              onPress={onBookmark}
            />
          )}
          {menu ?? <HeaderButton icon="share-alt" label={`Share ${title}`} onPress={() => share(notice)} />}
        </View>
      </View>
      {onBookmark && (
        <Pressable aria-hidden focusable={false} tabIndex={-1} onPress={onOpen}>
          <Thumbnails files={filesOf(notice)} />
        </Pressable>
      )}
      <Pressable
        role="button"
        onPress={onOpen}
        style={({ pressed }) => [styles.body, pressed && { opacity: 0.7 }]}
      >
        {onBookmark && (
          <View style={styles.marker}>
            {read ? (
              <Icon name="check" size={14} color={colors.green} label="Read" />
            ) : (
              <View role="img" aria-label="Unread" style={styles.unread} />
            )}
          </View>
        )}
        <View style={{ flex: 1, gap: space.tiny }}>
          <Text kind="heading">{title}</Text>
          <Text tone="quiet" style={styles.small}>
            {wordsOnCard(notice)}
          </Text>
          {read && (
            <Text kind="note" tone="quiet">
              {readLine(notice)}
            </Text>
          )}
        </View>
      </Pressable>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: space.medium },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.medium },
  date: {
    width: 48,
    paddingVertical: space.tiny,
    alignItems: 'center',
    borderRadius: corners.status,
    backgroundColor: colors.blueTint,
  },
  // With large letters the icons go below it.
  poster: { flex: 1, minWidth: 90 },
  // The icons' room for the finger reaches to the card's edge.
  end: { flexDirection: 'row', marginLeft: 'auto', marginRight: -space.medium },
  small: { fontSize: 14, lineHeight: 20 },
  body: { flexDirection: 'row', gap: space.small },
  marker: { width: 16, height: 23, alignItems: 'center', justifyContent: 'center' },
  unread: { width: 10, height: 10, borderRadius: 5, backgroundColor: colors.red },
});
