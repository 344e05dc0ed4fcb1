import { walkOn } from './phone/walk';

walkOn('android');
