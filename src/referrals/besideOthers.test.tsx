import { referralBook } from '#portal/features/referrals/referrals';
import { addsOnce, keepsWhatOthersSave } from '@/testing/besideOthers';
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

addsOnce([
  {
    name: 'a new reference',
    as: 'faculty',
    at: 'AddReferral',
    save: /^(Refer|Update)$/,
    action: 'HelpdeskAddReferral',
    fill: async () => {
      await type('Full Name', 'Rekha Sathe');
      await type('Email Id', 'rekha.sathe@krishna.example.org');
      await type('Contact Number', '9822000099');
      await type('Organization Name', 'Krishna');
    },
    correct: () => type('Organization Name', 'Krishna College'),
    records: ({ world }) => referralBook(world),
    another: ({ world }) => {
      const [known] = referralBook(world);
      if (known)
        referralBook(world).push({ ...known, id: '91', fields: { ...known.fields, email: 'rekha@b.org' } });
    },
    isKept: true,
  },
]);
