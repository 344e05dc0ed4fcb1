import { View } from 'react-native';
import { Text } from '@/components';

export interface FactProps {
  label: string;
  text: string;
  /** More about it, such as when. */
  note?: string;
  /** What somebody wrote about it. */
  comment?: string;
}

/** A value under its label, for names too long to stand beside it. */
export const Fact = ({ label, text, note, comment }: FactProps) => (
  <View>
    <Text kind="note" tone="quiet">
      {label}
    </Text>
    {!!text && <Text kind="strong">{text}</Text>}
    {!!note && <Text tone="quiet">{note}</Text>}
    {!!comment && <Text>{comment}</Text>}
  </View>
);
