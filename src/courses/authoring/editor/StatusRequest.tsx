import { useState } from 'react';
import { isDone, useAction } from '@/api';
import { show, toast } from '@/basics';
import { Dialog, RadioButton, Text, TextField } from '@/components';
import { useKeptForm, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { type CourseUnit, plainState } from '../../content';
import { isCommented } from '../../unitHistory';
import {
  changeWords,
  contentsChanges,
  findInCourse,
  requestStatus,
  type StatusWish,
  type WantedStatus,
  type WrittenCourse,
} from './requests';

interface Target {
  title: string;
  label: string;
  done: string;
  failed: string;
}

const targets: Record<WantedStatus, Target> = {
  'in-progress': {
    title: 'In progress',
    label: 'In progress',
    done: 'Unit(s) status updated successfully.',
    failed: 'Unit(s) status could not be updated.',
  },
  'requested-for-approval': {
    title: 'Request For Approval',
    label: 'Request for approval',
    done: 'Request sent successfully',
    failed: 'Could not send request for approval',
  },
};

const options = (Object.keys(targets) as WantedStatus[]).map((value) => ({
  value,
  label: targets[value].label,
}));

const approverLine = ({ approverName, administrators }: WrittenCourse) =>
  approverName
    ? `Request will be approved by ${approverName}.`
    : `No approver is assigned to you, please contact your LMS administrator ${administrators.join(', ')}.`;

const statusIn = (units: CourseUnit[], id: string) =>
  units.find(({ unitId }) => unitId === id)?.unitStatus ?? '';

interface Props {
  course: WrittenCourse;
  /** The ticked units. */
  unitIds: string[];
  open: boolean;
  onClose: () => void;
  onSent: () => void;
}

/** Sends units to their approver, or takes them back into work. What was written stays while it is closed. */
export function StatusRequest({ course, unitIds, open, onClose, onSent }: Props) {
  const { courseId } = useParams<'CourseContentScreen'>();
  const account = useAccount();
  const [status, setStatus] = useState<WantedStatus>('requested-for-approval');
  const form = useKeptForm({
    name: `courseStatus.${courseId}`,
    keep: (typed) => typed,
    start: { comment: '' },
  });
  const sending = useAction({
    // What became of one choice of units says nothing about another.
    rowOf: (wish: StatusWish) => wish.unitIds.join(),
    ask: (wish) => requestStatus(account, courseId, wish),
    accept: isDone,
    async arrived({ unitIds, status: action, comment }) {
      const moved = await findInCourse(account, courseId, ({ units }) =>
        unitIds.every((id) => plainState(statusIn(units, id)) === plainState(action)),
      );
      const isOwn = moved && (await isCommented(account, courseId, unitIds[0] ?? '', { action, comment }));
      return isOwn ? moved : undefined;
    },
    overwrites: true,
    changes: contentsChanges,
    done(_, { status }) {
      show(toast(targets[status].done));
      form.reset();
      onSent();
      onClose();
    },
    words: {
      ...changeWords(),
      failed: (_, { success }) =>
        toast(success === 'true' ? targets[status].failed : 'Something went wrong, please try again later'),
    },
  });
  const send = () => form.submit(({ comment }) => sending.run({ status, comment, unitIds }));
  return (
    <Dialog
      open={open}
      title={targets[status].title}
      onClose={sending.running ? undefined : onClose}
      action={{
        label: 'Send',
        loading: sending.running,
        disabled: unitIds.length === 0,
        onPress: send,
      }}
    >
      <Text kind="strong">{`Selected Units ${unitIds.length} / ${course.units.length}`}</Text>
      <RadioButton options={options} value={status} onChange={setStatus} disabled={sending.running} />
      <TextField
        label="Message"
        multiline
        maxLength={300}
        note="Max character limit is 300"
        disabled={sending.running}
        {...form.field('comment')}
      />
      <Text tone="quiet">{approverLine(course)}</Text>
    </Dialog>
  );
}
