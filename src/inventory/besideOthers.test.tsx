import { storeBook } from '#portal/features/inventory/storeData';
import { keepsWhatOthersSave } from '@/testing/besideOthers';
import { press, type } from '@/testing/press';

keepsWhatOthersSave([
  {
    name: 'an indent',
    as: 'faculty',
    at: 'CreateIndentRequest',
    params: () => ({ indentDetails: { uniqueId: '7001' } }),
    save: 'Save',
    record: ({ world }) => storeBook(world).indents[0] as object,
    change: async () => {
      await press('Next');
      await press('Next');
      await type('Indent Note', 'For the open day');
    },
    mine: { request_note: 'For the open day' },
    others: { requested: 4, number_of_days: '3' },
    same: { request_note: 'For the spring fair' },
  },
  {
    name: 'a consumption',
    as: 'faculty',
    at: 'CreateConsumptionRequest',
    params: () => ({ consumptionDetails: { Uniqueid: '7401' } }),
    save: 'Save',
    record: ({ world }) => storeBook(world).consumptions[0] as object,
    change: async () => {
      await type('Number of Users', '25');
      await press('Next');
    },
    mine: { users: '25' },
    others: { assets: { 903: '1', 902: '0.5' } },
    same: { users: '31' },
  },
]);
