import { foundByNewId, isDone, useAction } from '@/api';
import { show, toast } from '@/basics';
import { goToTab, type useKeptForm } from '@/navigation';
import { type FileSet, withoutSent } from './fileSets';
import { actionWords } from './requests';
import { type Upload, useUpload } from './useUpload';

interface Saving<Form extends object> {
  form: ReturnType<typeof useKeptForm<Form>>;
  isNew: boolean;
  /** Read anew; they change when it has arrived. */
  marksNow: (form: Form) => Promise<string[]>;
  uploadOf: (form: Form) => Upload;
  changes: string[];
  tab: 'Opening' | 'Training';
}

/** Saves an opening or a training that one has added oneself. */
export function useSaveOwn<Form extends { sets: FileSet[] }>({
  form,
  isNew,
  marksNow,
  uploadOf,
  changes,
  tab,
}: Saving<Form>) {
  const { upload, percent } = useUpload();
  const saving = useAction({
    draft: form.draft,
    ...foundByNewId(marksNow),
    earlier: (_, { sets }) => !isNew && form.change((now) => withoutSent(sets)(now) as Partial<Form>),
    // Only new sets can't be sent twice.
    mayRepeat: !isNew && form.values.sets.every(({ stamp }) => stamp),
    ask: (values) => upload(...uploadOf(values)),
    accept: isDone,
    changes,
    done: ({ message }) => {
      form.saved();
      show(toast(message || `The ${tab.toLowerCase()} is saved.`, 'long'));
    },
    opens: () => void goToTab(tab),
    words: actionWords,
  });
  return { saving, percent, submit: () => form.submit(saving.run, (problem) => show(toast(problem))) };
}
