import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reload, useAction, useFront, useLoad, usePagedList, useReturn } from '@/api';
import { formatDate, isOneOf, show, textIn, toast } from '@/basics';
import {
  Card,
  Choice,
  colors,
  EmptyState,
  FilterRow,
  Icon,
  List,
  optionsFrom,
  Screen,
  SearchField,
  Spinner,
  Status,
  space,
  Text,
} from '@/components';
import { getActiveSemesters, getDepartments, getYearsOfInstitute } from '@/institute';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { type ExamFormItem, progressOf } from './examForms';
import { askFeeStatus, type FormFilters, getExamForms, words } from './requests';

/** The forms with which a learner applies for examinations. */
export default function ExamFormDashboard() {
  const account = useAccount();
  const start: FormFilters = { yearId: Number(account.yearId) || null, streamId: '', groupId: '' };
  const [filters, setFilters] = useState(start);
  const [search, setSearch] = useState('');
  const [opening, setOpening] = useState<ExamFormItem>();
  const list = usePagedList(getExamForms(account, filters, search));
  useReturn(() => setFilters(start));
  // A fee may have been paid on another device.
  useFront(() => void reload('AssessmentGetExamForm'));

  const check = useAction({
    ask: (form: ExamFormItem) => askFeeStatus(account, form),
    isQuestion: true,
    opens: ({ paymentStatus }, form) => {
      if (isOneOf(paymentStatus, 'Completed')) return go('ExamFormScreen', form);
      show(toast(paymentStatus || 'Your fees could not be checked. Please try again.', 'long'));
    },
    words: { ...words, failed: (message) => toast(message ?? 'Your fees could not be checked.', 'long') },
  });
  const open = (form: ExamFormItem) => {
    if (form.allowFeeRestriction === 'no') return void go('ExamFormScreen', form);
    setOpening(form);
    void check.run(form);
  };

  return (
    <Screen ownScroll>
      <List
        {...list}
        header={
          <View style={{ gap: space.medium }}>
            <SearchField
              value={search}
              onChange={setSearch}
              placeholder="Search By Exam Form Title"
              pause={0}
            />
            <FormFilterRow filters={filters} onChange={setFilters} />
          </View>
        }
        renderRow={(form) => (
          <FormCard
            form={form}
            opening={check.running && opening?.formId === form.formId}
            onPress={() => open(form)}
          />
        )}
        empty={<EmptyState icon="file-alt" text="Result not found." />}
      />
    </Screen>
  );
}

interface FilterProps {
  filters: FormFilters;
  onChange: (filters: FormFilters) => void;
}

function FormFilterRow({ filters, onChange }: FilterProps) {
  const account = useAccount();
  const years = useLoad(getYearsOfInstitute(account.kind, account.instituteId));
  const departments = useLoad(getDepartments(account, {}));
  const { yearId, streamId, groupId } = filters;
  const groups = useLoad(getActiveSemesters(account, { yearId: yearId ?? '', departmentId: streamId }));
  return (
    <FilterRow>
      <Choice
        pill
        label="Academic Year"
        placeholder="Select Year"
        {...optionsFrom(years)}
        value={yearId}
        onChange={(next) => onChange({ ...filters, yearId: next, groupId: '' })}
      />
      <Choice
        pill
        label="Department"
        placeholder="Select Department"
        {...optionsFrom(departments)}
        value={streamId}
        onChange={(next) => onChange({ ...filters, streamId: next, groupId: '' })}
        onClear={() => onChange({ ...filters, streamId: '', groupId: '' })}
      />
      <Choice
        pill
        label="Semester/ Group"
        placeholder="Select Group"
        disabled={streamId === ''}
        {...optionsFrom(groups)}
        value={groupId}
        onChange={(next) => onChange({ ...filters, groupId: next })}
        onClear={() => onChange({ ...filters, groupId: '' })}
      />
    </FilterRow>
  );
}

const dayText = (day?: string) => formatDate(day, 'Do, MMM, YYYY');

interface CardProps {
  form: ExamFormItem;
  /** Its fees are being checked. */
  opening: boolean;
  onPress: () => void;
}

function FormCard({ form, opening, onPress }: CardProps) {
  return (
    <Card onPress={onPress}>
      <View style={styles.head}>
        <Status
          word={form.status}
          tone={textIn(form.status).toLowerCase() === 'open' ? 'blue' : 'quiet'}
          icon={form.form_status === '1' ? 'check' : 'lock'}
        />
        {opening ? <Spinner /> : <Status {...progressOf(form)} />}
      </View>
      <View>
        <Text kind="note" tone="quiet">
          {form.academicYearText}
        </Text>
        <Text kind="heading">{form.exam_form_title}</Text>
      </View>
      <Text tone="quiet">
        {`Validity : ${dayText(form.editable_valid_from)} to ${dayText(form.editable_valid_to)}`}
      </Text>
      <View style={styles.place}>
        <Icon name="book" size={14} color={colors.quiet} />
        <Text tone="quiet" style={{ flexShrink: 1 }}>
          {[form.streamText, form.grouptext].filter(Boolean).join(' | ')}
        </Text>
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: space.small },
  place: { flexDirection: 'row', alignItems: 'center', gap: space.small },
});
