export const colors = {
  ink: '#172033',
  quiet: '#5f6b80',
  line: '#e6eaf2',
  ground: '#f4f6fb',
  card: '#ffffff',
  blue: '#2b4fd8',
  blueTint: '#eef2ff',
  /** Stands out on a blue tint too. */
  blueMark: '#dbe4ff',
  amber: '#b45309',
  amberTint: '#fff4e0',
  green: '#15803d',
  greenTint: '#ebf8ef',
  red: '#c62828',
  redTint: '#fdecec',
  white: '#ffffff',
  black: '#000000',
  shade: 'rgba(0, 0, 0, 0.5)',
} as const;

/** Colour that means something: always shown beside the word that says it. */
export const tones = {
  plain: { text: colors.ink, tint: colors.ground },
  quiet: { text: colors.quiet, tint: colors.ground },
  blue: { text: colors.blue, tint: colors.blueTint },
  amber: { text: colors.amber, tint: colors.amberTint },
  green: { text: colors.green, tint: colors.greenTint },
  red: { text: colors.red, tint: colors.redTint },
} as const;

export type Tone = keyof typeof tones;

/** The colours of a tone that was looked up by a word of the portal: what nobody knows is plain. */
export const toneOf = (tone: Tone = 'plain') => (Object.hasOwn(tones, tone) ? tones[tone] : tones.plain);

/** What charts compare has the same colour in every chart, and its name beside it. */
export const chartColors = {
  total: '#5f4247',
  male: '#0465ac',
  female: '#2f5964',
  other: '#f2340d',
  applicable: '#9cd5ff',
  collected: '#0465ac',
  pending: '#ec6b56',
} as const;

/** The academic calendar tells by these who entered an event. */
export const eventTints = { custom: '#ffe9f6', Faculty_post: '#ebdfff', other: '#dffff9' } as const;

/** `page` is the room at the sides of a screen and between its cards. */
export const space = { tiny: 4, small: 8, medium: 12, page: 16, large: 24 } as const;

export const corners = { card: 16, control: 12, status: 8 } as const;

/** Nothing that is pressed is smaller than this. */
export const touchSize = 48;

export const type = {
  title: { fontSize: 20, lineHeight: 28, fontWeight: '700' },
  heading: { fontSize: 16, lineHeight: 23, fontWeight: '600' },
  text: { fontSize: 15, lineHeight: 21, fontWeight: '400' },
  strong: { fontSize: 15, lineHeight: 21, fontWeight: '600' },
  note: { fontSize: 12.5, lineHeight: 18, fontWeight: '400' },
  amount: { fontSize: 20, lineHeight: 28, fontWeight: '700', fontVariant: ['tabular-nums'] },
} as const;

export type TypeKind = keyof typeof type;
