/*
 * Draws one table of texts as a card, with every column as wide as its content asks for. The
 * widths are worked out once from the heads and all rows, then given to each line, because every
 * line is a flex row of its own and would otherwise size its cells by itself. The title and the
 * text for an empty table stand outside the sideways scroll.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Card, colors, corners, space, Text } from '@/components';
import type { Table } from './tables';

const lengthOf = (text: string) => text.length;
/**
 * The 0 guards the empty list, for which `Math.max` would give -Infinity.
 */
const longestWord = (texts: string[]) =>
  Math.max(0, ...texts.flatMap((text) => text.split(/[ \n]+/)).map(lengthOf));

/** As wide as its words need, and its texts up to a few words: all else breaks. */
function widthOf({ columns, rows }: Table, column: number) {
  // A cell missing from a row counts as empty.
  const cells = rows.map((row) => row[column] ?? '');
  // A whole text counts for up to 18 letters, a single word for up to 26. "Data Structures and
  // Algorithms" has 30 letters and a longest word of 10, so it gets 18 and breaks; one word of 22
  // letters gets 22 and stays whole.
  const text = Math.max(Math.min(18, Math.max(0, ...cells.map(lengthOf))), Math.min(26, longestWord(cells)));
  const head = longestWord([columns[column] ?? '']);
  // Figures are wider than most letters.
  const isNumber = cells.some((cell) => /^[₹\d.,/%\s-]+$/.test(cell));
  // Letters become points here, with padding for both sides. 18 letters of text make 140.4, more
  // than the 59.5 of the head "Subject", so the text decides.
  return Math.ceil(Math.max(text * (isNumber ? 10 : 7.8), head * 8.5) + 2 * space.medium);
}

/** Wider than a phone, it scrolls sideways below its heading. */
export function RecordTable({ table }: { table: Table }) {
  const { title, columns, rows, empty } = table;
  const widths = columns.map((_, column) => widthOf(table, column));
  return (
    <Card style={styles.card}>
      {!!title && (
        <Text kind="heading" role="heading" style={styles.title}>
          {title}
        </Text>
      )}
      {columns.length > 0 && (
        <ScrollView horizontal contentContainerStyle={{ flexGrow: 1 }}>
          <View style={{ flexGrow: 1 }}>
            <Line cells={columns} widths={widths} head />
            {rows.map((cells, at) => (
              <Line key={at} cells={cells} widths={widths} />
            ))}
          </View>
        </ScrollView>
      )}
      {rows.length === 0 && (
        <Text tone="quiet" style={styles.title}>
          {empty}
        </Text>
      )}
    </Card>
  );
}

/**
 * All cells grow alike, and each line starts from the same widths, so spare room is shared out
 * equally and the columns stay aligned. This holds only while each row has as many cells as there
 * are columns.
 */
const Line = ({ cells, widths, head }: { cells: string[]; widths: number[]; head?: boolean }) => (
  <View style={[styles.line, head ? styles.head : styles.row]}>
    {cells.map((cell, at) => (
      <Text
        key={at}
        kind={head ? 'note' : 'text'}
        tone={head ? 'quiet' : 'plain'}
        style={[styles.cell, { width: widths[at] }]}
      >
        {cell}
      </Text>
    ))}
  </View>
);

const styles = StyleSheet.create({
  card: { padding: 0, gap: 0, overflow: 'hidden', borderRadius: corners.card },
  title: { padding: space.page },
  line: { flexDirection: 'row' },
  head: { backgroundColor: colors.ground },
  row: { borderTopWidth: 1, borderColor: colors.line },
  cell: { flexGrow: 1, paddingHorizontal: space.medium, paddingVertical: space.small + 2 },
});
