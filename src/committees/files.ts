import { upTo } from '@/components';

/** Of committees and meetings. */
export const documentTypes = [
  'image/*',
  'application/pdf',
  'text/csv',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
];
export const judgeDocuments = upTo(5_000_000, '5 MB');
