import { type ReactNode, useState } from 'react';
import { reload } from '@/api';
import { Screen } from '@/components';
import { feeLoads } from '../requests';
import { FeeYear } from './FeeYear';
import { InProgress } from './InProgress';

interface Props {
  footer?: ReactNode;
  children: ReactNode;
}

/** A page about the fees of one year; pulling it down asks for all of them anew. */
export function FeePage({ children, ...screen }: Props) {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    await reload(...feeLoads);
    setRefreshing(false);
  };
  return (
    <Screen {...screen} refreshing={refreshing} onRefresh={refresh}>
      <FeeYear />
      <InProgress />
      {children}
    </Screen>
  );
}
