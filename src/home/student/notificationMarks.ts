import type { ImageSourcePropType } from 'react-native';
import type { IconName } from '@/components';
import certificate from '@/images/certICWhite.png';
import fees from '@/images/feesICWhite.png';
import onlineExam from '@/images/oeICWhite.png';

/** The platform's numbers of the modules that raise notifications, each with its icon or its picture. */
export const notificationMarks: Record<string, IconName | { picture: ImageSourcePropType }> = {
  15: 'tasks',
  17: { picture: onlineExam },
  18: 'file',
  19: 'chart-line',
  20: 'comments-o',
  21: 'book-reader',
  23: 'book',
  25: { picture: fees },
  27: 'users',
  28: 'user-tie',
  31: { picture: certificate },
  35: 'id-card',
  39: 'calendar-check',
  41: 'trophy',
  42: 'bullhorn',
  50: 'users',
};
