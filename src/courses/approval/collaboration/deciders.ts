import { capitalised } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';
import type { FactProps } from './Fact';
import type { CollaborationCard, CollaborationRequest, Decider, Status } from './requests';

export interface Mark {
  word: string;
  tone: Tone;
}

/** How a decision stands, in the portal's word once it is taken. */
export function markOf(status: string, open: string): Mark {
  if (!status) return { word: open, tone: 'amber' };
  return { word: capitalised(status), tone: status === 'approved' ? 'green' : 'red' };
}

const joined = (...parts: string[]) => parts.filter(Boolean).join(' | ');

/** Who was invited, and which administrator has decided about that. */
export const describeInvited = ({ invited, receiverAdmin }: CollaborationRequest) => ({
  text: invited.name,
  note: [invited.institute, joined(receiverAdmin.by, receiverAdmin.at)].filter(Boolean).join('\n'),
});

interface Description {
  emptyText: string;
  mark: (card: CollaborationCard, filter: Status) => Mark;
  /** What a card is known by. */
  head: (card: CollaborationCard) => FactProps[];
  /** What else it tells. */
  facts: (card: CollaborationCard) => FactProps[];
  /** The facts show only when the card is pressed. */
  folds?: boolean;
  /** Several were invited, and one of them is chosen before a decision. */
  chooses?: boolean;
  /** What a decision names. */
  request: (card: CollaborationCard, chosen: string | undefined) => { requestId?: Id; courseId?: Id };
  /** How long a comment may be. */
  maxLength?: number;
}

const sent = ({ sentAt }: CollaborationCard) => ({ label: 'Requested on', text: sentAt });

const administrator = {
  emptyText: 'Collaboration request data is not available.',
  folds: true,
  maxLength: 300,
  mark: (_: CollaborationCard, filter: Status) => markOf(filter, 'Pending approval'),
  head: ({ sender, courseTitle }: CollaborationCard) => [
    { label: 'Requested by', text: sender.name, note: sender.institute },
    { label: 'Created title', text: courseTitle },
  ],
};

/** What sets the three lists of requests apart. */
export const deciders: Record<Decider, Description> = {
  senderAdmin: {
    ...administrator,
    chooses: true,
    facts: (card) => [sent(card)],
    request: (_, chosen) => ({ requestId: chosen }),
  },
  receiverAdmin: {
    ...administrator,
    facts: (card) => [
      { label: 'Receiver Details', text: card.invited.name, note: card.receiver.at },
      ...card.others.map((other) => ({
        label: 'Collaborators and Admin approval',
        ...describeInvited(other),
      })),
      sent(card),
    ],
    request: ({ requestId, courseId }) => ({ requestId, courseId }),
  },
  receiver: {
    emptyText: 'No collaboration requests available.',
    mark: ({ receiver }) => markOf(receiver.status, 'Pending for approval'),
    head: ({ courseTitle }) => [{ label: 'Course title', text: courseTitle }],
    facts: ({ sender, senderAdmin, ...card }) => [
      { label: 'Course creator', text: sender.name, note: sender.institute },
      {
        label: 'Requester admin approval',
        text: senderAdmin.by,
        note: joined(
          sender.institute,
          capitalised(senderAdmin.status) || 'Pending for approval',
          senderAdmin.at,
        ),
        comment: senderAdmin.comment,
      },
      { label: 'Requested on', text: card.sentAt, comment: card.senderComment },
    ],
    request: ({ id }) => ({ requestId: id }),
  },
};
