import { useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { instituteNow, useAction, useLoad, useReturn } from '@/api';
import { formatDate, personName, plainText, writeDay } from '@/basics';
import { HeaderButton, Html, Loaded, Screen, Status, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { useRatingPrompt } from '@/rating';
import { useAccount } from '@/storage';
import { share } from '../NoticeCard';
import { filesOf, isBookmarked, isRead, type NoticeItem, readLine, titleOf } from '../notice';
import { readers } from '../readers';
import { noteChange } from '../requests';
import { useBookmark } from '../useBookmark';
import { ourWords, sayAnswer } from '../words';
import { NoticeFiles } from './NoticeFiles';
import { PosterTabs } from './PosterTabs';
import { getNotice, updateNoticeReadStatus } from './requests';

/** One notice; opened unread from a list, it counts as read from now on. */
export default function ViewNotice() {
  const { noticeId, notice: listed, admin } = useParams<'viewnotice'>();
  const account = useAccount();
  const reader = readers[account.kind];
  const navigation = useNavigation();
  const load = useLoad(getNotice(account, noticeId));
  const notice = load.value;
  const { askForRating, ratingPrompt } = useRatingPrompt();

  const read = useMarkRead(async (message) => {
    if (reader.asksForRating) await askForRating();
    sayAnswer(message);
  });
  const isNew = listed?.readStatus === 'false' && (account.kind !== 'learner' || admin === false);
  useEffect(() => {
    if (isNew) read(noticeId);
  }, [noticeId]);
  useReturn(() => isNew && read(noticeId));

  const bookmark = useBookmark(load.replace);

  const buttons = notice && (
    <View style={styles.buttons}>
      <HeaderButton
        icon="bookmark"
        label="Bookmark"
        on={isBookmarked(notice)}
        onPress={() => bookmark(notice)}
      />
      <HeaderButton icon="share-alt" label="Share" onPress={() => share(notice)} />
    </View>
  );
  useLayoutEffect(() => navigation.setOptions({ headerRight: () => buttons }), [navigation, buttons]);

  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Loaded load={load} count={1} height={280}>
        {(shown) => (
          <>
            {shown.attachment !== undefined && <NoticeFiles files={filesOf(shown)} />}
            <View style={styles.marks}>
              {!!shown.categoryName && <Status word={plainText(shown.categoryName)} tone="blue" />}
              {reader.readLine && listed && isRead(listed as NoticeItem) && (
                <Text kind="note" tone="quiet">
                  {readLine(listed as NoticeItem)}
                </Text>
              )}
            </View>
            <View>
              <Text kind="title" role="heading">
                {titleOf(shown)}
              </Text>
              <Text kind="strong">{personName(shown.addedBy)}</Text>
              <Text tone="quiet">{`Posted On ${formatDate(shown.noticeDate, 'DD-MM-YYYY')}`}</Text>
            </View>
            <Html html={shown.description} style={styles.text} />
            {admin && account.kind === 'faculty' && <PosterTabs notice={shown} />}
          </>
        )}
      </Loaded>
      {ratingPrompt}
    </Screen>
  );
}

/** Marks a notice read, once. */
function useMarkRead(done: (message: string) => unknown) {
  const account = useAccount();
  const marked = useRef<unknown>(undefined);
  const { run } = useAction<NoticeItem['noticeId']>({
    ask: (noticeId) => updateNoticeReadStatus(account, noticeId),
    mayRepeat: true,
    done: ({ message }, noticeId) => {
      marked.current = noticeId;
      const now = instituteNow();
      noteChange(noticeId, {
        readStatus: 'true',
        readDate: writeDay(now),
        readTime: formatDate(now, 'HH:mm'),
      });
      return done(message ?? '');
    },
    words: ourWords('short'),
  });
  return (noticeId: NoticeItem['noticeId']) => marked.current !== noticeId && void run(noticeId);
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', marginRight: -space.small },
  marks: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.small,
  },
  text: { fontSize: 16, lineHeight: 24 },
});
