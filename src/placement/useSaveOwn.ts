import { useRef, useState } from 'react';
import { foundNew, isDone, useAction } from '@/api';
import { mayLose, show, toast } from '@/basics';
import { goToTab, type useKeptForm } from '@/navigation';
import type { Id } from '@/storage';
import type { FileSet } from './fileSets';
import { actionWords } from './requests';
import { type Upload, useUpload } from './useUpload';

interface Saving<Form extends object, Row> {
  form: ReturnType<typeof useKeptForm<Form>>;
  /** Of one that exists. */
  openedId?: Id;
  /** The rows among which a new one is found by what was sent. */
  added: Omit<Parameters<typeof foundNew<Form, Row>>[0], 'idOf'> & { idOf: (row: Row) => Id };
  /** The form as the portal holds it by now; nothing when it is gone. */
  read: (id: Id) => Promise<Form | undefined>;
  /** What it may have without this device knowing it, and would lose. */
  unknown: (form: Form) => string[];
  /** `before` are the sets that the portal holds. */
  uploadOf: (form: Form, id: Id | undefined, before: FileSet[]) => Upload;
  changes: string[];
  tab: 'Opening' | 'Training';
}

/** Saves an opening or a training that one has added oneself. */
export function useSaveOwn<Form extends { sets: FileSet[] }, Row>({
  form,
  openedId,
  added,
  read,
  unknown,
  uploadOf,
  changes,
  tab,
}: Saving<Form, Row>) {
  /** What is changed: also one that has arrived though its answer got lost. */
  const [id, setId] = useState(openedId);
  const stored = useRef<FileSet[]>([]);
  const noun = tab.toLowerCase();
  const { upload, percent } = useUpload();
  const saving = useAction<Form, string[]>({
    draft: form.draft,
    latest: async () => {
      if (id === undefined) return form.onTop({});
      const now = await read(id);
      stored.current = now?.sets ?? [];
      return form.onTop(now);
    },
    ...(id === undefined ? foundNew(added) : { mayRepeat: true }),
    earlier: ({ found }) => setId(added.idOf(found)),
    ask: (values, _, signal) => upload(signal, ...uploadOf(values, id, stored.current)),
    accept: isDone,
    changes,
    done: ({ message }) => {
      form.saved();
      show(toast(message || `The ${noun} is saved.`, 'long'));
    },
    opens: () => void goToTab(tab),
    words: actionWords,
  });
  const save = async (values: Form) => {
    if (await mayLose(unknown(values), noun)) await saving.run(values);
  };
  return {
    saving,
    percent,
    isNew: id === undefined,
    submit: () => form.submit(save, (problem) => show(toast(problem))),
  };
}
