/*
 * Keeps the draft of a category, checks it, sends it and draws its fields. The component that owns
 * the draft calls useNewCategory and hands form and forPosting to NewCategoryFields, so both sides
 * must be given the same forPosting. It switches between two shapes: with a status and a required
 * description, or with departments and an optional description. Every successful adding, whether
 * answered directly or found afterwards, passes through end.
 */
import { isDone, useAction, useLoad } from '@/api';
import { Choices, optionsFrom, RadioButton, TextField } from '@/components';
import { getDepartments } from '@/institute';
import { useForm } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { addNoticeBoardCategory, categoryChanges, findAdded, type NewCategory } from './categoryRequests';
import { answerOr, offline } from './words';

/**
 * For posting no status field is drawn, so the "Active" set here is what gets sent.
 */
const empty: NewCategory = { title: '', series: '', description: '', status: 'Active', departments: [] };

interface Options {
  /** Added while a notice is written: with the departments for which its author may post in it. */
  forPosting?: boolean;
  done: (added: { uniqueId: Id; categoryName: string }, message: string) => void;
}

/** A category that is being written; it stays while its page is closed. */
export function useNewCategory({ forPosting = false, done }: Options) {
  const account = useAccount();
  const form = useForm({
    start: empty,
    // Undefined means that a field is in order. An empty draft gives three messages in either
    // shape: name and series, plus the description normally or the departments for posting.
    check: ({ title, series, description, departments }) => ({
      title: title ? undefined : 'Please Enter Category Name',
      series: series ? undefined : 'Please Enter Category Series',
      description: description || forPosting ? undefined : 'Please Enter Category Description',
      departments: departments.length > 0 || !forPosting ? undefined : 'Please Select Department',
    }),
  });
  // Settles the form before calling done, since the caller may leave the page there. The name
  // comes from the draft, not from the reply.
  const end = (uniqueId: Id, { title }: NewCategory, message: string) => {
    form.saved();
    done({ uniqueId, categoryName: title }, message);
  };
  // The spread brings in the lookup by title that is needed when an answer is lost.
  const adding = useAction({
    ...findAdded(account),
    ask: (category: NewCategory) => addNoticeBoardCategory(account, category, forPosting),
    accept: isDone,
    changes: categoryChanges,
    // The id comes from the reply, or from the category found if the reply has none. An empty
    // message also falls back to the fixed text, because || is used and not ??.
    done: ({ UID, found, message }, category) =>
      end(UID ?? found?.uniqueId, category, message || 'The category has been added.'),
    earlierText: 'Your category has been added as you first sent it.',
    // Here the category turned out to exist from an earlier sending, so there is no reply to quote
    // and the id is that of the record found.
    earlier: ({ found }, category) => end(found.uniqueId, category, 'The category has been added.'),
    words: answerOr('list'),
  });
  // The form stands between the button and the sending, so its check comes before adding.run.
  return { form, forPosting, running: adding.running, add: () => form.submit(adding.run) };
}

export function NewCategoryFields({
  form,
  forPosting,
}: Pick<ReturnType<typeof useNewCategory>, 'form' | 'forPosting'>) {
  // A hook can't be called conditionally, so it runs in both shapes and "when" holds the request
  // back where no departments are shown.
  const departments = useLoad({
    ...getDepartments(useAccount()),
    when: forPosting,
    words: { offline },
  });
  // For posting both the limit and the hint are undefined, so name and series have neither; the
  // description is then held to 40 characters instead of 200.
  const most = forPosting ? undefined : 100;
  const hint = most && 'Maximum 100 characters';
  return (
    <>
      <TextField
        label="Category Name"
        required
        placeholder="Category Name"
        maxLength={most}
        note={hint}
        {...form.field('title')}
      />
      <TextField
        label="Category Series"
        required
        placeholder="Category Series"
        maxLength={most}
        note={hint}
        {...form.field('series')}
      />
      <TextField
        label="Category Description"
        required={!forPosting}
        placeholder="Category Description"
        multiline={!forPosting}
        maxLength={forPosting ? 40 : 200}
        note={`Maximum ${forPosting ? 40 : 200} characters`}
        {...form.field('description')}
      />
      {forPosting ? (
        <Choices
          label="Department"
          required
          placeholder="Select Multiple Department"
          emptyText="Department list not found."
          {...optionsFrom(departments)}
          {...form.field('departments')}
        />
      ) : (
        <CategoryStatus {...form.field('status')} />
      )}
    </>
  );
}

/**
 * Takes just a value and a handler, so it works with any form field that holds the status as text.
 */
export const CategoryStatus = (field: { value: string; onChange: (status: string) => void }) => (
  <RadioButton
    label="Status"
    options={[
      { label: 'Active', value: 'Active' },
      { label: 'Inactive', value: 'Inactive' },
    ]}
    {...field}
  />
);
