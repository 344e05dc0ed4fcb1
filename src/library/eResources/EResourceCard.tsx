/*
 * Draws one e-resource as a card with cover, title, author, views, type, linked units and category
 * tags. Pressing it passes the whole resource along as a route param, so the page that opens has
 * its data without asking for it again.
 */
import { StyleSheet, View } from 'react-native';
import { listIn, textIn } from '@/basics';
import { Card, Icon, type IconName, space, Text } from '@/components';
import { go } from '@/navigation';
import { Author } from '../Author';
import { Cover } from '../Cover';
import type { EResource } from './requests';

/**
 * Types other than these two, such as PDF, Doc or URL, get the document icon. The test is exact:
 * "audio" would get it too.
 */
export const iconOf = ({ resourceType }: EResource): IconName =>
  resourceType === 'Audio' ? 'music' : resourceType === 'Video' ? 'play' : 'file-alt';

export const openEResource = (resource: EResource) =>
  void go('FacultyEResourceViewScreen', { resourceData: resource });

/**
 * One small icon with its text; the row around them wraps when they don't fit side by side.
 */
const Fact = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.fact}>
    <Icon name={icon} size={12} />
    <Text kind="note" tone="quiet">
      {text}
    </Text>
  </View>
);

export function EResourceCard({ resource }: { resource: EResource }) {
  // The defaults stand in for undefined only. Number() below lets a count that comes as text
  // choose the right word: "1" gives "1 view".
  const { resourceTitle, resourceAuthor, resourceType, totalViews = 0, totalLinkedSyllabus = 0 } = resource;
  // Empty titles are dropped, or a bare "#" would be shown. "Physics" and "Lab" become "#Physics
  // #Lab"; with none left the line isn't drawn.
  const tags = listIn(resource.categoryTitles).map(textIn).filter(Boolean);
  return (
    <Card onPress={() => openEResource(resource)} style={styles.card}>
      <Cover source={resource.resourceThumbnail} icon={iconOf(resource)} />
      <View style={styles.words}>
        <Text kind="heading">{resourceTitle}</Text>
        <Author name={resourceAuthor} />
        <View style={styles.facts}>
          <Fact icon="eye" text={`${totalViews} ${Number(totalViews) === 1 ? 'view' : 'views'}`} />
          <Fact icon="file" text={resourceType} />
          <Fact
            icon="link"
            text={`${totalLinkedSyllabus} ${Number(totalLinkedSyllabus) > 1 ? 'Units' : 'Unit'}`}
          />
        </View>
        {tags.length > 0 && (
          <Text kind="note" tone="quiet">
            {tags.map((title) => `#${title}`).join(' ')}
          </Text>
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  // With large letters they go below the cover.
  words: { flex: 1, minWidth: 120, gap: space.tiny },
  facts: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  fact: { flexDirection: 'row', alignItems: 'center', gap: space.tiny },
});
