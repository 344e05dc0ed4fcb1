/*
 * Draws a table as a grid that scrolls sideways, with text in printed cells and inputs in the open
 * ones. It keeps no state: each edit goes up as a whole new table and comes back through value.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { colors, corners, space, Text, TextField } from '@/components';
import { type FeeTable, isPrinted } from './requirement';

interface Props {
  /** As the certificate brings it; it decides which cells are printed. */
  table: FeeTable;
  /**
   * Must have the same rows and columns as table. Printed cells are judged by table, so an open
   * cell stays open even when the learner types the very words of a heading.
   */
  value: FeeTable;
  onChange: (value: FeeTable) => void;
}

/** A table of fees, whose open cells the learner fills in. */
export function FeeTableField({ table, value, onChange }: Props) {
  // Copies the edited row and the outer list, and passes the other rows on as they are. Nothing is
  // changed in place, because value may be the certificate's own table.
  const handleCellChange = (row: number, column: number, text: string) =>
    onChange(
      value.map((cells, line) =>
        line === row ? cells.map((cell, place) => (place === column ? text : cell)) : cells,
      ),
    );
  // The hidden label names an input by its column and row headings: under "Amount" in the row
  // "Hostel" it reads "Amount, Hostel", and an empty heading is left out.
  return (
    <ScrollView horizontal contentContainerStyle={{ flexGrow: 1 }}>
      <View style={styles.table}>
        {value.map((cells, row) => (
          <View key={row} style={styles.row}>
            {cells.map((cell, column) => (
              <View key={column} style={[styles.cell, isPrinted(table, row, column) && styles.printed]}>
                {isPrinted(table, row, column) ? (
                  <Text kind="strong">{cell}</Text>
                ) : (
                  <TextField
                    hideLabel
                    label={[table[0]?.[column], table[row]?.[0]].filter(Boolean).join(', ')}
                    value={cell}
                    onChange={(text) => handleCellChange(row, column, text)}
                  />
                )}
              </View>
            ))}
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  table: {
    flexGrow: 1,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: corners.control,
    backgroundColor: colors.card,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row' },
  cell: { flexGrow: 1, width: 120, padding: space.small, justifyContent: 'center' },
  printed: { backgroundColor: colors.ground },
});
