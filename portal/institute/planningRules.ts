export interface Rule {
  status: 'open' | 'block';
  /** For the rule of the hours after a session: "18:30" on its day, or hours after its end. */
  custom_value: string;
}

const ruleNames = [
  'add_all_session_access',
  'add_session_access',
  'add_tutorial_access',
  'add_revision_access',
  'session_updation_after_hours_access',
  'session_mark_as_complete_access',
  'multiple_faculties_edit_session',
  'restrict_session_cancellation',
  'completion_topic_mandatory',
  'block_attendance_fees_due',
  'session_allow_overlapping_access',
  'session_learner_display_access',
] as const;

type RuleName = (typeof ruleNames)[number];

/** What the institute lets teachers do in the sessions of a semester, and learners see. */
export type PlanningRules = Record<RuleName, Rule>;

/** All open but those named. */
export const rulesBlocking = (...blocked: RuleName[]) =>
  Object.fromEntries(
    ruleNames.map((name): [RuleName, Rule] => [
      name,
      { status: blocked.includes(name) ? 'block' : 'open', custom_value: '' },
    ]),
  ) as PlanningRules;
