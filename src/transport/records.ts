import type { Id } from '@/storage';

/** When a bus runs: on which days, in which weeks of the month. */
export interface Occurrence {
  /** "Monday,Wednesday" */
  days?: string;
  /** "First,Third" */
  occurrences?: string;
  start_time?: string;
  userStopTimeFromStart?: string;
  userStopTime?: string;
}

export interface BusPass {
  uniqueId: Id;
  /** "issued", "pending" or "cancelled". */
  status?: string;
  routeName?: string;
  amount?: Id;
  fromDate?: string;
  toDate?: string;
  userStopName?: string;
  occurrence?: Record<string, Occurrence>;
  requestedFromDays?: Id;
  remainingDays?: Id;
}

export interface Stop {
  unique_id: Id;
  name: string;
  stop_address?: string;
  stop_amount?: Id;
}

/** A bus that serves a stop. */
export interface RouteSchedule {
  scheduleId: Id;
  routeName?: string;
  amount?: Id;
  fromDate?: string;
  toDate?: string;
  occurrenceData?: Record<string, Occurrence>;
}

/** One run of a bus on one day. */
export interface Trip {
  uniqueId: Id;
  scheduleId: Id;
  routeName?: string;
  firstStop?: string;
  lastStop?: string;
  startTime?: string;
  duration?: string;
  date?: string;
  /** Sent back as it came. */
  dateRaw?: Id;
  driver?: string[];
  assistant?: string[];
  vehicle?: string[];
  /** Empty until it starts; then "ongoing" or "started", and "completed" or "cancelled". */
  status?: string;
  currentStatus?: string;
  passengers?: Id;
  /** Who isn't on board, as it was last saved. */
  absentPassengers?: unknown;
  stopList?: { pickup?: Record<string, { name?: string }> };
  sorted_id_array?: { pickup?: Id[] };
}

export interface Passenger {
  uniqueId: Id;
  userName?: string;
  userRole?: string;
  ovUserId?: Id;
  grn?: Id;
  grnSeriesText?: Id;
  admissionNo?: Id;
  admissionSeriesText?: Id;
}
