import { EmptyState } from '@/components';

export const TransferReceived = () => <EmptyState text="This module is not available yet." />;
