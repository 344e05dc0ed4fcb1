import { StyleSheet, View } from 'react-native';
import { isDone, useAction } from '@/api';
import { confirm, toast } from '@/basics';
import { Button, corners, Picture, space } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { pickPicture } from '../../newPicture';
import { changeWords } from '../requests';
import type { EntryPicture } from './question';
import { questionChanges, removePicture, type StoredPicture } from './requests';

type OnChange = (picture: EntryPicture | undefined) => void;

/** Lets the user choose a picture; a stored one comes back when the new one is removed. */
export async function choosePicture(picture: EntryPicture | undefined, onChange: OnChange) {
  const chosen = await pickPicture();
  if (chosen) onChange({ ...chosen, before: picture?.base64 ? picture.before : picture });
}

interface ShownProps {
  picture?: EntryPicture;
  onChange: OnChange;
  of: StoredPicture['of'];
  optionId?: string;
  /** Another one can be chosen beside it. */
  mayChange?: boolean;
}

/** The picture of a question, its explanation or an option, with the way to be rid of it. */
export function ShownPicture({ picture, onChange, of, optionId, mayChange }: ShownProps) {
  const { questionId = '', ...test } = useParams<'TestQuestionScreen'>();
  const account = useAccount();
  const removing = useAction({
    ask: (stored: string) => removePicture(account, test, { questionId, optionId, of, stored }),
    accept: isDone,
    mayRepeat: true,
    changes: questionChanges,
    done: () => onChange(undefined),
    words: { ...changeWords(), failed: toast('Something went wrong, please try again later') },
  });
  if (!picture) return null;
  const remove = async () => {
    if (picture.base64) return onChange(picture.before);
    const message = 'It is removed at once, also when you leave the question without saving.';
    if (await confirm({ title: 'Remove the picture?', message, yes: 'Remove' }))
      await removing.run(picture.stored ?? '');
  };
  return (
    <View style={styles.line}>
      <Picture source={picture.preview} size={72} radius={corners.status} resizeMode="contain" />
      <View>
        {mayChange && (
          <Button
            kind="plain"
            label="Change picture"
            disabled={removing.running}
            onPress={() => void choosePicture(picture, onChange)}
          />
        )}
        <Button kind="plain" label="Remove" loading={removing.running} onPress={() => void remove()} />
      </View>
    </View>
  );
}

/** The picture with the way to another one, or the way to add one. */
export const PictureOf = (props: ShownProps) =>
  props.picture ? (
    <ShownPicture {...props} mayChange />
  ) : (
    <View style={styles.add}>
      <Button
        kind="plain"
        icon="image"
        label="Add picture"
        onPress={() => void choosePicture(undefined, props.onChange)}
      />
    </View>
  );

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  // Belongs to the field above it.
  add: { marginTop: -space.medium, marginLeft: -space.page },
});
