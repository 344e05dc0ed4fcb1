/*
 * Shows files as a row of tiles, with an optional button to add more and a note below. A press on
 * a tile goes through `open`, which either keeps the file in `shown`, and so opens the
 * `FilePreview` at the end, or starts a download. The list itself belongs to the caller: adding
 * and removing are only reported through `onAdd` and `onRemove`, and the row changes when new
 * `files` come in.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { SideScroller } from '../lists/SideScroller';
import { Icon } from '../pictures/Icon';
import { Picture } from '../pictures/Picture';
import { SvgIcon } from '../pictures/SvgIcon';
import { Text } from '../text/Text';
import { colors, corners, space, touchSize } from '../theme';
import { downloadFile } from './downloadFile';
import { FilePreview, isStored, type ShownFile } from './FilePreview';
import { fileKind } from './fileKinds';
import { useDrawing } from './useDrawing';

interface Props<File> {
  /**
   * Each needs a `uri` of its own, as that is the key of its tile.
   */
  files: readonly File[];
  /** Puts a cross on each file. */
  onRemove?: (file: File) => void;
  /** Offers to add files: `chooseFiles` opens the device's picker. */
  onAdd?: () => void;
  /** Not now. */
  disabled?: boolean;
  addLabel?: string;
  /** Under the button, such as the kinds of files that are taken. */
  note?: string;
}

/** Files side by side, stored or just picked. A press shows one, or downloads what can't be shown. */
export function Attachments<File extends ShownFile>({
  files,
  onRemove,
  onAdd,
  disabled,
  addLabel = 'Add Attachment',
  note,
}: Props<File>) {
  const [shown, setShown] = useState<ShownFile>();
  // The kind found by the name's ending decides first, so a stored picture is previewed and not
  // downloaded. A file of no showable kind is downloaded if it has a web address; one just picked
  // is on the device already, and pressing it does nothing.
  const open = (file: File) => {
    if (fileKind(file.name)?.shownAs) setShown(file);
    else if (isStored(file)) void downloadFile(file.uri, file.name);
  };
  // `onRemove` is wrapped for a tile only when it was given; otherwise the tile gets undefined and
  // draws no cross.
  return (
    <View style={styles.all}>
      {files.length > 0 && (
        <SideScroller contentContainerStyle={styles.row}>
          {files.map((file) => (
            <Tile
              key={file.uri}
              file={file}
              onPress={() => open(file)}
              onRemove={onRemove && (() => onRemove(file))}
            />
          ))}
        </SideScroller>
      )}
      {onAdd && (
        <Button full kind="tint" icon="paperclip" label={addLabel} disabled={disabled} onPress={onAdd} />
      )}
      {!!note && (
        <Text tone="quiet" style={styles.note}>
          {note}
        </Text>
      )}
      <FilePreview file={shown} onClose={() => setShown(undefined)} />
    </View>
  );
}

interface TileProps {
  file: ShownFile;
  onPress: () => void;
  onRemove?: () => void;
}

function Tile({ file, onPress, onRemove }: TileProps) {
  // Undefined for an ending that isn't known; the tile then falls back to the plain file icon.
  const kind = fileKind(file.name);
  // The cross is a sibling laid over the corner, not a child of the file's pressable, so pressing
  // it removes the file without opening it too.
  return (
    <View style={styles.tile}>
      <Pressable role="button" aria-label={file.name} onPress={onPress} style={styles.file}>
        {kind?.shownAs === 'picture' ? (
          <Picture source={file.uri} width="100%" height={pictureHeight} radius={corners.control} />
        ) : (
          <View style={styles.mark}>
            {kind?.shownAs === 'drawing' ? (
              <SmallDrawing {...file} />
            ) : (
              <Icon name={kind?.icon ?? 'file'} size={32} color={colors.blue} />
            )}
          </View>
        )}
        <Text numberOfLines={2} style={styles.note}>
          {file.name}
        </Text>
      </Pressable>
      {onRemove && (
        <Pressable role="button" aria-label={`Remove ${file.name}`} onPress={onRemove} style={styles.remove}>
          <View style={styles.cross}>
            <Icon name="times" size={12} color={colors.red} />
          </View>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Shared by pictures, drawings and the tinted box, so that tiles of different kinds line up. It
 * must stand before `styles`, which reads it as the module loads; the components above read it
 * only when drawn.
 */
const pictureHeight = 88;

function SmallDrawing(file: ShownFile) {
  // Only `xml` is used: the icon stands in while the drawing loads and stays if loading fails,
  // without a message or retry in so small a place.
  const { xml } = useDrawing(file);
  return xml ? (
    <SvgIcon xml={xml} size={pictureHeight} />
  ) : (
    <Icon name="image" size={32} color={colors.blue} />
  );
}

const styles = StyleSheet.create({
  all: { gap: space.medium },
  row: { gap: space.medium },
  tile: { width: 120 },
  file: { gap: space.tiny },
  mark: {
    height: pictureHeight,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: corners.control,
    backgroundColor: colors.blueTint,
  },
  note: { fontSize: 14, lineHeight: 20 },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: touchSize,
    height: touchSize,
    alignItems: 'flex-end',
    padding: space.tiny,
  },
  cross: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 14,
    borderColor: colors.line,
    backgroundColor: colors.card,
  },
});
