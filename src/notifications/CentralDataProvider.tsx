import { createContext, type ReactNode, useContext } from 'react';
import { queryClient, queryKeyOf, useFront, useLoad } from '@/api';
import { type Account, accountOf, store, useAccount, useSignedIn } from '@/storage';
import { getUnreadCount } from './notifications';

interface CentralData {
  notificationCount: number;
  /** One notification more has been read. */
  readNotificationReceipt: () => void;
  userDetails: Account | undefined;
}

const readNotificationReceipt = () => {
  const account = accountOf(store.now());
  if (!account) return;
  queryClient.setQueryData<{ value: number }>(
    queryKeyOf(account, getUnreadCount(account)),
    (count) => count && { value: Math.max(0, count.value - 1) },
  );
};

const CentralDataContext = createContext<CentralData>({
  notificationCount: 0,
  readNotificationReceipt,
  userDetails: undefined,
});

/** Keeps the unread count of whoever is signed in, for every bell alike. */
export function CentralDataProvider({ children }: { children: ReactNode }) {
  const account = useSignedIn();
  const { value = 0, refresh } = useLoad(getUnreadCount(useAccount()));
  useFront(() => void refresh());
  return (
    <CentralDataContext value={{ notificationCount: value, readNotificationReceipt, userDetails: account }}>
      {children}
    </CentralDataContext>
  );
}

export const useCentralDataContext = () => useContext(CentralDataContext);
