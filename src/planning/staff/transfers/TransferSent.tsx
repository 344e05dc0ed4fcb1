import { EmptyState } from '@/components';

export const TransferSent = () => <EmptyState text="This module is not available yet." />;
