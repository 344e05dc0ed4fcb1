import { allEvents } from '#portal/features/events/eventData';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { keepsWhatOthersSave } from '@/testing/besideOthers';
import { type } from '@/testing/press';

const ownEvent = ({ world }: Portal) => allEvents(world).find(({ postedBy }) => postedBy === '311');

keepsWhatOthersSave([
  {
    name: 'an event',
    as: 'faculty',
    at: 'EventsEditFormScreen',
    params: (portal) => {
      const { id = '', streamId, yearId } = ownEvent(portal) ?? {};
      return { eventId: id, title: '', streamId, yearId };
    },
    save: 'Update Event',
    record: (portal) => byId(allEvents(portal.world), ownEvent(portal)?.id) as object,
    change: () => type('Title', 'An evening of many songs'),
    mine: { title: 'An evening of many songs' },
    others: {
      place: 'The old hall',
      description: '<p>Songs of <b>all</b> years, for everybody who likes them.</p>',
    },
    same: { title: 'An evening of songs and dances' },
  },
]);
