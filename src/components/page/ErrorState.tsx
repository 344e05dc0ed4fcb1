import { EmptyState } from './EmptyState';

export interface ErrorStateProps {
  text?: string;
  onRetry?: () => void;
}

export function ErrorState({
  text = 'Something went wrong. Please try again after some time.',
  onRetry,
}: ErrorStateProps) {
  return (
    <EmptyState
      icon="exclamation-circle"
      text={text}
      action={onRetry && { label: 'Retry', onPress: onRetry }}
    />
  );
}
