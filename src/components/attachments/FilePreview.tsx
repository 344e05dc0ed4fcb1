import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { files } from '@/platform/files';
import { Button } from '../Button';
import { decodeToUTF8 } from '../base64';
import { ErrorState } from '../ErrorState';
import { Icon } from '../Icon';
import { ImageContainer } from '../ImageContainer';
import { Overlay } from '../Overlay';
import { PdfScreen } from '../PdfScreen';
import { Spinner } from '../Spinner';
import { SvgIcon } from '../SvgIcon';
import { Text } from '../Text';
import { space, touchSize } from '../theme';
import { downloadFile } from './downloadFile';
import { fileKind } from './fileKinds';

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

/** One picture or document over the whole screen. What has no known ending is taken for a picture. */
export function FilePreview({ file, onClose }: Props) {
  return (
    <Overlay open={file !== undefined} onClose={onClose} label={file?.name} style={styles.panel} ownScroll>
      {file && <Preview key={file.uri} file={file} onClose={onClose} />}
    </Overlay>
  );
}

function Preview({ file, onClose }: { file: ShownFile; onClose: () => void }) {
  const shownAs = fileKind(file.name)?.shownAs ?? 'picture';
  return (
    <>
      <View style={styles.head}>
        <Text kind="strong" style={styles.name}>
          {file.name}
        </Text>
        <Pressable role="button" aria-label="Close" onPress={onClose} style={styles.close}>
          <Icon name="times" size={20} />
        </Pressable>
      </View>
      {shownAs === 'picture' && (
        <ImageContainer source={file.uri} label={file.name} resizeMode="contain" style={styles.fill} />
      )}
      {shownAs === 'drawing' && <Drawing {...file} />}
      {shownAs === 'document' && <PdfScreen pdfUrl={file.uri} style={styles.fill} />}
      {shownAs === 'document' && isStored(file) && (
        <View style={styles.foot}>
          <Button
            full
            kind="tint"
            icon="download"
            label="Download"
            onPress={() => void downloadFile(file.uri, file.name)}
          />
        </View>
      )}
    </>
  );
}

async function readText({ name, uri }: ShownFile) {
  const copy = await files.toCache(uri, name);
  try {
    if (copy.status >= 400) throw new Error(`The portal answered with ${copy.status}`);
    return decodeToUTF8(await files.readBase64(copy.uri));
  } finally {
    await files.remove(copy.uri);
  }
}

/** An SVG may hold anything: it is drawn as a picture and never becomes part of the page. */
function Drawing(file: ShownFile) {
  const { width } = useWindowDimensions();
  const [xml, setXml] = useState<string>();
  const [failed, setFailed] = useState(false);
  useEffect(() => {
    readText(file).then(setXml, () => setFailed(true));
  }, []);
  return (
    <View style={[styles.fill, styles.middle]}>
      {failed && <ErrorState />}
      {!failed &&
        (xml ? <SvgIcon xml={xml} size={Math.min(width, 560) - 2 * space.page} /> : <Spinner large />)}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { width: '100%', height: '100%' },
  head: { flexDirection: 'row', alignItems: 'center', paddingLeft: space.page },
  name: { flex: 1, paddingVertical: space.small },
  close: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  fill: { flex: 1, width: '100%' },
  middle: { alignItems: 'center', justifyContent: 'center' },
  foot: { padding: space.page },
});
