/*
 * Answers with the vision and mission of the institute named by `iid`, from a table fixed in the
 * code; an id without an entry gives an undefined `Statement`, not an error.
 */
import { type Handlers, open } from '#portal/handlers';

const statements: Record<string, { vision: string; mission: string }> = {
  '21': {
    vision: 'To be an institute where every engineer learns to build what people around them need.',
    mission:
      'We teach in small groups and real workshops, open our laboratories to the villages of the region, and measure ourselves by what our graduates repair, build and pass on.',
  },
};

export const instituteStatement: Handlers = {
  'app/getInstituteStatement.php': {
    '': open(({ payload }) => ({ Statement: statements[String(payload.iid)] })),
  },
};
