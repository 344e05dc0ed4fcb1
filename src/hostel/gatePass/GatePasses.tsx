/*
 * Shows gate passes page by page to a learner, a member of staff or a parent, with a filter by
 * days and, except for parents, a button to ask for a new one. The chosen days are kept as state
 * and go into the paged request, whose reply also tells whether parents decide. Opening a card
 * hands its whole record to a screen for deciding or to the plain details, depending on the
 * account's kind and on whether the pass still waits for that person.
 */
import { useState } from 'react';
import { reload, useFront, usePagedList } from '@/api';
import { Button, EmptyState, FilterPeriod, FilterRow, List, Screen } from '@/components';
import { go, useStaysInView } from '@/navigation';
import { type AccountKind, useAccount } from '@/storage';
import { useHostelRights } from '../rights';
import { GatePassCard } from './GatePassCard';
import type { GatePass } from './records';
import { getPasses, passesAction } from './requests';
import { waitsFor } from './rules';

/**
 * `filtered` replaces `text` as soon as either end of the period is set; the title stays the same.
 */
const emptyTexts: Record<AccountKind, { title: string; text: string; filtered: string }> = {
  learner: {
    title: 'Gate Pass is not requested yet.',
    text: 'Click on the button placed below to request a Gate Pass',
    filtered: 'No gate pass records found for the selected date range. Please choose different dates.',
  },
  faculty: {
    title: 'No gate pass requests found',
    text: 'Requests that you have to decide are listed here.',
    filtered: 'No gate pass records found for the selected date range. Please choose different dates.',
  },
  parent: {
    title: 'No gate pass requests found for approval',
    text: 'There are currently no gate pass requests awaiting your approval. When your child add a gate pass request, it will be listed here for your review and action',
    filtered:
      "We couldn't find any gate pass records for the dates you selected. Please choose a different date range to try again.",
  },
};

/** Gate passes: one's own, the child's, or those of the residents that one looks after. */
export default function GatePasses() {
  const account = useAccount();
  const { kind, userId } = account;
  const rights = useHostelRights();
  const [from, setFrom] = useState('');
  const [to, setTo] = useState('');
  const passes = usePagedList(getPasses(account, { from, to }));
  useFront(() => void reload(passesAction));
  // At the gate there may be no network, and the code lies behind the list.
  useStaysInView(passes.rows.length > 0, { maySleep: true });
  // Told once, it holds: not every page repeats it.
  const [parentDecides, setParentDecides] = useState(false);
  // State is set during rendering, which React allows for a component's own state. The second half
  // of the condition ends it after one more render; without it the component would render forever.
  if (passes.beside?.parentDecides && !parentDecides) setParentDecides(true);

  const open = (pass: GatePass) => {
    const params = { requestDetails: pass };
    // A pass that this person has already approved goes on to the details, even while later levels
    // are still pending.
    if (kind === 'faculty' && waitsFor(pass, { staffId: userId }))
      return go('GatePassRequestApprove', params);
    // Until a reply has told that parents decide, a parent gets the details even for a pending
    // pass.
    if (kind === 'parent' && parentDecides && waitsFor(pass, 'parent'))
      return go('ParentGatePassRequestApprove', params);
    return go('GatePassDetails', params);
  };
  const request = () => {
    // Learners need no right for this. The button is disabled while the rights load, so the check
    // doesn't run on rights that are still on their way.
    if (kind !== 'learner' && !rights.can('Gate Pass Request', 'add')) return;
    // The new one shows on the way back, whatever its days.
    setFrom('');
    setTo('');
    void go(kind === 'learner' ? 'AddGatePassRequest' : 'FacultyAddGatePassRequest');
  };
  const { title, text, filtered } = emptyTexts[kind];
  return (
    <Screen
      ownScroll
      footer={
        kind !== 'parent' && (
          <Button full icon="plus" label="Request" disabled={rights.loading} onPress={request} />
        )
      }
    >
      <List
        {...passes}
        header={
          <FilterRow>
            <FilterPeriod from={from} to={to} onFrom={setFrom} onTo={setTo} />
          </FilterRow>
        }
        renderRow={(pass) => (
          <GatePassCard pass={pass} named={kind !== 'learner'} onPress={() => void open(pass)} />
        )}
        empty={<EmptyState icon="id-badge" title={title} text={from || to ? filtered : text} />}
      />
    </Screen>
  );
}
