import type { ReactNode } from 'react';
import { type Accept, type ApiCallResult, readNow, type ToLoad, useAction, useLoad } from '@/api';
import { confirm, show, toast } from '@/basics';
import { Button, EmptyState, ErrorState, Loaded, PageTitle, ProgressDialog, Screen } from '@/components';
import { goToTab } from '@/navigation';
import type { FileSet } from './fileSets';
import { History } from './History';
import { OwnFiles, StoredFiles } from './OwnFiles';
import { actionWords, countsName, isTaken } from './requests';

interface Props<Details, Row> {
  /** The list that it is on. */
  tab: 'Opening' | 'Training';
  /** The row that was pressed in it. */
  given?: Row;
  title: (details?: Details | null) => string;
  request: ToLoad<Details | null>;
  /** The row as the list has it by now: only there stands who has added it. */
  listed: (title: string) => ToLoad<Row | null>;
  gone: string;
  /** Added by the learner, who can change it and take it back; nothing where the row doesn't tell. */
  isOwn: (row?: Row) => boolean | undefined;
  isApplied: (details: Details, row?: Row) => boolean;
  facts: (details: Details) => ReactNode;
  /** The way to apply for it; until the list has told, it waits. */
  apply: (details: Details, waits: boolean) => ReactNode;
  setsOf: (details: Details | null) => FileSet[];
  /** Adds files to it. */
  adding: { action: string; payload: object; accept: Accept };
  edit: (details: Details) => unknown;
  remove: () => Promise<ApiCallResult>;
  /** The list and the page itself. */
  changes: string[];
}

/** An opening or a training: before applying for it and after. */
export function PlacementPage<Details extends { approverHistory?: unknown }, Row>({
  tab,
  given,
  request,
  gone,
  facts,
  apply,
  setsOf,
  adding,
  edit,
  remove,
  changes,
  ...about
}: Props<Details, Row>) {
  const load = useLoad(request);
  const title = about.title(load.value);
  const listed = useLoad(about.listed(title));
  const row = listed.value ?? given;
  const isOwn = about.isOwn(row);
  const isApplied = (details: Details) => isOwn || about.isApplied(details, row);
  const noun = tab.toLowerCase();
  const deleting = useAction({
    ask: remove,
    accept: isTaken,
    arrived: async () => ((await readNow(request)) ? undefined : {}),
    changes: [...changes, countsName],
    done: () => show(toast(`The ${noun} is deleted.`)),
    opens: () => void goToTab(tab),
    words: actionWords,
  });
  const askToDelete = async () => {
    const question = { title: `Delete this ${noun}?`, message: title, yes: 'Delete', no: 'Cancel' };
    if (await confirm(question)) void deleting.run();
  };
  return (
    <Screen
      refreshing={load.refreshing}
      onRefresh={() => void Promise.all([load.refresh(), listed.refresh()])}
    >
      <PageTitle text={title} />
      <Loaded<Details | null> load={load} count={1}>
        {(details) =>
          details ? (
            <>
              {isApplied(details) && <History of={details.approverHistory} />}
              {facts(details)}
              {isApplied(details) ? (
                <OwnFiles
                  stored={setsOf(details)}
                  readStored={async () => setsOf(await readNow(request))}
                  changes={changes}
                  {...adding}
                />
              ) : (
                <>
                  <StoredFiles title="Attachments of Participants" sets={setsOf(details)} />
                  {(row || listed.endedAt > 0) && apply(details, listed.loading)}
                  <History of={details.approverHistory} />
                </>
              )}
              {isOwn && (
                <>
                  <Button full kind="tint" icon="pen" label="Edit" onPress={() => void edit(details)} />
                  <Button full kind="plain" label="Delete" onPress={() => void askToDelete()} />
                </>
              )}
              {isOwn === undefined && listed.value === undefined && listed.failed && (
                <ErrorState
                  text={`If you have added this ${noun} yourself, load it again to change it.`}
                  onRetry={listed.refresh}
                />
              )}
            </>
          ) : (
            <EmptyState icon={tab === 'Opening' ? 'briefcase' : 'chalkboard-teacher'} text={gone} />
          )
        }
      </Loaded>
      <ProgressDialog open={deleting.running} text="Please wait..." />
    </Screen>
  );
}
