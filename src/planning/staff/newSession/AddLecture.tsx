import { useState } from 'react';
import { View } from 'react-native';
import { Button, Dialog, space } from '@/components';
import type { SessionKind } from '../model/sessionRules';

const kinds: { kind: SessionKind; label: string; icon: string }[] = [
  { kind: 'Session', label: 'Session', icon: 'chalkboard-teacher' },
  { kind: 'Tutorial', label: 'Tutorials', icon: 'pencil-ruler' },
  { kind: 'Revision', label: 'Revisions', icon: 'redo' },
];

/** The button that adds a lecture, and the question which kind it will be. */
export function AddLecture({ onChoose }: { onChoose: (kind: SessionKind) => void }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button full icon="plus" label="Add Lecture" onPress={() => setOpen(true)} />
      <Dialog
        open={open}
        onClose={() => setOpen(false)}
        closeOnPressMask
        title="Add Lecture"
        message="Create schedule of expected lectures to ensure hassle free schedule"
      >
        <View style={{ gap: space.small }}>
          {kinds.map(({ kind, label, icon }) => (
            <Button
              key={kind}
              full
              kind="tint"
              icon={icon}
              label={label}
              onPress={() => {
                setOpen(false);
                onChoose(kind);
              }}
            />
          ))}
        </View>
      </Dialog>
    </>
  );
}
