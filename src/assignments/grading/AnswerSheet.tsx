/*
 * Shows the file a learner has handed in, with a button to download it. fileKind decides whether
 * it is drawn in place or only listed as an attachment.
 */
import { fileAddress } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  downloadFile,
  EmptyState,
  endingOf,
  FileView,
  fileKind,
  Screen,
  Text,
} from '@/components';
import type { Performance } from './requests';

interface Props {
  performance: Performance;
  pattern?: string;
}

/** The file that a learner has handed in. */
export function AnswerSheet({ performance: { performance: name, serverpath }, pattern }: Props) {
  // In an exam the performance field holds the answers themselves and not a file name, so no
  // address may be built from it.
  if (!name || pattern === 'exam') {
    return (
      <Screen>
        <EmptyState
          icon="file"
          text={
            name ? 'The answers stand beside their marks.' : 'Assignment is not submitted by student yet.'
          }
        />
      </Screen>
    );
  }
  const file = { name, uri: fileAddress(serverpath, name) };
  const isShown = fileKind(name)?.shownAs !== undefined;
  // The time keeps repeated downloads apart; Poster.pdf becomes assignment_, the milliseconds and
  // .pdf.
  const download = () => void downloadFile(file.uri, `assignment_${Date.now()}.${endingOf(name)}`);
  return (
    <Screen
      ownScroll={isShown}
      footer={<Button full kind="tint" icon="download" label="Download" onPress={download} />}
    >
      {isShown ? (
        <FileView {...file} />
      ) : (
        <Card>
          <Attachments files={[file]} />
          <Text tone="quiet">
            Preview isn’t available for this file. Click on the below button to download file.
          </Text>
        </Card>
      )}
    </Screen>
  );
}
