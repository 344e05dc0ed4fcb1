import { textIn } from '@/basics';

/** Older names, and names of other icon sets, with the Font Awesome 5 name drawn for them. */
const twins: Record<string, string> = {
  'alert-circle': 'exclamation-circle',
  'alert-triangle': 'exclamation-triangle',
  'area-chart': 'chart-area',
  attachment: 'paperclip',
  automobile: 'car',
  bank: 'university',
  'bar-chart': 'chart-bar',
  'bar-chart-o': 'chart-bar',
  cancel: 'times-circle',
  chain: 'link',
  close: 'times',
  'cloud-download': 'cloud-download-alt',
  'cloud-upload': 'cloud-upload-alt',
  commenting: 'comment-dots',
  'commenting-o': 'comment-dots-o',
  'credit-card-alt': 'credit-card',
  cutlery: 'utensils',
  dashboard: 'tachometer-alt',
  diamond: 'gem-o',
  'drivers-license': 'id-card',
  'edit-2': 'pencil-alt',
  email: 'envelope',
  exchange: 'exchange-alt',
  'external-link': 'external-link-alt',
  'eye-off': 'eye-slash',
  'file-text': 'file-alt',
  'file-text-o': 'file-alt-o',
  'files-o': 'copy-o',
  'floppy-o': 'save-o',
  gear: 'cog',
  gears: 'cogs',
  glass: 'glass-martini',
  group: 'users',
  'help-circle': 'question-circle',
  inr: 'rupee-sign',
  institution: 'university',
  label: 'tag',
  legal: 'gavel',
  'line-chart': 'chart-line',
  'log-in': 'sign-in-alt',
  'log-out': 'sign-out-alt',
  mail: 'envelope',
  menu: 'bars',
  message: 'comment',
  'message-circle': 'comment',
  'message-square': 'comment-alt',
  mic: 'microphone',
  'mobile-phone': 'mobile',
  money: 'money-bill-alt',
  'more-horizontal': 'ellipsis-h',
  'more-vertical': 'ellipsis-v',
  'mortar-board': 'graduation-cap',
  navicon: 'bars',
  note: 'sticky-note',
  pencil: 'pencil-alt',
  'pencil-square': 'pen-square',
  'pencil-square-o': 'edit-o',
  photo: 'image',
  'picture-o': 'image-o',
  'pie-chart': 'chart-pie',
  printer: 'print',
  refresh: 'sync',
  remove: 'times',
  repeat: 'redo',
  rupee: 'rupee-sign',
  scissors: 'cut',
  send: 'paper-plane',
  'send-o': 'paper-plane-o',
  settings: 'cog',
  shield: 'shield-alt',
  'sign-in': 'sign-in-alt',
  'sign-out': 'sign-out-alt',
  sliders: 'sliders-h',
  'sort-amount-asc': 'sort-amount-down',
  'sort-amount-desc': 'sort-amount-down-alt',
  'sort-asc': 'sort-up',
  'sort-desc': 'sort-down',
  support: 'life-ring-o',
  tachometer: 'tachometer-alt',
  'thumb-tack': 'thumbtack',
  ticket: 'ticket-alt',
  trash: 'trash-alt',
  'trash-2': 'trash-alt',
  'trash-o': 'trash-alt-o',
  unsorted: 'sort',
  vcard: 'address-card',
  verified: 'check-circle',
  'video-camera': 'video',
  'view-dashboard': 'th-large',
  warning: 'exclamation-triangle',
  x: 'times',
  'x-circle': 'times-circle',
};

export const unknownIcon = 'circle';

/** "-o" at the end of a name asks for the outlined form, as in "bell-o". */
export function findIcon(sent: string) {
  const name = textIn(sent) || unknownIcon;
  const known = Object.hasOwn(twins, name) ? (twins[name] as string) : name;
  const outlined = known.endsWith('-o');
  return { name: outlined ? known.slice(0, -2) : known, outlined };
}

/** Any Font Awesome 5 name: the server names icons too. */
export type IconName = string;

export interface IconProps {
  name: IconName;
  size?: number;
  color?: string;
  /** What it says where no word beside it does. */
  label?: string;
}

export const iconRole = (label?: string) =>
  label ? ({ role: 'img', 'aria-label': label } as const) : { 'aria-hidden': true };

/** Icons differ in width; all of them get the room of the widest, so that labels line up. */
export const iconBox = (size: number) =>
  ({ width: size * 1.25, height: size, alignItems: 'center', justifyContent: 'center' }) as const;
