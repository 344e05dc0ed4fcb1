/** When a resident leaves and comes back; days as "YYYY-MM-DD", times as "HH:mm", "" while not chosen. */
export interface Stay {
  leaveDay: string;
  leaveTime: string;
  returnDay: string;
  returnTime: string;
}

const tooLate = 'Please select a departure time that is earlier than the return time.';
const tooEarly = 'Please select a return time that comes after the departure time.';

/** Why a day or time can't be chosen beside the others. */
export function refusalOf(stay: Stay, field: keyof Stay, value: string): string | undefined {
  const { leaveDay, leaveTime, returnDay, returnTime } = { ...stay, [field]: value } as Stay;
  const isTime = field === 'leaveTime' || field === 'returnTime';
  if (!leaveTime || !returnTime) return undefined;
  // Times are compared on one day, also while no day is chosen.
  if (isTime ? leaveDay !== returnDay : !leaveDay || !returnDay) return undefined;
  if (isTime && leaveTime === returnTime) return 'Please select different departure time and Return time.';
  if (`${leaveDay} ${leaveTime}` <= `${returnDay} ${returnTime}`) return undefined;
  return field.startsWith('leave') ? tooLate : tooEarly;
}

/** What is left to say when all is chosen: days that were turned around before there were times. */
export const problemOf = ({ leaveDay, leaveTime, returnDay, returnTime }: Stay) =>
  `${leaveDay} ${leaveTime}` > `${returnDay} ${returnTime}` ? tooEarly : undefined;
