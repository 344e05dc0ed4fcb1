import { useState } from 'react';
import { Pressable } from 'react-native';
import { FilePreview } from '../attachments/FilePreview';
import { hasPicture, Picture } from '../pictures/Picture';
import { corners } from '../theme';

interface Props {
  /** The picture's address; nothing is drawn without one. */
  source?: string;
  /** What the picture belongs to. */
  label: string;
  size: number;
}

/** The picture of a question or an option; a press shows all of it. */
export function QuestionPicture({ source, label, size }: Props) {
  const [open, setOpen] = useState(false);
  if (!hasPicture(source)) return null;
  return (
    <>
      <Pressable
        role="button"
        aria-label={`Picture: ${label}`}
        onPress={() => setOpen(true)}
        style={{ alignSelf: 'flex-start' }}
      >
        <Picture source={source} size={size} radius={corners.control} resizeMode="contain" />
      </Pressable>
      <FilePreview
        file={open ? { name: 'Picture', uri: source } : undefined}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
