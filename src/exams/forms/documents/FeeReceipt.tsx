import { together, useLoad } from '@/api';
import { fillPlaceholders, placeholderFields } from '@/basics';
import { EmptyState, HtmlDocument, Loaded, Screen } from '@/components';
import { useAccount } from '@/storage';
import type { ExamFormItem } from '../examForms';
import { getReceiptDetails, getReceiptTemplate } from './requests';
import { tellPlace } from './tellPlace';

const texts = {
  noTemplate:
    'Your fee is paid, but the institute has no design for this receipt yet. Please ask its exam section.',
};

/** The receipt of an exam fee, on the institute's template. */
export function FeeReceipt({ form }: { form: ExamFormItem }) {
  const account = useAccount();
  const load = together({
    details: useLoad(getReceiptDetails(account, form)),
    template: useLoad(getReceiptTemplate(account, form)),
  });
  return (
    <Loaded page load={load}>
      {({ details, template }) => {
        if (!template) {
          return (
            <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
              <EmptyState icon="receipt" text={texts.noTemplate} />
            </Screen>
          );
        }
        const valueFor = (name: string) => details[name] ?? details[placeholderFields[name] ?? ''] ?? '';
        return (
          <HtmlDocument html={fillPlaceholders(template, valueFor)} name="Fees_Receipt" onKept={tellPlace} />
        );
      }}
    </Loaded>
  );
}
