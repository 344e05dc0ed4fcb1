/*
 * Shows one file over the whole screen, with the viewer that suits its kind. `FilePreview` opens
 * while it has a file and hands it to `Content`, which adds the download button where it applies;
 * `FileView` then picks the viewer by the name's ending and can also be used alone, outside the
 * full page. Loading and failure are handled per viewer, in `Film` and `Drawing`.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { VideoPlayer } from '@/platform/VideoPlayer';
import { Button } from '../buttons/Button';
import { PdfScreen } from '../documents/PdfScreen';
import { ErrorState } from '../page/ErrorState';
import { FullPage } from '../page/FullPage';
import { Screen } from '../page/Screen';
import { Spinner } from '../page/Spinner';
import { SvgIcon } from '../pictures/SvgIcon';
import { ZoomPicture } from '../pictures/ZoomPicture';
import { space } from '../theme';
import { downloadFile } from './downloadFile';
import { fileKind } from './fileKinds';
import { useDrawing } from './useDrawing';

export interface ShownFile {
  name: string;
  /** An address of the portal, or where the picked file lies on the device. */
  uri: string;
}

export const isStored = ({ uri }: ShownFile) => /^https?:/i.test(uri);

interface Props {
  /** Nothing: the preview is closed. */
  file?: ShownFile;
  onClose: () => void;
}

/** One picture, film or document over the whole screen. */
export const FilePreview = ({ file, onClose }: Props) => (
  <FullPage open={file !== undefined} title={file?.name ?? ''} onClose={onClose}>
    {file && <Content key={file.uri} {...file} />}
  </FullPage>
);

/**
 * Keyed by `uri` in `FilePreview`, so another file starts afresh and doesn't inherit a failure
 * from the one before.
 */
function Content({ name, uri }: ShownFile) {
  const download = () => void downloadFile(uri, name);
  // Both must hold: a film just picked gets no button, nor does a stored picture or drawing.
  const canDownload = ['document', 'film'].includes(shownAs(name)) && isStored({ name, uri });
  return (
    <Screen
      ownScroll
      footer={canDownload && <Button full kind="tint" icon="download" label="Download" onPress={download} />}
    >
      <FileView name={name} uri={uri} />
    </Screen>
  );
}

/** What has no known ending is taken for a picture. */
const shownAs = (name: string) => fileKind(name)?.shownAs ?? 'picture';

/** A picture, film or document where it stands; it fills a place with a height of its own. */
export function FileView({ name, uri }: ShownFile) {
  const kind = shownAs(name);
  if (kind === 'drawing') return <Drawing name={name} uri={uri} />;
  if (kind === 'film') return <Film name={name} uri={uri} />;
  if (kind === 'document') return <PdfScreen pdfUrl={uri} style={styles.fill} />;
  return <ZoomPicture source={uri} label={name} style={styles.fill} />;
}

function Film({ name, uri }: ShownFile) {
  // A failure swaps the player for the message, which unmounts it; clearing the flag on retry
  // mounts a new player that starts loading again.
  const [failed, setFailed] = useState(false);
  return failed ? (
    <View style={[styles.fill, styles.middle]}>
      <ErrorState text="This film could not be played." onRetry={() => setFailed(false)} />
    </View>
  ) : (
    <VideoPlayer address={uri} label={name} onError={() => setFailed(true)} style={styles.fill} />
  );
}

function Drawing(file: ShownFile) {
  const { width } = useWindowDimensions();
  const { xml, failed, retry } = useDrawing(file);
  // The square drawing is as wide as the window up to 560, less a page margin on both sides: a
  // window of 400 gives 400 minus the margins, one of 1200 gives 560 minus them.
  return (
    <View style={[styles.fill, styles.middle]}>
      {failed && <ErrorState onRetry={retry} />}
      {!failed &&
        (xml ? <SvgIcon xml={xml} size={Math.min(width, 560) - 2 * space.page} /> : <Spinner large />)}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, width: '100%' },
  middle: { alignItems: 'center', justifyContent: 'center' },
});
