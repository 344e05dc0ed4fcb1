import { colors, EmptyState, Icon, Screen } from '@/components';

interface Props {
  title: string;
  text?: string;
  refreshing?: boolean;
  onRefresh?: () => void;
}

/** In the place of a document that isn't there, or not yet. */
export const Unavailable = ({ title, text = '', ...refresh }: Props) => (
  <Screen {...refresh}>
    <EmptyState
      picture={<Icon name="ban" size={48} color={colors.red} />}
      title={title}
      text={text}
      action={refresh.onRefresh && { label: 'Retry', onPress: refresh.onRefresh }}
    />
  </Screen>
);
