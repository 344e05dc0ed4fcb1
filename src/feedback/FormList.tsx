import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { type ApiCallResult, type Reply, useLastKnown, usePagedList, type Words } from '@/api';
import { show, snackbar } from '@/basics';
import { Card, EmptyState, List, Screen, space, Text } from '@/components';
import { FormStatus } from './FormStatus';
import { type AssignedFeedbackForm, type GraphData, notYetOpenText, opensAt } from './forms';

export interface FormListProps<Payload extends object> {
  /** The action that lists the forms, and whose forms and which of them are wanted. */
  name: string;
  payload: Payload;
  ask: (payload: Payload & { page_index: number; limit: number }) => Promise<ApiCallResult>;
  /** In the order in which they show. */
  forms: (reply: Reply) => AssignedFeedbackForm[];
  words: Words;
  /** Counts and filters; they stay while the forms load. Without counts, `failed` tells whether they may still come. */
  header: (counts: GraphData | undefined, failed: boolean) => ReactElement;
  /** What a card says under its title. */
  details: (form: AssignedFeedbackForm) => ReactNode;
  /** The status of an answered form. */
  submittedWord: string;
  emptyText: string;
  endText?: string;
  onOpen: (form: AssignedFeedbackForm) => void;
}

const pageSize = 10;

/** The feedback forms of whoever is signed in, page by page. One that hasn't opened yet says when it will. */
export function FormList<Payload extends object>(props: FormListProps<Payload>) {
  const { name, payload, words, header, details, submittedWord, emptyText, endText, onOpen } = props;
  const { beside, ...list } = usePagedList({
    name,
    input: payload,
    ask: (page) => props.ask({ ...payload, page_index: page + 1, limit: pageSize }),
    rows: props.forms,
    keyOf: ({ feedbackId }) => String(feedbackId),
    beside: (reply): GraphData => reply.graphData ?? {},
    pageSize,
    words,
  });
  const counts = useLastKnown(beside);

  const open = (form: AssignedFeedbackForm) =>
    Date.now() < opensAt(form) ? show(snackbar(notYetOpenText(form), 'long')) : onOpen(form);

  return (
    <Screen ownScroll>
      <List
        {...list}
        header={header(counts, list.failed)}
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
        endText={list.complete && list.rows.length >= pageSize ? endText : undefined}
      />
    </Screen>
  );
}
