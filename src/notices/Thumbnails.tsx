import { StyleSheet, View } from 'react-native';
import { colors, corners, Icon, Picture, type ShownFile, space, Text } from '@/components';
import { isPdf } from './notice';

interface CoverProps {
  file?: ShownFile;
  height: number;
  small?: boolean;
  resizeMode?: 'contain' | 'cover';
}

/** A file's picture; a mark stands for a document and for a notice without files. */
export const Cover = ({ file, height, small, resizeMode }: CoverProps) => (
  <Picture
    width="100%"
    height={height}
    resizeMode={resizeMode}
    radius={corners.control}
    source={file && !isPdf(file) ? file.uri : undefined}
    fallback={
      <Icon name={file && isPdf(file) ? 'file-pdf' : 'bullhorn'} size={small ? 20 : 32} color={colors.blue} />
    }
  />
);

/** The first three files of a notice, and how many more there are. */
export function Thumbnails({ files }: { files: ShownFile[] }) {
  const [first, second, third] = files;
  if (files.length < 2) return <Cover file={first} height={150} />;
  if (files.length === 2) {
    return (
      <View style={styles.row}>
        <View style={styles.half}>
          <Cover file={first} height={140} />
        </View>
        <View style={styles.half}>
          <Cover file={second} height={140} />
        </View>
      </View>
    );
  }
  return (
    <View style={styles.row}>
      <View style={{ flex: 7 }}>
        <Cover file={first} height={140} />
      </View>
      <View style={styles.column}>
        <Cover file={second} height={68} />
        <View>
          <Cover file={third} height={68} />
          {files.length > 3 && (
            <View style={[StyleSheet.absoluteFill, styles.more]}>
              <Text style={styles.count}>View</Text>
              <Text style={styles.count}>{`${files.length - 3} More`}</Text>
            </View>
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.tiny },
  half: { flex: 1 },
  column: { flex: 3, gap: space.tiny },
  more: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.white,
    borderRadius: corners.control,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  count: { color: colors.white, fontSize: 14, lineHeight: 18, fontWeight: '700', textAlign: 'center' },
});
