import { useState } from 'react';
import { Pressable } from 'react-native';
import { corners, FilePreview, Picture } from '@/components';

interface Props {
  /** The picture's address; nothing is drawn without one. */
  source?: string;
  /** What the picture belongs to. */
  label: string;
}

/** The picture of a question or a choice; a press shows all of it. */
export function PollImageContainer({ source, label }: Props) {
  const [open, setOpen] = useState(false);
  if (!source) return null;
  return (
    <>
      <Pressable role="button" aria-label={`Picture: ${label}`} onPress={() => setOpen(true)}>
        <Picture source={source} size={100} radius={corners.control} />
      </Pressable>
      <FilePreview file={open ? { name: label, uri: source } : undefined} onClose={() => setOpen(false)} />
    </>
  );
}
