import { together, useLoad } from '@/api';
import { fillPlaceholders, placeholderFields } from '@/basics';
import { HtmlDocument, Loaded } from '@/components';
import { useAccount } from '@/storage';
import type { ExamFormItem } from '../examForms';
import { getReceiptDetails, getReceiptTemplate } from './requests';

/** The receipt of an exam fee, on the institute's template. */
export function FeeReceipt({ form }: { form: ExamFormItem }) {
  const account = useAccount();
  const load = together({
    details: useLoad(getReceiptDetails(account, form)),
    template: useLoad(getReceiptTemplate(account, form)),
  });
  return (
    <Loaded load={load}>
      {({ details, template }) => {
        const valueFor = (name: string) => details[name] ?? details[placeholderFields[name] ?? ''] ?? '';
        return <HtmlDocument html={fillPlaceholders(template, valueFor)} name="Fees_Receipt" />;
      }}
    </Loaded>
  );
}
