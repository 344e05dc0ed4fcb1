import { referralBook } from '#portal/features/referrals/referrals';
import { keepsWhatOthersSave } from '@/testing/besideOthers';
import { type } from '@/testing/press';

keepsWhatOthersSave([
  {
    name: 'a reference',
    as: 'faculty',
    at: 'AddReferral',
    params: ({ world }) => {
      // Nobody has looked at it yet.
      referralBook(world)[0]?.steps.splice(1);
      return {
        referralDetails: {
          unique_id: '31',
          institute_name: 'Godavari Institute of Management',
          institute_email: 'office@godavari.example.org',
          user_first_name: 'Madhav Sane',
          user_contact: '9822000031',
          user_email: 'madhav.sane@godavari.example.org',
        },
      };
    },
    save: 'Update',
    record: ({ world }) => referralBook(world)[0]?.fields as object,
    change: () => type('Organization Name', 'Godavari College of Arts'),
    mine: { institute_name: 'Godavari College of Arts' },
    others: { instituteWebsite: 'https://godavari.example.org' },
    same: { institute_name: 'Godavari Arts' },
  },
]);
