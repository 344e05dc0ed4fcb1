import type { CourseTest, CourseUnit } from '../content';

/** One step of a course, as a player shows it. */
export interface CourseItem {
  /** Its own among all items: an older unit may have the id of a sub-unit. */
  key: string;
  /** Under which the portal notes it as completed: the id of the sub-unit, or of an older unit. */
  id: string;
  unitId: string;
  unitName: string;
  /** Empty for the item that an older unit carries itself. */
  name: string;
  /** "AUDIO-FILE", "VIDEO-FILE", "FILE", "URL" or "TEST"; older units have a few others. */
  kind: string;
  /** Where the file lies, or the link. */
  address: string;
  fileName: string;
  /** Where the author has said how long it takes. */
  minutes?: number;
  test?: CourseTest;
  /** How many days after the item before it a learner gets it; none when it comes with its unit. */
  delay?: number;
}

export const titleOf = ({ name, unitName }: CourseItem) => name || unitName;

export const isLink = ({ kind }: CourseItem) => kind === 'URL' || kind === 'PAGE-URL';

interface Reading {
  /** Links stand elsewhere for learners than for authors. */
  linksFor: 'learner' | 'author';
  /** Whether the items that older units carry themselves are listed too. */
  ownItems: boolean;
}

function ownItemOf({ unitId, unitName, ownItem }: CourseUnit, { linksFor }: Reading): CourseItem[] {
  if (!ownItem) return [];
  const { unitMediatype, unitAttachmentFile, unitAttachmentName, unitDelay, test } = ownItem;
  const item = {
    key: unitId,
    id: unitId,
    unitId,
    unitName,
    name: '',
    kind: unitMediatype,
    address: unitAttachmentFile,
    fileName: unitAttachmentName,
    test,
    delay: unitDelay,
  };
  return [linksFor === 'author' && isLink(item) ? { ...item, address: unitAttachmentName } : item];
}

/** All steps of a course in the order in which it is studied. */
export const itemsOf = (units: CourseUnit[], reading: Reading): CourseItem[] =>
  units.flatMap((unit) => [
    ...(reading.ownItems ? ownItemOf(unit, reading) : []),
    ...unit.subUnits.map((subUnit) => {
      const { SubUnitType: kind, attachmentName, attachmentFile } = subUnit;
      return {
        key: `${unit.unitId}/${subUnit.subUnitId}`,
        id: subUnit.subUnitId,
        unitId: unit.unitId,
        unitName: unit.unitName,
        name: subUnit.Name,
        kind,
        address: kind === 'URL' && reading.linksFor === 'learner' ? attachmentName : attachmentFile,
        fileName: attachmentName,
        minutes: subUnit.approximateLearningTime,
        test: subUnit.test,
        delay: unit.ownItem ? undefined : subUnit.delay,
      };
    }),
  ]);
