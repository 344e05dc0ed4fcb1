/*
 * Lets a staff member choose among the streams in their own stored record and keeps the choice in
 * the store, without a request to the portal. A choice replaces the stream details; the staff
 * record follows only if there is one and the stream has a filled institute id.
 */
import { sameId, show, toast } from '@/basics';
import { Choice, Section } from '@/components';
import { type AssignedStream, filled, type Stored, store, useStored } from '@/storage';
import { streamLabel } from './streams';

/** A stream of another institute brings that institute with it. */
const keepStream = (stream: AssignedStream, { facultyData }: Stored): Stored => ({
  facultyStreamDetails: {
    streamName: stream.Name,
    streamId: stream.Id,
    plStream: stream.plStreamName,
    instituteShortName: stream.instituteShortName,
    instituteId: stream.iid,
  },
  ...(facultyData &&
    filled(stream.iid) && {
      facultyData: {
        ...facultyData,
        instituteId: stream.iid,
        plStream: stream.plStreamName,
        streamName: stream.Name,
      },
    }),
});

/** A staff member's stream: one of those that the institute has assigned. */
export function StreamChoice() {
  const { facultyData, facultyStreamDetails } = useStored();
  const streams = facultyData?.streamList ?? [];

  const selectStream = async (id: string) => {
    // Options carry their ids as strings while the list may hold numbers, 8 against "8", hence
    // `sameId`. Names wouldn't do, as two institutes may use the same one.
    const stream = streams.find(({ Id }) => sameId(Id, id));
    if (!stream) return;
    // Builds on the store's state at the moment of the write, not on the last render, so a token
    // renewed in between isn't overwritten by an older copy.
    await store.change((now) => keepStream(stream, now));
    show(toast('Stream Updated Successfully'));
  };

  return (
    <Section title="Stream">
      <Choice
        label="Stream"
        hideLabel
        options={streams.map((stream) => ({ value: String(stream.Id), label: streamLabel(stream) }))}
        value={String(facultyStreamDetails?.streamId)}
        onChange={selectStream}
        placeholder="Select Stream"
      />
    </Section>
  );
}
