import type { Id } from '@/storage';

/** Who is to join a committee, as it is sent. */
export interface ChosenMembers {
  emp: { faculty_id: Id; faculty_role: string }[];
  student: Id[];
  external: Id[];
}
