import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { type ReactNode, useDeferredValue, useEffect, useState } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, type TextStyle, View } from 'react-native';
import { links } from '@/platform/links';
import { colors, space } from '../theme';
import { isBlock, isDrawn, isSafePicture, linkOf, movedDigits, ownStyle, sizeOf, textOf } from './htmlRules';
import { layOutTable } from './htmlTable';
import { markedItems } from './markedItems';
import { parseHtml } from './parseHtml';
import { Text } from './Text';

/** How many parts or rows to draw: as many as fill a screen, then the rest, which holds nothing up. */
const useCount = () => useDeferredValue(Number.POSITIVE_INFINITY, 40);

export function HtmlView({ html, style = {} }: { html: string; style?: TextStyle }) {
  const count = useCount();
  const nodes = parseHtml(html);
  // Without any markup it was typed as it stands.
  if (nodes.every(isText)) return <Text style={style}>{nodes.map(({ data }) => data).join('')}</Text>;
  return <View>{blocks(nodes.slice(0, count), style, true)}</View>;
}

/**
 * Draws nodes below each other; neighbours that are only text share their lines. `first`: nothing stands above them, so
 * they leave no room there and begin on the line of a number or mark beside them.
 */
function blocks(nodes: ChildNode[], style: TextStyle, first = false) {
  const drawn: ReactNode[] = [];
  let run: ChildNode[] = [];
  const endRun = () => {
    const line = { afterSpace: true, hasText: false };
    const content = inline(run, style, line);
    if (line.hasText) {
      drawn.push(
        <Text key={drawn.length} style={style}>
          {content}
        </Text>,
      );
    }
    run = [];
  };
  for (const node of nodes.filter(isDrawn)) {
    if (isBlock(node)) {
      endRun();
      drawn.push(
        <Block key={drawn.length} element={node} around={style} first={first && drawn.length === 0} />,
      );
    } else run.push(node);
  }
  endRun();
  return drawn;
}

/** Any white space counts as one blank, over the borders of tags too: `line` remembers the last letter. */
function inline(
  nodes: ChildNode[],
  around: TextStyle,
  line: { afterSpace: boolean; hasText: boolean },
): ReactNode[] {
  return nodes.filter(isDrawn).map((node, at) => {
    if (isText(node)) {
      const text = node.data
        .replace(/[ \t\r\n\f]+/g, ' ')
        .slice(line.afterSpace && /^\s/.test(node.data) ? 1 : 0);
      if (text) line.afterSpace = text.endsWith(' ');
      if (text.trim()) line.hasText = true;
      return text;
    }
    if (!isTag(node)) return null;
    if (node.name === 'br') {
      line.afterSpace = true;
      return '\n';
    }
    const style = { ...around, ...ownStyle(node) };
    if (node.name === 'img') {
      Object.assign(line, { hasText: true, afterSpace: false });
      return <InlinePicture key={at} element={node} />;
    }
    if (node.name === 'sup' || node.name === 'sub') {
      const digits = movedDigits(node);
      Object.assign(line, { hasText: true, afterSpace: false });
      if (digits) return digits;
      const small = { ...style, fontSize: 11, lineHeight: 14 };
      return (
        <View key={at} style={styles[node.name]}>
          <Text style={small}>{inline(node.children, small, line)}</Text>
        </View>
      );
    }
    return (
      <Text key={at} {...linkTo(node)} style={style}>
        {inline(node.children, style, line)}
      </Text>
    );
  });
}

function linkTo(element: Element) {
  const address = linkOf(element);
  return address && { role: 'link' as const, onPress: () => void links.open(address) };
}

function Block({ element, around, first }: { element: Element; around: TextStyle; first: boolean }) {
  const { name, children } = element;
  const { backgroundColor, ...style } = { ...around, ...ownStyle(element) };
  if (name === 'hr') return <View style={styles.line} />;
  if (name === 'img') return <HtmlPicture element={element} />;
  if (name === 'table') return <Table element={element} style={style} />;
  if (name === 'pre') return <Text style={style}>{textOf(element)}</Text>;
  if (name === 'ul' || name === 'ol') return <ItemList element={element} style={style} />;
  const content = blocks(children, style, first);
  if (content.length === 0) return null;
  const link = linkTo(element);
  if (link) return <Pressable {...link}>{content}</Pressable>;
  const look = [
    /^(p|h\d|dl|figure)$/.test(name) && styles.block,
    first && { marginTop: 0 },
    name === 'blockquote' && styles.quote,
    { backgroundColor },
  ];
  return <View style={look}>{content}</View>;
}

function ItemList({ element, style }: { element: Element; style: TextStyle }) {
  const items = markedItems(element);
  const minWidth = 7 * Math.max(...items.map(({ mark }) => mark.length));
  return (
    <View style={styles.block}>
      {items.map(({ item, mark }, at) => (
        <View key={at} style={styles.item}>
          <Text style={[style, { minWidth }]}>{mark}</Text>
          <View style={{ flex: 1 }}>{blocks([item], style, true)}</View>
        </View>
      ))}
    </View>
  );
}

/** A table too wide for the phone scrolls sideways. */
function Table({ element, style }: { element: Element; style: TextStyle }) {
  const count = useCount();
  const rows = layOutTable(element);
  const width = rows[0]?.places.reduce((sum, { least }) => sum + least, 0);
  return (
    <View style={styles.block}>
      {blocks(
        element.children.filter((child) => isTag(child) && child.name === 'caption'),
        style,
      )}
      <ScrollView horizontal contentContainerStyle={{ minWidth: '100%' }}>
        <View style={[styles.table, { width }]}>
          {rows.slice(0, count).map((row, at) => (
            <View key={at} style={{ flexDirection: 'row' }}>
              {row.places.map(({ cell, goesOn, least, share }, column) => {
                const { backgroundColor, ...own } = {
                  ...style,
                  ...ownStyle(row.element),
                  ...(cell && ownStyle(cell)),
                };
                const size = { flexBasis: least, flexGrow: share, borderBottomWidth: goesOn ? 0 : 1 };
                return (
                  <View key={column} style={[styles.cell, size, { backgroundColor }]}>
                    {cell && blocks(cell.children, own)}
                  </View>
                );
              })}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/** As high as a line: a formula, a sign. */
function InlinePicture({ element }: { element: Element }) {
  const { src = '', alt } = element.attribs;
  if (!isSafePicture(src)) return alt;
  return <Image source={{ uri: src }} alt={alt} aria-label={alt} style={sizeOf(element)} />;
}

function HtmlPicture({ element }: { element: Element }) {
  const { src = '', alt } = element.attribs;
  const given = sizeOf(element);
  const [measured, setMeasured] = useState<{ width: number; height: number }>();
  const safe = isSafePicture(src);
  const known = given.width && given.height;

  useEffect(() => {
    if (!safe || known) return;
    Image.getSize(
      src,
      (width, height) => setMeasured({ width, height }),
      () => {},
    );
  }, [src, safe, known]);

  const size = known ? given : measured;
  if (!safe || !size?.width || !size.height) return alt ? <Text tone="quiet">{alt}</Text> : null;
  return (
    <Image
      source={{ uri: src }}
      resizeMethod="resize"
      alt={alt}
      aria-label={alt}
      style={[
        styles.block,
        { width: given.width ?? size.width, maxWidth: '100%', aspectRatio: size.width / size.height },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  block: { marginVertical: space.tiny },
  quote: { borderLeftWidth: 3, borderColor: colors.line, paddingLeft: space.medium },
  line: { height: 1, marginVertical: space.small, backgroundColor: colors.line },
  item: { flexDirection: 'row', gap: space.small, marginBottom: 2 },
  sup: { transform: [{ translateY: -5 }] },
  sub: { transform: [{ translateY: 5 }] },
  table: { flexGrow: 1, borderTopWidth: 1, borderLeftWidth: 1, borderColor: colors.line },
  cell: { padding: space.small, borderRightWidth: 1, borderColor: colors.line },
});
