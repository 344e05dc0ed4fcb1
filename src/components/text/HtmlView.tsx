import { type ChildNode, type Element, isTag, isText } from 'domhandler';
import { parseDocument } from 'htmlparser2';
import { type ReactNode, useEffect, useState } from 'react';
import { Image, ScrollView, StyleSheet, type TextStyle, View } from 'react-native';
import { links } from '@/platform/links';
import { colors, space } from '../theme';
import { isBlock, isDrawn, isSafePicture, linkOf, ownStyle } from './htmlRules';
import { Text } from './Text';

export function HtmlView({ html, style = {} }: { html: string; style?: TextStyle }) {
  return <View>{blocks(parseDocument(html).children, style)}</View>;
}

/** Draws nodes below each other; neighbours that are only text share their lines. */
function blocks(nodes: ChildNode[], style: TextStyle) {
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
      drawn.push(<Block key={drawn.length} element={node} around={style} />);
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
    const address = linkOf(node);
    const open = address ? () => void links.open(address) : undefined;
    return (
      <Text key={at} role={open && 'link'} onPress={open} style={style}>
        {inline(node.children, style, line)}
      </Text>
    );
  });
}

function Block({ element, around }: { element: Element; around: TextStyle }) {
  const { name, attribs, children } = element;
  const { backgroundColor, ...style } = { ...around, ...ownStyle(element) };
  if (name === 'hr') return <View style={styles.line} />;
  if (name === 'img') return <HtmlPicture source={attribs.src} label={attribs.alt} width={attribs.width} />;
  if (name === 'table') return <Table element={element} style={style} />;
  if (name === 'ul' || name === 'ol') {
    return (
      <View style={styles.block}>
        {children.filter(isTag).map((item, at) => (
          <View key={at} style={styles.item}>
            <Text style={style}>{name === 'ol' ? `${at + 1}.` : '•'}</Text>
            <View style={{ flex: 1 }}>{blocks(item.children, { ...style, ...ownStyle(item) })}</View>
          </View>
        ))}
      </View>
    );
  }
  const content = blocks(children, style);
  if (content.length === 0) return null;
  const look = [
    /^(p|h\d|dl|figure)$/.test(name) && styles.block,
    name === 'blockquote' && styles.quote,
    { backgroundColor },
  ];
  return <View style={look}>{content}</View>;
}

const rowsOf = (element: Element): Element[] =>
  element.children.filter(isTag).flatMap((child) => (child.name === 'tr' ? [child] : rowsOf(child)));

/** Columns share the width evenly; a table too wide for the phone scrolls sideways. */
function Table({ element, style }: { element: Element; style: TextStyle }) {
  return (
    <ScrollView horizontal style={styles.block} contentContainerStyle={{ minWidth: '100%' }}>
      <View style={styles.table}>
        {rowsOf(element).map((row, at) => (
          <View key={at} style={{ flexDirection: 'row' }}>
            {row.children.filter(isTag).map((cell, column) => {
              const span = Number(cell.attribs.colspan) || 1;
              const { backgroundColor, ...own } = { ...style, ...ownStyle(row), ...ownStyle(cell) };
              return (
                <View
                  key={column}
                  style={[
                    styles.cell,
                    { flexGrow: span, flexBasis: 24 * span, minWidth: 88 * span, backgroundColor },
                  ]}
                >
                  {blocks(cell.children, own)}
                </View>
              );
            })}
          </View>
        ))}
      </View>
    </ScrollView>
  );
}

function HtmlPicture({ source = '', label, width }: { source?: string; label?: string; width?: string }) {
  const [size, setSize] = useState<{ width: number; height: number }>();
  const safe = isSafePicture(source);

  useEffect(() => {
    if (safe)
      Image.getSize(
        source,
        (wide, high) => setSize({ width: wide, height: high }),
        () => {},
      );
  }, [source, safe]);

  if (!safe || !size) return label ? <Text tone="quiet">{label}</Text> : null;
  return (
    <Image
      source={{ uri: source }}
      resizeMethod="resize"
      alt={label}
      aria-label={label}
      style={[
        styles.block,
        { width: Number.parseInt(width ?? '', 10) || size.width, aspectRatio: size.width / size.height },
        { maxWidth: '100%' },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  block: { marginVertical: space.tiny },
  quote: { borderLeftWidth: 3, borderColor: colors.line, paddingLeft: space.medium },
  line: { height: 1, marginVertical: space.small, backgroundColor: colors.line },
  item: { flexDirection: 'row', gap: space.small, marginBottom: 2 },
  table: { flexGrow: 1, borderTopWidth: 1, borderLeftWidth: 1, borderColor: colors.line },
  cell: {
    padding: space.small,
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
});
