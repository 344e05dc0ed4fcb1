import { CollaborationList } from './CollaborationList';

/** What colleagues have invited the user to write with them. */
export default function CollaborationRequestReceived() {
  return <CollaborationList decider="receiver" />;
}
