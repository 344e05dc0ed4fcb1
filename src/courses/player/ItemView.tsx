import { StyleSheet, View } from 'react-native';
import { nameInAddress, show, snackbar } from '@/basics';
import {
  Button,
  Card,
  corners,
  downloadFile,
  EmptyState,
  FileView,
  FilmView,
  openLink,
  space,
  Text,
} from '@/components';
import { type CourseItem, isLink } from './items';
import { SoundCard } from './SoundCard';
import type { PlayerSound } from './useSound';

/** A document takes the room that there is and scrolls by itself. */
export const fillsPage = (item: CourseItem) =>
  item.address !== '' && !isLink(item) && !['AUDIO-FILE', 'VIDEO-FILE', 'TEST'].includes(item.kind);

/** Names that say nothing about the kind of file leave it to the address. */
const nameOf = ({ fileName, address }: CourseItem) =>
  fileName.includes('.') ? fileName : nameInAddress(address);

const badVideo = snackbar(
  'This video may not work as expected. Download the file for a smoother experience.',
  'long',
);

interface Props {
  item: CourseItem;
  sound: PlayerSound;
  /** Opens a link in the way of this player. */
  onOpenLink?: (link: string) => void;
}

/** What there is to hear, see or read, where it stands. Tests are the players' own. */
export function ItemView({ item, sound, onOpenLink = (link) => void openLink(link) }: Props) {
  const download = (
    <Button
      full
      kind="tint"
      icon="download"
      label="Download"
      onPress={() => void downloadFile(item.address, nameOf(item))}
    />
  );
  if (isLink(item))
    return (
      <Card>
        <Text tone="blue" selectable>
          {item.address}
        </Text>
        <Button
          full
          kind="tint"
          icon="external-link-alt"
          label="Open Link"
          onPress={() => onOpenLink(item.address)}
        />
      </Card>
    );
  if (!item.address) return <EmptyState text="There is no file here yet." />;
  if (item.kind === 'AUDIO-FILE') return <SoundCard item={item} sound={sound} />;
  if (item.kind === 'VIDEO-FILE')
    return (
      <>
        <FilmView
          address={item.address}
          label={item.name || item.unitName}
          onFailed={() => show(badVideo)}
          style={styles.video}
        />
        {download}
      </>
    );
  return (
    <View style={styles.file}>
      <View style={styles.document}>
        <FileView name={nameOf(item)} uri={item.address} />
      </View>
      {download}
    </View>
  );
}

const styles = StyleSheet.create({
  video: { width: '100%', aspectRatio: 16 / 9, borderRadius: corners.control, overflow: 'hidden' },
  file: { flex: 1, gap: space.medium },
  document: { flex: 1, borderRadius: corners.control, overflow: 'hidden' },
});
