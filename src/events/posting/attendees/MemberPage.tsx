import { useEffect, useRef, useState } from 'react';
import { type ToLoad, useLoad } from '@/api';
import { Button, EmptyState, FullPage, Loaded, Screen, TickList } from '@/components';
import { mayClose } from '@/navigation';
import type { Id } from '@/storage';
import type { Members } from './requests';

interface Props {
  /** Nothing keeps it closed. */
  members?: ToLoad<Members>;
  title: string;
  emptyText: string;
  action: string;
  running?: boolean;
  /** Those left out before; what the portal holds unless given. */
  leftOut?: Id[];
  /** Given who was left out when it was opened, too. */
  onSave: (leftOut: Id[], before: Id[]) => void;
  onClose: () => void;
}

/** People who are invited together, to leave some of them out. */
export function MemberPage({ members, title, ...props }: Props) {
  const isChanged = useRef(false);
  const onChanged = (changed: boolean) => {
    isChanged.current = changed;
  };
  const close = async () => {
    if (!props.running && (await mayClose(isChanged.current))) props.onClose();
  };
  return (
    <FullPage open={members !== undefined} title={title} onClose={() => void close()}>
      {members && <Content {...props} members={members} onChanged={onChanged} />}
    </FullPage>
  );
}

interface ContentProps extends Omit<Props, 'title'> {
  members: ToLoad<Members>;
  onChanged: (isChanged: boolean) => void;
}

function Content({ members, ...props }: ContentProps) {
  const load = useLoad(members);
  // Opened anew, nothing is changed yet.
  useEffect(() => {
    props.onChanged(false);
  }, []);
  // Nobody is left out or invited again by an older list.
  const value = load.isFresh ? load.value : undefined;
  if (value && value.people.length > 0)
    return <Ticks {...props} {...value} leftOut={props.leftOut ?? value.leftOut} />;
  return (
    <Screen>
      <Loaded load={{ ...load, value, loading: !load.failed }} count={6} height={48}>
        {() => <EmptyState icon="users" text={props.emptyText} />}
      </Loaded>
    </Screen>
  );
}

type TicksProps = Pick<ContentProps, 'action' | 'running' | 'onSave' | 'onChanged'> & Members;

function Ticks({ people, leftOut, action, running, onSave, onChanged }: TicksProps) {
  const [invited, setInvited] = useState(() => {
    const out = new Set(leftOut.map(String));
    return people.map(({ value }) => value).filter((id) => !out.has(String(id)));
  });
  const change = (ids: Id[]) => {
    onChanged(true);
    setInvited(ids);
  };
  const save = () => {
    const chosen = new Set(invited.map(String));
    onSave(
      people.map(({ value }) => value).filter((id) => !chosen.has(String(id))),
      leftOut,
    );
  };
  return (
    <Screen ownScroll footer={<Button full label={action} loading={running} onPress={save} />}>
      <TickList options={people} value={invited} onChange={change} />
    </Screen>
  );
}
