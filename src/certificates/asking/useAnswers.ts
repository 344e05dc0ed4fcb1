import { useForm } from '@/navigation';
import { useAccount, useKept } from '@/storage';
import type { CertificateCatalogueRow } from '../records';
import { type Answers, problemsOf, type RequirementField, withoutFiles } from './requirement';

interface Draft {
  requirement: string;
  answers: Answers;
  /** Once the request has gone out and nobody knows whether it arrived: the requests that there were before it. */
  before?: string[];
}

/** What was filled in stays on the device until it is sent: the code waits in another application. */
export function useAnswers(certificate: CertificateCatalogueRow, fields: RequirementField[]) {
  const { requirement = '', uniqueId } = certificate;
  const none: Draft = { requirement, answers: {} };
  const draft = useKept(useAccount(), `certificate.${uniqueId}`, none);
  const { answers, before } = draft.value;
  const form = useForm({
    start: draft.value.requirement === requirement ? answers : none.answers,
    check: (answers) => problemsOf(fields, answers),
    question: {
      title: 'Leave without sending?',
      message: 'Your answers stay here, but the files will have to be chosen again.',
      yes: 'Leave',
      no: 'Stay',
    },
  });
  const keep = (typed: Answers, before?: string[]) =>
    draft.change({ requirement, answers: withoutFiles(fields, typed), before });
  return {
    ...form,
    read: draft.read,
    field: (label: string) => ({
      ...form.field(label),
      onChange(answer: Answers[string]) {
        form.change({ [label]: answer });
        keep({ ...form.values, [label]: answer }, before);
      },
    }),
    before,
    keepBefore: (before?: string[]) => keep(form.values, before),
    saved() {
      form.saved();
      void draft.forget();
    },
  };
}
