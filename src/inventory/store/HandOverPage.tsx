/*
 * Carries one indent over the store's counter, out or back, with the route's name picking the
 * entry of `ways` that supplies requests, limits and texts. The loaded items tell whether single
 * things are chosen or an amount is typed, and the form holds either. On sending, the indent and
 * the items are read again and checked against the form before anything goes out. If it has to be
 * found out whether the sending took effect, the sums or the items from before and after are
 * compared.
 */
import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { findInTurn, notSure, Problem, readNow, useAction, useLoad } from '@/api';
import { plainText, sameId, show, toast, writeDay } from '@/basics';
import { Button, DateField, EmptyState, List, PageTitle, Screen, space, Text, TextField } from '@/components';
import { closeScreen, useForm, useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { ItemRow } from '../assets/ItemRow';
import { QuantityField } from '../assets/QuantityField';
import { indentChanges } from '../indents/requests';
import { getKeptStores } from '../lookups';
import { type Indent, number, quantityText, receiverOf } from '../records';
import { useInventoryRoles } from '../roles';
import { areAll, leftToIssue, stillOut } from '../rules';
import { actionWords } from '../words';
import {
  getItemsToIssue,
  getItemsToReturn,
  getStoreIndents,
  type HandOver,
  type Item,
  issueItems,
  noFilter,
  returnItems,
} from './requests';

/** The two ways over the counter. */
const ways = {
  IssueQuantity: {
    getItems: getItemsToIssue,
    send: issueItems,
    to: 'out',
    /** How much may still go this way. */
    left: leftToIssue,
    /** How much has gone so far. */
    gone: ({ issuedQuantity }: Indent) => number(issuedQuantity),
    tooMuch: 'The selected asset count should not be greater than the approved quantity.',
    changed: 'This is no longer in the store. Please look again.',
    leftText: 'Still to issue',
    action: 'Issue',
    note: 'Issuer Note',
    date: 'Expected Return Date',
    empty: 'The store has nothing of this asset.',
    done: 'Issued Indent Successfully!',
    failed: 'Failed to Issued Indent!',
  },
  ReturnQuantity: {
    getItems: getItemsToReturn,
    send: returnItems,
    to: 'back',
    left: stillOut,
    // This grows as things come back while `left` shrinks: with 5 issued and 2 returned, 2 are
    // gone and 3 are left.
    gone: ({ returnedQuantity }: Indent) => number(returnedQuantity),
    tooMuch: 'This is more than is still out.',
    changed: 'Some of this has been taken back already. Please look again.',
    leftText: 'Still out',
    action: 'Take Back',
    note: 'Return Note',
    date: 'Return Date',
    empty: 'Nothing was issued.',
    done: 'Returned Indent Successfully!',
    failed: 'Failed to Return Indent!',
  },
} as const;

/**
 * Ids may be numbers, while the list wants text for its keys.
 */
const idOf = ({ id }: Item) => String(id);

/** The keeper hands out what was approved, or takes it back: thing by thing, or an amount of what is used up. */
export default function HandOverPage() {
  const { name, key } = useRoute();
  const { indentDetails } = useParams<'IssueQuantity' | 'ReturnQuantity'>();
  // The route's indent is only the start: `readIndent` puts a newer one here, and the limits below
  // are worked out from it on the next render.
  const [indent, setIndent] = useState(indentDetails);
  const isIssue = name === 'IssueQuantity';
  const way = ways[name as keyof typeof ways];
  const account = useAccount();
  const { stores: institutes, isReady } = useInventoryRoles();
  const load = useLoad({ ...way.getItems(account, institutes, indent), when: isReady, onReturn: false });
  const { isUsedUp = false, items = [] } = load.value ?? {};

  // Where there is nothing to choose between, and of what is still out, all is chosen at first.
  const startIds = isIssue && !isUsedUp ? [] : items.filter(({ disabled }) => !disabled).map(({ id }) => id);
  const form = useForm<HandOver>({
    start: { ids: startIds, quantity: '', note: '', date: isIssue ? '' : writeDay(new Date()) },
    // Something must be chosen in either case, but a quantity is asked for only where an amount
    // goes over the counter; for single things `send` counts the ids instead. A note of nothing
    // but spaces counts as none.
    check: ({ ids, quantity, note, date }) => ({
      ids: ids.length === 0 ? 'Choose what goes over the counter.' : undefined,
      quantity: isUsedUp && number(quantity) === 0 ? 'Enter the quantity.' : undefined,
      note: note.trim() ? undefined : 'Write a note.',
      // What is used up doesn't come back.
      date: date || (isIssue && isUsedUp) ? undefined : 'Choose the date.',
    }),
  });
  const { values, field, change } = form;
  const left = way.left(indent);
  // Takes the list to look in as an argument, so that the same test serves the items read afresh
  // before sending, and not just those on the screen.
  const mayGo = (id: Id, among: Item[]) => among.some((item) => item.id === id && !item.disabled);
  const there = items.find((item) => values.ids.includes(item.id))?.available;
  // Handing out is bound by the approval and by the stock: with 8 left to issue and 5 in the
  // store, 5 is the most. Where the stock isn't told, the 8 stands. For taking back only what is
  // still out counts.
  const most = isIssue ? Math.min(left, there ?? left) : left;

  // Giving up a choice comes first, so it works at the limit too. With 2 left and two things
  // chosen, a third would make 3 and is refused with a toast. An amount skips this test, because
  // its one row stands for any quantity and the quantity has its own field.
  const choose = (id: Id) => {
    if (values.ids.includes(id)) change({ ids: values.ids.filter((one) => one !== id) });
    else if (!isUsedUp && values.ids.length + 1 > left) show(toast(way.tooMuch, 'long'));
    else change({ ids: [...values.ids, id] });
  };

  /** What has been approved, issued and taken back by now, by colleagues too. */
  const readIndent = async () => {
    // The stores are part of the question for indents, so they have to be read before the list can
    // be searched.
    const stores = await readNow(getKeptStores(account, institutes));
    const listed = (assetName = '') =>
      getStoreIndents(account, institutes, stores, { ...noFilter, assetName });
    const isMeant = ({ uniqueId }: Indent) => sameId(uniqueId, indent.uniqueId);
    // The search is quick, but the portal may not find every name that it tells.
    const now = await findInTurn(isMeant, listed(indent.assetName), listed());
    if (!now)
      throw new Problem('refused', { message: 'This indent is no longer on the list of your stores.' });
    // Done before the checks that follow in `before`, so that even a refused sending leaves the
    // current figures on the screen.
    setIndent(now);
    return now;
  };
  const close = () => {
    form.saved();
    closeScreen(name as 'IssueQuantity', key);
  };
  // The indent that `before` returns is handed on: `ask` sends with it, and `arrived` measures
  // from it what has moved since. A `Problem` thrown in `before` keeps `ask` from running.
  const sending = useAction<HandOver, Indent>({
    // A colleague may stand at the same counter.
    before: async ({ ids, quantity }) => {
      // The two reads can go side by side, since the request for items needs only the indent's
      // identifying fields and none of its quantities.
      const [now, there] = await Promise.all([
        readIndent(),
        readNow(way.getItems(account, institutes, indent)),
      ]);
      // One thing that can no longer go holds up the whole sending. The fresh list replaces the
      // old one and the rest stays chosen: of three things with one issued meanwhile, two remain
      // for the keeper to send again.
      if (!ids.every((id) => mayGo(id, there.items))) {
        load.replace(there);
        change({ ids: ids.filter((id) => mayGo(id, there.items)) });
        throw new Problem('refused', { message: way.changed });
      }
      // Matters for amounts being issued: their row can still be open although the stock has sunk
      // below what was typed. A stock that isn't told refuses nothing.
      const stock = there.items.find(({ id }) => ids.includes(id))?.available;
      if (isIssue && isUsedUp && stock !== undefined && number(quantity) > stock) {
        load.replace(there);
        throw new Problem('refused', { message: `The store has only ${quantityText(stock, now.UoM)} left.` });
      }
      // Measured against the indent just read, not the one on the screen. Exactly what is left may
      // go: with 5 left, 5 passes and 6 is refused. It holds for single things too, as their count
      // arrives as `quantity`.
      if (number(quantity) > way.left(now)) throw new Problem('refused', { message: way.tooMuch });
      return now;
    },
    ask: (input, now) => way.send(account, institutes, now, input),
    arrived: async ({ ids, quantity }, before) => {
      // Things are known by their numbers; of an amount only the sum tells, which a colleague may have moved too.
      const moved = way.gone(await readIndent()) - way.gone(before);
      // Say 3 had gone before and 2 were sent. A sum of 5 now means that it arrived, 3 that it
      // didn't, and 4 can't be told apart from a colleague's doing, so the answer is `notSure`.
      if (isUsedUp) return moved === number(quantity) ? {} : moved === 0 ? undefined : notSure;
      // The list of issued things serves both ways: an entry not yet returned shows that a thing
      // is out, and only returned entries show that it is back. A thing missing from the list
      // confirms neither.
      const issued = (await readNow(getItemsToReturn(account, institutes, indent))).items;
      return areAll(way.to, ids, issued) ? {} : undefined;
    },
    changes: indentChanges,
    // Only the list tells what there is left to do: from here the same would go over the counter twice.
    earlier: close,
    done: ({ message }) => {
      show(toast(message || way.done, 'long'));
      close();
    },
    words: actionWords(way.failed),
  });
  // For single things the form's own quantity stays empty and is replaced by the number chosen, so
  // three things go out as "3". The checks and both requests rely on this being filled in here.
  const send = () =>
    form.submit(
      (input) => sending.run({ ...input, quantity: isUsedUp ? input.quantity : String(input.ids.length) }),
      () => show(toast('Please fill all required data.')),
    );

  // The button stays off until the items are known, because until then `isUsedUp` is false and an
  // amount would be checked as if it were single things. Rows are locked while sending, so the
  // choice on the screen stays the one that was sent. Without an approver `left` is infinite, and
  // the line that tells it is left out.
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          label={!isUsedUp && values.ids.length > 0 ? `${way.action} ${values.ids.length}` : way.action}
          disabled={load.value === undefined}
          loading={sending.running}
          onPress={send}
        />
      }
    >
      <List
        rows={items}
        keyOf={idOf}
        gap={space.small}
        loading={load.loading || !isReady}
        failed={load.failed}
        refresh={load.refresh}
        refreshing={load.refreshing}
        header={
          <View style={{ gap: space.medium }}>
            <View>
              <PageTitle text={plainText(indent.assetName)} />
              <Text>{receiverOf(indent)}</Text>
              {Number.isFinite(left) && (
                <Text tone="quiet">{`${way.leftText}: ${quantityText(left, indent.UoM)}`}</Text>
              )}
            </View>
            {isUsedUp && (
              <QuantityField
                label="Quantity"
                required
                placeholder="Enter Quantity"
                refusal="Only numbers greater than 0.5 are allowed."
                most={most}
                tooMuch={
                  there !== undefined && there < left && isIssue ? 'There is not so much.' : way.tooMuch
                }
                {...field('quantity')}
              />
            )}
            <TextField label={way.note} required {...field('note')} />
            <DateField label={way.date} required={!isUsedUp || !isIssue} {...field('date')} />
            {!!form.errors.ids && <Text tone="red">{form.errors.ids}</Text>}
          </View>
        }
        renderRow={(item) => (
          <ItemRow
            title={item.title}
            lines={item.lines}
            chosen={values.ids.includes(item.id)}
            disabled={item.disabled || sending.running}
            onPress={() => choose(item.id)}
          />
        )}
        empty={<EmptyState icon="box-open" text={way.empty} />}
      />
    </Screen>
  );
}
