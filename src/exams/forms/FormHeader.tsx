import { View } from 'react-native';
import { Text } from '@/components';
import type { ExamFormItem } from './examForms';

/** Which form it is, and until when or since when. */
export function FormHeader({ form }: { form: ExamFormItem }) {
  const when = form.feeStatus ? `Applied On ${form.appliedOn ?? ''}` : `Validity  ${form.validity ?? ''}`;
  return (
    <View>
      <Text kind="note" tone="quiet">
        {form.academicYearText}
      </Text>
      <Text kind="heading" role="heading">
        {form.exam_form_title}
      </Text>
      <Text tone="quiet">{when}</Text>
    </View>
  );
}
