import { useLoad } from '@/api';
import { HtmlDocument, Loaded } from '@/components';
import { useParams, useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import { getTicket } from './documents';
import { Unavailable } from './Unavailable';

/** What lets the participant in: its code is read at the door. */
export default function EventTicket() {
  const load = useLoad(getTicket(useAccount(), useParams<'EventTicket'>()));
  // Halls are full of people and short of network.
  useStaysInView(!!load.value);
  if (load.failed ? !load.value : load.value === '')
    return (
      <Unavailable
        title="Ticket not Available"
        text="Contact event organiser for guidance and support."
        refreshing={load.refreshing}
        onRefresh={load.refresh}
      />
    );
  return (
    <Loaded page load={load} count={1} height={480}>
      {(html) => <HtmlDocument html={html} name="ticket" />}
    </Loaded>
  );
}
