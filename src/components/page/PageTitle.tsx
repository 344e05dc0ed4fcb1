import { Text } from '../text/Text';

/** What a page is about, such as the name of an event, where its header says what is done there. */
export const PageTitle = ({ text }: { text?: string }) =>
  text ? (
    <Text kind="title" role="heading">
      {text}
    </Text>
  ) : null;
