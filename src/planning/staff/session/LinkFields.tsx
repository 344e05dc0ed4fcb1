import { StyleSheet, View } from 'react-native';
import { Button, Card, space, TextField } from '@/components';
import type { ClassLink } from '../../shared/classLinks';
import { IconButton } from '../../shared/IconButton';

interface Props {
  label: string;
  value: ClassLink;
  onChange: (value: ClassLink) => void;
  onRemove?: () => void;
}

/** An address with what else one needs there. */
export function LinkFields({ label, value, onChange, onRemove }: Props) {
  const { link, details } = value;
  const setDetails = (next: ClassLink['details']) => onChange({ link, details: next });
  const setDetail = (at: number, next: ClassLink['details'][number]) =>
    setDetails(details.map((detail, place) => (place === at ? next : detail)));
  return (
    <Card>
      <View style={styles.line}>
        <View style={styles.field}>
          <TextField
            label={label}
            placeholder="https://"
            keyboardType="url"
            autoCapitalize="none"
            value={link}
            onChange={(text) => onChange({ link: text.trim(), details })}
          />
        </View>
        {onRemove && <IconButton label={`Remove ${label}`} icon="trash-alt" onPress={onRemove} />}
      </View>
      {details.map(({ title, value: text }, at) => (
        // A detail is known only by its place.
        <View key={at} style={styles.line}>
          <View style={styles.field}>
            <TextField
              placeholder="Title"
              value={title}
              onChange={(next) => setDetail(at, { title: next, value: text })}
            />
          </View>
          <View style={styles.field}>
            <TextField
              placeholder="Value"
              value={text}
              onChange={(next) => setDetail(at, { title, value: next })}
            />
          </View>
          <IconButton
            label={`Remove ${title || 'detail'}`}
            icon="times"
            onPress={() => setDetails(details.filter((_, place) => place !== at))}
          />
        </View>
      ))}
      {link !== '' && (
        <Button
          kind="plain"
          icon="plus"
          label="Add Detail"
          onPress={() => setDetails([...details, { title: '', value: '' }])}
        />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: space.small },
  field: { flex: 1, minWidth: 0 },
});
