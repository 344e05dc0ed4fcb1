import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import {
  Button,
  colors,
  corners,
  downloadFile,
  endingOf,
  FullPage,
  Icon,
  type IconName,
  PdfScreen,
  Screen,
  type ShownFile,
  SideScroller,
  space,
  touchSize,
  ZoomPicture,
} from '@/components';
import { isPdf } from '../notice';
import { Cover } from '../Thumbnails';

/** The files of a notice one after another; a press shows them over the whole screen. */
export function NoticeFiles({ files }: { files: ShownFile[] }) {
  const [at, setAt] = useState(0);
  const [open, setOpen] = useState(false);
  const file = files[at] ?? files[0];
  return (
    <View>
      <Pressable
        role="button"
        aria-label={file?.name || 'Attachment'}
        disabled={!file?.name}
        onPress={() => setOpen(true)}
      >
        <Cover file={file} height={200} resizeMode="contain" />
      </Pressable>
      {at > 0 && <Step icon="chevron-left" label="Previous file" onPress={() => setAt(at - 1)} />}
      {at < files.length - 1 && <Step icon="chevron-right" label="Next file" onPress={() => setAt(at + 1)} />}
      <FullPage open={open} title={file?.name ?? ''} onClose={() => setOpen(false)}>
        {file && <Viewer files={files} file={file} onChoose={(chosen) => setAt(files.indexOf(chosen))} />}
      </FullPage>
    </View>
  );
}

const Step = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={onPress}
    style={[styles.step, icon === 'chevron-left' ? { left: 0 } : { right: 0 }]}
  >
    <View style={styles.circle}>
      <Icon name={icon} size={16} />
    </View>
  </Pressable>
);

interface ViewerProps {
  files: ShownFile[];
  file: ShownFile;
  onChoose: (file: ShownFile) => void;
}

/** Downloads never take an earlier one's place. */
const nameOnDevice = ({ name }: ShownFile) => `notice_${Date.now()}.${endingOf(name)}`;

const Viewer = ({ files, file, onChoose }: ViewerProps) => (
  <Screen
    ownScroll
    footer={
      <>
        {files.length > 1 && (
          <SideScroller contentContainerStyle={styles.strip}>
            {files.map((one, place) => (
              <Pressable
                key={place}
                role="button"
                aria-label={one.name || 'Attachment'}
                aria-selected={one === file}
                onPress={() => onChoose(one)}
                style={[styles.thumbnail, one === file && { borderColor: colors.blue }]}
              >
                <Cover file={one} height={50} small />
              </Pressable>
            ))}
          </SideScroller>
        )}
        <Button
          full
          kind="tint"
          icon="download"
          label="Download"
          onPress={() => void downloadFile(file.uri, nameOnDevice(file))}
        />
      </>
    }
  >
    {isPdf(file) ? (
      <PdfScreen pdfUrl={file.uri} style={styles.fill} />
    ) : (
      <ZoomPicture key={file.uri} source={file.uri} label={file.name} style={styles.fill} />
    )}
  </Screen>
);

const styles = StyleSheet.create({
  fill: { flex: 1, width: '100%' },
  step: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: touchSize + space.small,
    alignItems: 'center',
    justifyContent: 'center',
  },
  circle: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 18,
    borderColor: colors.line,
    backgroundColor: colors.card,
  },
  strip: { gap: space.small },
  thumbnail: { width: 56, borderWidth: 3, borderRadius: corners.control + 3, borderColor: 'transparent' },
});
