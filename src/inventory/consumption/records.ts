import { commonFunction, formatDate, wordIn } from '@/basics';
import type { Tone } from '@/components';
import type { Id } from '@/storage';

interface ConsumedAsset {
  assetId?: Id;
  assetName?: string;
  assetConsumedQuantity?: Id;
  assetUOM?: string;
  /** What the store still has. */
  assetAvailableQuantity?: Id;
  categoryName?: string;
}

/** What a day's teaching has used up. */
export interface Consumption {
  Uniqueid: Id;
  Status?: string;
  AssetDetails?: Record<string, ConsumedAsset>;
  ConsumptionDate?: string;
  AcademicYear?: string;
  AcademicYearId?: Id;
  StreamId?: Id;
  streamName?: string;
  GroupId?: Id;
  groupName?: string;
  SubjectId?: Id;
  subjectName?: string;
  batchId?: Id;
  UserCount?: Id;
  storeId?: Id;
  ApproverName?: string;
  ApproverNote?: string;
}

const tones: Record<string, Tone> = { added: 'amber', approved: 'green', declined: 'red' };

export const consumptionState = ({ Status = '' }: Consumption) => ({
  word: commonFunction.toCamelCase(Status),
  tone: tones[wordIn(Status)] ?? ('plain' as Tone),
});

/** Nobody has decided about it yet. */
export const isOpen = ({ Status }: Consumption) => wordIn(Status) === 'added';

export const assetsOf = ({ AssetDetails }: Consumption) =>
  Object.values(AssetDetails ?? {}).flatMap((asset) => asset ?? []);

export const dayText = ({ ConsumptionDate }: Consumption) =>
  formatDate(ConsumptionDate, 'ddd - Do MMM, YYYY');
