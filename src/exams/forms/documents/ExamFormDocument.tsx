import { together, useLoad } from '@/api';
import { HtmlDocument, Loaded } from '@/components';
import { useAccount } from '@/storage';
import type { ExamFormItem } from '../examForms';
import { getAssessmentTypes, getExamFees, getExamFormDetails } from '../requests';
import { firstChoice } from '../subjectChoice';
import { examFormHtml } from './examFormHtml';
import { getRegisteredValues } from './requests';
import { tellPlace } from './tellPlace';

/** The exam form as the learner has sent it. */
export function ExamFormDocument({ form }: { form: ExamFormItem }) {
  const account = useAccount();
  const load = together({
    details: useLoad(getExamFormDetails(account, form)),
    types: useLoad(getAssessmentTypes(account, form)),
    fees: useLoad(getExamFees(account, form)),
    values: useLoad(getRegisteredValues(account, form)),
  });
  return (
    <Loaded page load={load}>
      {(content) => {
        const choice = firstChoice(form, { ...content.details, types: content.types });
        return (
          <HtmlDocument html={examFormHtml({ ...content, choice })} name="Exam_Form" onKept={tellPlace} />
        );
      }}
    </Loaded>
  );
}
