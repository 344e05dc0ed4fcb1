/*
 * Draws what a learner entered at registration, out of two answers: the fields of the form with
 * their labels, and the learner's values. Once both are there, `profileRows` joins them into rows,
 * which are then split by shape. Rows with one value share the first card, and rows with several
 * lines get a section each.
 */
import { makeApiCall, together, toLoad, useLoad } from '@/api';
import { Card, EmptyState, Loaded, Row, Section } from '@/components';
import { type Account, useAccount } from '@/storage';
import type { Mentee } from '../mentees/records';
import { recordWords } from './parts';
import { profileRows, readFields, readValues } from './profile';

const script = 'api-app/admission/customRegistrationFields.php';

/**
 * The form is that of the mentee's institute, so `studentIid` is sent; the account gives only the
 * mentor's user id.
 */
const getFields = ({ userId }: Account, { studentIid }: Mentee) =>
  toLoad(
    makeApiCall.faculty,
    script,
    'admissionGetRegistrationFormComponents',
    { faculty_id: userId, institute_id: studentIid },
    readFields,
    { words: recordWords },
  );

/**
 * The list is asked for one learner only. `readValues` needs the same id again, because the answer
 * is keyed by learner.
 */
const getValues = ({ mentee_id, studentIid }: Mentee) =>
  toLoad(
    makeApiCall.faculty,
    script,
    'admissionGetStudentList',
    { ParentNameRequired: true, studentIdArray: [mentee_id], institute_id: studentIid },
    readValues(mentee_id),
    { name: 'registration of a mentee', words: recordWords },
  );

/** What a learner wrote at the registration. */
export function ProfileDetails({ mentee }: { mentee: Mentee }) {
  const fields = useLoad(getFields(useAccount(), mentee));
  const values = useLoad({ ...getValues(mentee), after: fields });
  return (
    <Loaded load={together({ fields, values })} count={1} height={320}>
      {({ fields, values }) => {
        // A field without a value still makes a row, with a dash. No rows therefore means that
        // neither a shown field nor a summary value came.
        const rows = profileRows(fields, values);
        if (rows.length === 0) return <EmptyState text="Data not added yet." />;
        // The two shapes of a row are told apart by the key they have. Plain rows come before all
        // groups, even where the form mixes them.
        const plain = rows.flatMap((row) => ('value' in row ? row : []));
        const groups = rows.flatMap((row) => ('lines' in row ? row : []));
        return (
          <>
            <Card>
              {plain.map(({ label, value }, at) => (
                <Row key={at} label={label} value={value} />
              ))}
            </Card>
            {groups.map(({ label, lines }, at) => (
              <Section key={at} title={label}>
                <Card>
                  {lines.map(([key, value]) => (
                    <Row key={key} label={key} value={value} />
                  ))}
                </Card>
              </Section>
            ))}
          </>
        );
      }}
    </Loaded>
  );
}
