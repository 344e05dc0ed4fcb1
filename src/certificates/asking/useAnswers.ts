import { useForm } from '@/navigation';
import { useAccount, useKept } from '@/storage';
import type { CertificateCatalogueRow } from '../records';
import { type Answers, problemsOf, type RequirementField, withoutFiles } from './requirement';

/** What was filled in stays on the device until it is sent: the code waits in another application. */
export function useAnswers(certificate: CertificateCatalogueRow, fields: RequirementField[]) {
  const { requirement = '', uniqueId } = certificate;
  const none: Answers = {};
  const draft = useKept(useAccount(), `certificate.${uniqueId}`, { requirement, answers: none });
  const form = useForm({
    start: draft.value.requirement === requirement ? draft.value.answers : none,
    check: (answers) => problemsOf(fields, answers),
    question: {
      title: 'Leave without sending?',
      message: 'Your answers stay here, but the files will have to be chosen again.',
      yes: 'Leave',
      no: 'Stay',
    },
  });
  return {
    ...form,
    read: draft.read,
    field: (label: string) => ({
      ...form.field(label),
      onChange(answer: Answers[string]) {
        form.change({ [label]: answer });
        draft.change({ requirement, answers: withoutFiles(fields, { ...form.values, [label]: answer }) });
      },
    }),
    saved() {
      form.saved();
      void draft.forget();
    },
  };
}
