/*
 * Runs `keepsWhatOthersSave` on the application form three times: for a single text answer, for an
 * address and for the chosen courses. Each case pairs a change made on screen with stored answers
 * by key, where `mine` and `same` share a key and `others` uses different ones.
 */
import { admissionForms } from '#portal/features/admission/admissionData';
import { byId } from '#portal/lists';
import type { Portal } from '#portal/portal';
import { keepsWhatOthersSave } from '@/testing/besideOthers';
import { press, type } from '@/testing/press';

const form = {
  as: 'learner' as const,
  at: 'ApplicationForm' as const,
  params: () => ({ id: 63, formAssignedId: '630', responseStatus: 'Save' }),
  save: 'Next',
  record: ({ world }: Portal) => byId(admissionForms(world), '63')?.answers as object,
};

/**
 * Spreading over an existing key keeps its place, so `home({ city: 'Nashik' })` differs from the
 * base text only in the city, not in the order of the JSON.
 */
const home = (change: object) =>
  JSON.stringify({ address: '12, Model Colony', city: 'Pune', pincode: '411016', ...change });

keepsWhatOthersSave([
  {
    ...form,
    name: 'an admission form',
    change: () => type('Last name', 'Deshpande'),
    mine: { 902: 'Deshpande' },
    others: { 932: 'From the computer', 9200: '["c11","c13"]' },
    same: { 902: 'Kale' },
  },
  {
    ...form,
    name: 'an address, which is no mixture of two',
    change: () => type('City', 'Nashik'),
    mine: { 909: home({ city: 'Nashik' }) },
    others: { 902: 'Kale' },
    same: { 909: home({ pincode: '411001' }) },
  },
  {
    ...form,
    name: 'its courses',
    change: async () => {
      await press('Next');
      await press('Next');
      await press('Open Core courses');
      await press('Theory of Computation', 'checkbox');
    },
    mine: { 9200: '["c11","c12","c32","c41","c13"]' },
    others: { 902: 'Kale' },
    same: { 9200: '["c11","c12","c31"]' },
  },
]);
