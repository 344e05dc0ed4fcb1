/*
 * Lists those of a session's files whose kind is known, pictures with a thumbnail and the rest
 * with an icon. Pressing a row downloads the file from an address built of the session's filesPath
 * and the name. A picture also goes into local state, which feeds the preview until it is closed.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { fileAddress } from '@/basics';
import {
  Card,
  colors,
  corners,
  downloadFile as downloadExcelFile,
  FilePreview,
  fileKind,
  Icon,
  Picture,
  type ShownFile,
  space,
  Text,
  touchSize,
} from '@/components';
import type { LearnerSession } from '../sessions';

/** The files of a lecture: pressing one downloads it, and shows it when it is a picture. */
export function Attachments({ session }: { session: LearnerSession }) {
  const [shown, setShown] = useState<ShownFile>();
  // The kind serves as the filter: a name without one gets no row and so can't be downloaded here.
  const names = session.files.filter(fileKind);
  const addressOf = (name: string) => fileAddress(session.filesPath, name);
  // Decides both the thumbnail and the preview, so a row with a thumbnail is one that opens.
  const isPicture = (name: string) => fileKind(name)?.icon === 'image';

  const open = (name: string) => {
    if (isPicture(name)) setShown({ name, uri: addressOf(name) });
    // Nothing waits for the download, so the preview doesn't depend on how it ends.
    void downloadExcelFile(addressOf(name), name);
  };

  return (
    <Card style={styles.card}>
      {names.map((name) => (
        <Pressable
          key={name}
          role="button"
          aria-label={`Download ${name}`}
          onPress={() => open(name)}
          style={({ pressed }) => [styles.row, pressed && { backgroundColor: colors.ground }]}
        >
          {isPicture(name) ? (
            <Picture source={addressOf(name)} size={32} radius={corners.status} />
          ) : (
            <Icon name={fileKind(name)?.icon ?? 'file'} size={24} color={colors.quiet} />
          )}
          <Text style={{ flex: 1 }}>{name}</Text>
          <Icon name="download" size={16} color={colors.blue} />
        </Pressable>
      ))}
      <FilePreview file={shown} onClose={() => setShown(undefined)} />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: 0, gap: 0, overflow: 'hidden' },
  row: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    paddingHorizontal: space.page,
    paddingVertical: space.small,
  },
});
