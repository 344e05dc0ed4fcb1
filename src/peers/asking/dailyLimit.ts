import { writeDay } from '@/basics';
import { store } from '@/storage';

const mostOnADay = 2;

/** How many questions were posted from this device today. */
const postedToday = () => {
  const { localdate, quePostedCount } = store.now();
  return localdate === writeDay(new Date()) ? Number(quePostedCount) || 0 : 0;
};

export const mayPostToday = () => postedToday() < mostOnADay;

export const countPosted = () =>
  store.setAll({ localdate: writeDay(new Date()), quePostedCount: String(postedToday() + 1) });
