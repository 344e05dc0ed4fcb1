import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, renderHook, waitFor, within } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { allNotices, assign, newNotice } from '#portal/features/notices/noticeData';
import { byId } from '#portal/lists';
import { createPortal } from '#portal/portal';
import { queryClient, usePagedList } from '@/api';
import { goBack } from '@/navigation';
import { links } from '@/platform/links';
import { accountOf, store } from '@/storage';
import { freshDevice, openApp, screen, sent } from '@/testing/openApp';
import { press } from '@/testing/press';
import { filterToSend, type NoticeFilter, noFilter } from './filter';
import { getNotices, noteChange } from './requests';

const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

const everybody = { student: { 51: 'all' }, teaching: { 51: 'all' }, nonteaching: {} } as const;

/** An institute with so many notices, numbered from 1, all bookmarked by the learner. */
function withNotices(count: number) {
  const portal = createPortal();
  const list = allNotices(portal.world);
  list.length = 0;
  for (let id = 1; id <= count; id++) {
    const notice = newNotice({
      id: String(id),
      title: `Notice ${id}`,
      description: 'Please read.',
      postedOn: portal.world.inDays(0),
      postedBy: '312',
      bookmarkedBy: new Set(['4117']),
    });
    assign(portal.world, notice, everybody, '12');
    list.push(notice);
  }
  return portal;
}

const numbers = (length: number, from = 1) => Array.from({ length }, (_, at) => at + from);

describe('45 notices scroll without a gap', () => {
  const open = async (
    filter: Partial<NoticeFilter>,
    as: 'learner' | 'faculty' | 'parent' = 'learner',
    portal = withNotices(45),
  ) => {
    await freshDevice({ as, portal });
    const account = accountOf(store.now());
    if (!account) throw new Error('nobody is signed in');
    const hook = renderHook(() => usePagedList(getNotices(account, { ...noFilter, ...filter })), { wrapper });
    const ids = () => hook.result.current.rows.map(({ noticeId }) => Number(noticeId));
    await waitFor(() => expect(ids()).toHaveLength(20));
    const scroll = async () => {
      for (let page = 0; page < 5; page++) await act(async () => hook.result.current.more());
      await waitFor(() => expect(hook.result.current.complete).toBe(true));
      return ids().sort((one, other) => one - other);
    };
    return { portal, hook, scroll };
  };

  test.each(['learner', 'faculty', 'parent'] as const)('for a %s', async (as) => {
    const { scroll } = await open({}, as);
    expect(await scroll()).toEqual(numbers(45));
  });

  test.each([
    ['read', { filter_unread: true }],
    ['taken off the bookmarks', { filter_bookmark: true }],
  ])('also when some are %s meanwhile', async (_, filter) => {
    const { portal, scroll } = await open(filter);
    await act(async () => {
      for (const id of ['2', '7', '19']) {
        const notice = byId(allNotices(portal.world), id);
        notice?.readBy.set('4117', new Date());
        notice?.bookmarkedBy.delete('4117');
        noteChange(id, { readStatus: 'true', bookmarkStatus: 'false' });
      }
    });
    expect(await scroll()).toEqual(expect.arrayContaining(numbers(26, 20)));
  });

  test('also when an answer doesn’t say how many there are', async () => {
    const portal = withNotices(45);
    const ids = numbers(20).map(String);
    const data = Object.fromEntries(ids.map((noticeId) => [noticeId, { noticeId, status: 'Approved' }]));
    portal.switches.once('getNoticeList', { reply: { success: 'true', data, sequenceIdArray: ids } });
    const { scroll } = await open({}, 'learner', portal);
    expect(await scroll()).toEqual(numbers(45));
  });

  test('also behind a page of notices that are not approved', async () => {
    const portal = withNotices(45);
    for (const notice of allNotices(portal.world).slice(0, 41)) notice.approved = false;
    await openApp({ as: 'learner', at: 'NoticeDashboardLearnerScreen', portal });
    for (const id of numbers(4, 42)) await screen.findByText(`Notice ${id}`);
    expect(screen.queryByText('Notice 41')).toBeNull();
  });
});

test.each([
  ['learner', 'NoticeDashboardLearnerScreen', '4117'],
  ['faculty', 'NoticeDashboardScreen', '311'],
  ['parent', 'ParentNotice', '4117'],
] as const)('a %s reads, bookmarks and shares a notice', async (as, at, reader) => {
  const portal = createPortal();
  portal.world.settings.askForRating = false;
  const notice = byId(allNotices(portal.world), '731');
  if (notice) notice.description = 'Fees & fines:\nbring both';
  await openApp({ as, at, portal });
  await press('Timetable of the internal tests');
  await screen.findByText('Notice marked as read.');
  expect(notice?.readBy.has(reader)).toBe(true);
  expect(await screen.findByText('Fees & fines:\nbring both')).toBeTruthy();
  await press('Bookmark', 'switch');
  await waitFor(() => expect(notice?.bookmarkedBy.has(reader)).toBe(true));
  await press('Share');
  expect(links.standIn.shared.at(-1)).toMatch(/notice\/731$/);

  await act(async () => void goBack());
  const row = await screen.findByRole('button', { name: 'Timetable of the internal tests' });
  await within(row).findByLabelText('Read');
  await press('Timetable of the internal tests');
  await screen.findByRole('switch', { name: 'Bookmark', checked: true });
  expect(sent(portal, 'updateNoticeReadStatus')).toHaveLength(1);
});

test('filters are sent as each account kind writes them, and "ALL" ends them', async () => {
  const portal = await openApp({ as: 'parent', at: 'ParentNotice' });
  const last = () => sent(portal, 'getNoticeList').at(-1);
  await press('Library', 'radio');
  await waitFor(() => expect(last()).toMatchObject({ filter_category: '7', user_role: 'student' }));
  await press('Meetings', 'radio');
  await waitFor(() => expect(last()).toMatchObject({ filter_category: '' }));
  fireEvent.changeText(screen.getByPlaceholderText('Search notice by title'), 'library ');
  await waitFor(() => expect(last()).toMatchObject({ filter_title: 'library' }));
  expect(screen.queryByText('Scholarship forms')).toBeNull();
  await press('ALL', 'radio');
  await screen.findByText('Scholarship forms');
});

test.each([
  ['learner', '2027-03-05'],
  ['parent', '2027-03-05T00:00:00.000Z'],
] as const)('a day of the filter as a %s sends it', async (kind, day) => {
  await freshDevice({ as: kind });
  const account = accountOf(store.now());
  expect(account && filterToSend(account, { ...noFilter, filter_from_date: '2027-03-05' })).toMatchObject({
    filter_from_date: day,
    filter_to_date: '',
  });
});

test('who lacks a right is told so only when it is known, and can ask for it', async () => {
  const portal = createPortal();
  portal.switches.once('GetNoticeBoardAccessDetails', 'refuse', 2);
  await openApp({ as: 'faculty', at: 'NoticeDashboardScreen', portal });
  await press('Post Notice');
  await screen.findByText('Something went wrong. please try again after some time.');
  expect(screen.queryByText('Request Access')).toBeNull();
  await press('Post Notice');
  await screen.findByText('Your request will be notified to Sunita Rao. via email.');
  await press('Request Access');
  await screen.findByText('You have successfully requested for Grant Access !');
  expect(sent(portal, 'sendAccessRequestMail')).toHaveLength(1);
});
