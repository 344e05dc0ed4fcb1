import { walkOn } from './phone/walk';

walkOn('ios');
