import { screen } from '@testing-library/react-native';
import { type Consumption, type Indent, storeBook } from '#portal/features/inventory/storeData';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
import { choose, pickDay, press, type } from '@/testing/press';

/** A form that comes back after a restart begins with its first step. */
const toTheLastStep = async () => {
  while (screen.queryByRole('button', { name: 'Next' })) await press('Next');
};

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

addsOnce([
  {
    name: 'a new indent',
    as: 'faculty',
    at: 'CreateIndentRequest',
    save: 'Raise Indent',
    action: 'inventory_raiseIndent',
    fill: async () => {
      await press(/^Applied Chemistry/, 'radio');
      await press('Next');
      await choose(/^Asset Catalog/, /^Beaker/);
      await type('Quantity (In Nos)', '2');
      await press('Next');
      await screen.findByLabelText('Number of Days');
      await pickDay('Expected Date', '2027-02-04');
    },
    correct: async () => {
      await toTheLastStep();
      await type('Indent Note', 'For Friday');
    },
    records: ({ world }) => storeBook(world).indents,
    another: ({ world }) => {
      const { indents } = storeBook(world);
      indents.push({ ...(indents[0] as Indent), id: '7991', raisedOn: world.now() });
    },
    isKept: true,
  },
  {
    name: 'a new consumption',
    as: 'faculty',
    at: 'CreateConsumptionRequest',
    save: 'Add Consumption',
    action: 'inventory_addDailyConsumption',
    fill: async () => {
      await choose(/^Department/, 'Computer Engineering');
      await choose(/^Store Department/, /^Applied Chemistry/);
      await type('Number of Users', '17');
      await press('Next');
      await choose(/^Asset Catalog/, 'Filter Paper');
      await type('Quantity (In Box)', '3');
    },
    correct: async () => {
      await toTheLastStep();
      await type('Quantity (In Box)', '4');
    },
    records: ({ world }) => storeBook(world).consumptions,
    another: ({ world }) => {
      const { consumptions } = storeBook(world);
      consumptions.push({
        ...(consumptions[0] as Consumption),
        id: '7991',
        users: '9',
        assets: { 903: '3' },
      });
    },
    isKept: true,
  },
]);
