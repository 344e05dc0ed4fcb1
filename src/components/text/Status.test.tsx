/*
 * Draws statuses, icons and a timeline with words that each object inherits, and with an array
 * where a text belongs: rendering must not throw, and the words must still show.
 */
import { render, screen } from '@testing-library/react-native';
import { Timeline } from '../lists/Timeline';
import { Icon } from '../pictures/Icon';
import { hasPicture } from '../pictures/Picture';
import type { Tone } from '../theme';
import { Status } from './Status';

/** What a feature's table gives for a status that is called like something every object has. */
const looked = ({} as Record<string, Tone>).constructor as unknown as Tone;

test('words of the portal that nobody knows are plain, and what isn’t a text is none', () => {
  const none = [] as unknown as string;
  render(
    <>
      <Status word="constructor" tone={looked} />
      <Status word={none} />
      <Icon name={none} />
      <Icon name="constructor" />
      <Timeline entries={[{ title: 'Level 1', status: { word: 'toString', tone: looked } }]} />
    </>,
  );
  // `getByText` throws unless exactly one element has the word, so it needs no `expect`.
  for (const word of ['constructor', 'toString']) screen.getByText(word);
  // An address ending in a slash should count as no picture.
  expect([none, undefined, 'https://portal.example/photos/', 'asha.jpg'].map(hasPicture)).toEqual([
    false,
    false,
    false,
    true,
  ]);
});
