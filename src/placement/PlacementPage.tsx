import type { ReactNode } from 'react';
import { type Accept, type ApiCallResult, type Load, readNow, type ToLoad, useAction } from '@/api';
import { confirm, show, toast } from '@/basics';
import { Button, EmptyState, Loaded, PageTitle, ProgressDialog, Screen } from '@/components';
import { goToTab } from '@/navigation';
import type { FileSet } from './fileSets';
import { History } from './History';
import { OwnFiles } from './OwnFiles';
import type { HistoryEntry } from './records';
import { actionWords, countsName, isTaken } from './requests';

interface Props<Details> {
  title: string;
  request: ToLoad<Details | null>;
  load: Load<Details | null>;
  /** The list that it is on. */
  tab: 'Opening' | 'Training';
  gone: string;
  /** Added by the learner, who can change it and take it back. */
  isOwn: boolean;
  facts: (details: Details) => ReactNode;
  /** Where one can still apply for it; what comes after that follows otherwise. */
  apply?: (details: Details) => ReactNode;
  setsOf: (details: Details | null) => FileSet[];
  /** Adds files to it. */
  adding: { action: string; payload: object; accept: Accept };
  edit: (details: Details) => unknown;
  remove: () => Promise<ApiCallResult>;
  /** The list and the page itself. */
  changes: string[];
}

/** An opening or a training: before applying for it and after. */
export function PlacementPage<Details extends { approverHistory?: Record<string, HistoryEntry> }>({
  title,
  request,
  load,
  tab,
  gone,
  isOwn,
  facts,
  apply,
  setsOf,
  adding,
  edit,
  remove,
  changes,
}: Props<Details>) {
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
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <PageTitle text={title} />
      <Loaded<Details | null> load={load} count={1}>
        {(details) =>
          details ? (
            <>
              {facts(details)}
              {apply ? (
                apply(details)
              ) : (
                <OwnFiles
                  stored={setsOf(details)}
                  readStored={async () => setsOf(await readNow(request))}
                  changes={changes}
                  {...adding}
                />
              )}
              <History of={details.approverHistory} />
              {isOwn && (
                <>
                  <Button full kind="tint" icon="pen" label="Edit" onPress={() => void edit(details)} />
                  <Button full kind="plain" label="Delete" onPress={() => void askToDelete()} />
                </>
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
