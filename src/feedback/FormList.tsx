import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { type PagedList, useLastKnown, usePagedList } from '@/api';
import { show, snackbar } from '@/basics';
import { Card, EmptyState, List, Screen, space, Text } from '@/components';
import { FormStatus } from './FormStatus';
import { type AssignedFeedbackForm, type GraphData, notYetOpenText, opensAt } from './forms';

export interface FormListProps {
  forms: PagedList<AssignedFeedbackForm, GraphData>;
  /** Counts and filters; they stay while the forms load. A count that is missing may still come while it is `loading`. */
  header: (counts: GraphData | undefined, loading: boolean) => ReactElement;
  /** What a card says under its title. */
  details: (form: AssignedFeedbackForm) => ReactNode;
  /** The status of an answered form. */
  submittedWord: string;
  emptyText: string;
  endText?: string;
  onOpen: (form: AssignedFeedbackForm) => void;
}

/** The feedback forms of whoever is signed in, page by page. One that hasn't opened yet says when it will. */
export function FormList(props: FormListProps) {
  const { forms, header, details, submittedWord, emptyText, endText, onOpen } = props;
  const { beside, ...list } = usePagedList(forms);
  const counts = useLastKnown(beside);

  const open = (form: AssignedFeedbackForm) =>
    Date.now() < opensAt(form) ? show(snackbar(notYetOpenText(form), 'long')) : onOpen(form);

  return (
    <Screen ownScroll>
      <List
        {...list}
        header={header(counts, list.loading)}
        renderRow={(form) => (
          <Card onPress={() => open(form)}>
            <View style={{ flexDirection: 'row', gap: space.small }}>
              <Text kind="heading" style={{ flex: 1 }}>
                {form.title}
              </Text>
              <FormStatus form={form} submittedWord={submittedWord} />
            </View>
            {details(form)}
          </Card>
        )}
        empty={<EmptyState icon="comment-dots" text={emptyText} />}
        endText={list.complete && list.rows.length >= forms.pageSize ? endText : undefined}
      />
    </Screen>
  );
}
