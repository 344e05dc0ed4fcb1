/*
 * Answers what staff ask about committees, their members and people from outside, and also lists
 * the students of a group. Each handler is limited to faculty accounts by the local staff wrapper;
 * those that change committees or members check for an administrator or the right to manage
 * members first. They then read or alter the shared book from committeeData. Lists are filtered,
 * paged and only then turned into records, so the field names that clients see are kept apart from
 * those in the book.
 */
import { type Asked, failed, type Handlers, notAllowed, ok, only, refused } from '#portal/handlers';
import { fullName } from '#portal/institute/people';
import { studentsOf } from '#portal/institute/roll';
import { employees } from '#portal/institute/staff';
import { byId, listed, sameId } from '#portal/lists';
import { readableDay } from '#portal/text';
import type { World } from '#portal/world';
import {
  type Committee,
  committeeBook,
  isAdministrator,
  keep,
  type Member,
  membersOf,
  nextId,
  rightsIn,
} from './committeeData';

/**
 * Noon in India is 06:30 UTC, so the date stays the same in both zones, whereas midnight would
 * fall on the day before in UTC. Empty text stays empty.
 */
const readable = (text: string) => (text ? readableDay(new Date(`${text}T12:00:00+05:30`)) : '');

/**
 * The role is that of the person asking, not of the committee, and is empty for somebody who isn't
 * a member. Both counts are worked out afresh from the book.
 */
const record = (world: World, userId: unknown, committee: Committee) => ({
  UniqueId: committee.id,
  Title: committee.title,
  FormationDate: committee.formedOn,
  role: membersOf(world, committee.id).find((member) => sameId(member.userId, userId))?.role ?? '',
  MeetingsCount: committeeBook(world).meetings.filter(({ committeeId }) => committeeId === committee.id)
    .length,
  membersCount: membersOf(world, committee.id).length,
  AcademicYear: committee.yearId,
  AcademicYearText: byId(world.years, committee.yearId)?.label,
  Description: committee.description,
  objective: committee.objective,
  MinimumMembers: committee.least,
  MaximumMembers: committee.most,
  CommitteeLevel: committee.level,
  StreamId: committee.departmentId,
  StreamName: byId(world.streams, committee.departmentId)?.name ?? '',
  GrievanceConsider: committee.grievances,
  displayCommitteeInfoOnWebsite: committee.website,
  attachment_file_name_array: committee.files,
});

/** Pages count from 1; no limit gives all. */
const pageFrom = <T>(list: T[], { page_index, limit }: Record<string, unknown>) =>
  Number(limit)
    ? list.slice((Number(page_index) - 1) * Number(limit), Number(page_index) * Number(limit))
    : list;

/**
 * Makes the handler for one of two lists. The argument does double duty: it names the key under
 * which the ids are returned, and 'sequenceIdArray' also limits the list to committees that the
 * given faculty member belongs to. On the seeded data 312 gets 42 and 41 that way.
 */
const committeeList =
  (order: 'sortedIdArray' | 'sequenceIdArray') =>
  ({ payload, world }: Asked) => {
    const found = committeeBook(world).committees.filter(
      (committee) =>
        committee.title.toLowerCase().includes(String(payload.search_text).toLowerCase()) &&
        (!payload.acayr_id || sameId(committee.yearId, payload.acayr_id)) &&
        (order === 'sortedIdArray' ||
          membersOf(world, committee.id).some(({ userId }) => sameId(userId, payload.faculty_id))),
    );
    // Turned round before paging so that the latest committee comes first. With the four seeded
    // ones and a limit of 2, page 1 holds 44 and 43, and page 2 holds 42 and 41.
    const { data, sortedIdArray } = listed(
      pageFrom(found.toReversed(), payload).map((committee) => record(world, payload.faculty_id, committee)),
      'UniqueId',
    );
    return ok({ data, [order]: sortedIdArray });
  };

/**
 * Translates the form into the book's names, for adding and changing alike, so a new form field
 * has to be entered just here. Only the first academic year sent is used. The objective isn't in
 * the form, which is why add sets it to empty and change leaves it alone.
 */
const fieldsOf = ({ payload }: Asked) => ({
  title: payload.name,
  description: payload.description,
  formedOn: payload.formation_date,
  yearId: String(payload.acayrArray[0]),
  level: payload.committee_level,
  departmentId: String(payload.stream_id),
  least: payload.minimum_members,
  most: payload.maximum_members,
  grievances: payload.grievance_consider_status,
  website: payload.display_committee_info_on_website,
});

function add(asked: Asked) {
  const { payload, world, files } = asked;
  if (!isAdministrator(world, payload.added_by)) return notAllowed();
  // Equal numbers pass, which fixes the size of the committee.
  if (payload.minimum_members > payload.maximum_members)
    return failed('The minimum number of members lies above the maximum.');
  committeeBook(world).committees.push({
    id: nextId(world),
    objective: '',
    files: keep(world, files),
    ...fieldsOf(asked),
  });
  return ok({ status: 'success', message: 'Committee added successfully.' });
}

/**
 * Updates a committee in place, so its id, and with it the link to members and meetings, stays the
 * same.
 */
function change(asked: Asked) {
  const { payload, world, files } = asked;
  const committee = byId(committeeBook(world).committees, payload.unique_id);
  // An unknown committee and a missing right get the same answer.
  if (!committee || !isAdministrator(world, payload.updated_by)) return notAllowed();
  // Attachments to remove are named by the addresses that the record gave out, and these must
  // match exactly. What is left keeps its order, with new uploads behind it.
  const left = committee.files.filter((file) => !payload.removeAttachmentArray.includes(file));
  Object.assign(committee, fieldsOf(asked), { files: [...left, ...keep(world, files)] });
  return ok({ status: 'success', message: 'Committee updated successfully.' });
}

/**
 * A new right needs an entry here too, or its label in the member list comes out undefined.
 */
const labels: Record<string, string> = { manage_meeting: 'Manage Meeting', manage_member: 'Manage Members' };

function memberRecord({ id, userId, name, role, responsibility, from, to, rights }: Member) {
  // The book holds one name, the client wants two: the first word goes into fName and everything
  // after it into lName. A single word leaves lName empty, and an empty name leaves both empty.
  const [first = '', ...rest] = name.split(' ');
  return {
    memberId: id,
    userId,
    fName: first,
    lName: rest.join(' '),
    committeeRole: role,
    role,
    responsibility,
    from_date: readable(from),
    to_date: readable(to),
    from_date_raw: from,
    to_date_raw: to,
    access: rights.map((right) => labels[right]),
  };
}

function members({ payload, world }: Asked) {
  // The rights come as a list with commas. Empty text leaves no wanted right, and then everybody
  // passes, since every is true for an empty list. Several rights must all be held: asking for
  // both in committee 41 finds just member 501.
  const wanted = String(payload.member_access).split(',').filter(Boolean);
  const found = membersOf(world, payload.committee_id).filter(
    ({ name, rights }) =>
      name.toLowerCase().includes(String(payload.search_text ?? '').toLowerCase()) &&
      wanted.every((right) => rights.includes(right)),
  );
  const { data, sortedIdArray } = listed(pageFrom(found, payload).map(memberRecord), 'memberId');
  // The total is taken before paging, so it stays the same from page to page.
  return ok({ data, sequenceIdArray: sortedIdArray, totalCount: found.length });
}

/**
 * Anything that isn't a list counts as no rights at all, so leaving the field out on a change
 * takes away those held before.
 */
const rightsFrom = (sent: unknown) => (Array.isArray(sent) ? sent.map(String) : []);

/** The names of those who are members already, and the others. */
function newMembers(world: World, committeeId: string, people: { id: unknown; name: string }[]) {
  // Membership is decided by user id and not by name, with the ids compared as text.
  const known = membersOf(world, committeeId).map(({ userId }) => userId);
  return {
    added: people.filter(({ id }) => !known.includes(String(id))),
    twice: people
      .filter(({ id }) => known.includes(String(id)))
      .map(({ name }) => `${name} is a member already`),
  };
}

/**
 * Adds staff, students and outsiders to a committee in one go. The three kinds are brought to the
 * same shape of id and name, those who are members already are sorted out, and the rest is added
 * completely or not at all.
 */
function assign({ payload, world }: Asked) {
  const committee = byId(committeeBook(world).committees, payload.committee_id);
  if (!committee || !rightsIn(world, committee.id, payload.assigned_by).includes('manage_member'))
    return notAllowed();
  // This list arrives as JSON text holding objects, unlike the other two, which are plain lists of
  // ids. The name is looked up here because the member keeps a copy of it.
  const staff = (JSON.parse(payload.member_data) as { faculty_id: unknown }[]).map(({ faculty_id }) => {
    const employee = byId(employees(world), faculty_id);
    return { id: faculty_id, name: employee ? fullName(employee) : '' };
  });
  const students = payload.student_data.map((id: unknown) => {
    const learner = byId(world.learners, id);
    return { id, name: learner ? fullName(learner) : `Student ${id}` };
  });
  // People from outside have no account; their name is put together from the saved fields, and
  // trimming removes the space when one half is missing.
  const outside = payload.external_data.map((id: unknown) => {
    const { fname, lname } = byId(committeeBook(world).externals, id)?.fields ?? {};
    return { id, name: `${fname ?? ''} ${lname ?? ''}`.trim() };
  });
  // The order of staff, students and outsiders matters, because the duplicates are taken apart by
  // position further down.
  const lists = [staff, students, outside].map((people) => newMembers(world, committee.id, people));
  const added = lists.flatMap((list) => list.added);
  // Only newcomers count towards the limit, not those named again. With 28 members and a limit of
  // 30, two more are added, but of three none is. The answer is still ok, and the flag in it tells
  // the client why the count is 0.
  if (membersOf(world, committee.id).length + added.length > committee.most)
    return ok({
      addedMembersCount: 0,
      breakingMaximumMembersLimit: 'yes',
      message: `This committee takes ${committee.most} members at most.`,
    });
  for (const { id, name } of added)
    committeeBook(world).members.push({
      id: nextId(world),
      committeeId: committee.id,
      userId: String(id),
      name,
      role: payload.committee_role,
      responsibility: payload.responsibility,
      from: payload.from_date,
      to: payload.to_date,
      rights: rightsFrom(payload.member_granted_access),
    });
  // Spreading a list into an object gives its entries the keys 0, 1 and so on. A kind without
  // duplicates becomes undefined, and spreading that adds nothing, so its key is absent from the
  // answer and not empty.
  const [first, second, third] = lists.map(({ twice }) => (twice.length > 0 ? { ...twice } : undefined));
  return ok({
    addedMembersCount: added.length,
    ...(first && { duplicateFacultydataRecord: first }),
    ...(second && { duplicateStudentdataRecord: second }),
    ...(third && { duplicateExternaldataRecord: third }),
  });
}

/**
 * Serves both adding and updating: a payload without unique_id adds a person, one with it changes
 * the person it names.
 */
function saveExternal({ payload, world, files, fields }: Asked & { fields?: Record<string, string> }) {
  const { externals } = committeeBook(world);
  // Everything else in the payload becomes the person's fields. On an update they replace the
  // former ones as a whole, so a field that isn't sent again is gone.
  const { unique_id, removeAttachmentArray = [], ...texts } = payload;
  const kept = keep(world, files);
  const known = byId(externals, unique_id);
  // An id that finds nobody is refused here; otherwise the update would go on and add a new
  // person.
  if (unique_id !== undefined && !known) return refused('This person is not known.');
  // The photo comes as base64 in a form field and not among the uploads. Without one the former
  // photo stays, and a new person gets an empty one.
  const photo = fields?.photo
    ? world.url(
        world.keepFile({ name: 'photo.jpg', type: 'image/jpeg', bytes: Buffer.from(fields.photo, 'base64') }),
      )
    : (known?.photo ?? '');
  if (known) {
    Object.assign(known, {
      fields: texts,
      photo,
      files: [...known.files.filter((file) => !removeAttachmentArray.includes(file)), ...kept],
    });
  } else externals.push({ id: nextId(world), fields: texts, photo, files: kept });
  return ok({ status: 'success', message: 'External member saved successfully.' });
}

/**
 * Shortens the handlers below, which would otherwise each repeat the account kind.
 */
const staff = (answer: (asked: Asked) => ReturnType<typeof ok>) => only('faculty', answer);

export const committees: Handlers = {
  'api-app/CommitteAndMeeting/CommitteeAndMeeting.php': {
    getCountsForDashboard: staff(({ payload, world }) =>
      ok({ isAdmin: String(isAdministrator(world, payload.faculty_id)) }),
    ),
    getCommitteeList: staff(committeeList('sortedIdArray')),
    getAssignedCommitteeList: staff(committeeList('sequenceIdArray')),
    addCommittee: staff(add),
    updateCommittee: staff(change),
    deleteCommittee: staff(({ payload, world }) => {
      const book = committeeBook(world);
      // Picks the committees that exist and have no members; the others are passed over without an
      // error, and the client learns of it through the count. Of 41 and 44 in the seeded book,
      // only 44 goes, and the answer is 1.
      const empty = payload.committee_ids
        .map(String)
        .filter((id: string) => byId(book.committees, id) && membersOf(world, id).length === 0);
      // A new list replaces the old one in the book, so code that took the list earlier would
      // still see the deleted committees. Always read it from the book again.
      book.committees = book.committees.filter(({ id }) => !empty.includes(id));
      return ok({ deletedCommitteesCount: empty.length });
    }),
    getCommitteeMembersList: staff(members),
    removeMemberFromCommittee: staff(({ payload, world, account }) => {
      if (!rightsIn(world, payload.committee_id, account.id).includes('manage_member')) return notAllowed();
      const book = committeeBook(world);
      // Turned into text because the book holds string ids, and includes wouldn't match a number
      // with one.
      const gone = payload.member_ids.map(String);
      book.members = book.members.filter(({ id }) => !gone.includes(id));
      return ok({ message: 'Member removed successfully.' });
    }),
    assignCommitteeToMember: staff(assign),
    updateCommitteeMemberDetails: staff(({ payload, world, account }) => {
      if (!rightsIn(world, payload.committee_id, account.id).includes('manage_member')) return notAllowed();
      const member = byId(committeeBook(world).members, payload.member_ids[0]);
      if (!member) return refused('This member is not known.');
      // Only role, task, days and rights are replaced; the id, the committee and the copied name
      // stay.
      Object.assign(member, {
        role: payload.committee_role,
        responsibility: payload.responsibility,
        from: payload.from_date,
        to: payload.to_date,
        rights: rightsFrom(payload.member_granted_access),
      });
      return ok();
    }),
    getExternalMembers: staff(({ payload, world }) => {
      const all = committeeBook(world).externals;
      // The offset counts people and not pages, unlike pageFrom: offset 20 with a limit of 10
      // gives the 21st to the 30th.
      const page = all.slice(Number(payload.offset), Number(payload.offset) + Number(payload.limit));
      // JavaScript lists keys that are whole numbers in rising order, whatever the order of
      // insertion. That agrees with the list, because later people get higher ids.
      return ok({
        data: Object.fromEntries(
          page.map(({ id, fields, photo, files }) => [
            id,
            {
              uniqueId: id,
              FirstName: fields.fname,
              LastName: fields.lname,
              Email: fields.email,
              Contact: fields.contact,
              gender: fields.gender,
              designation: fields.designation,
              about: fields.about,
              dob: fields.dob,
              photo,
              attachment_file_name_array: files,
            },
          ]),
        ),
      });
    }),
    addExternalMember: staff(saveExternal),
    updateExternalMember: staff(saveExternal),
    deleteExternalMembers: staff(({ payload, world }) => {
      const book = committeeBook(world);
      // Members who were taken from this list stay in their committees with the name copied at the
      // time. An unknown id removes nobody and gets the same answer.
      book.externals = book.externals.filter(({ id }) => !sameId(id, payload.unique_id));
      return ok({ message: 'External member deleted successfully.' });
    }),
  },
  'api-app/committeeManagement/committee.php': {
    getGrievanceConsiderCommittee: staff(({ world }) =>
      ok({
        data: Object.fromEntries(
          committeeBook(world)
            .committees.filter(({ grievances }) => grievances === 'yes')
            .map(({ id, title }) => [id, { UniqueId: id, Title: title }]),
        ),
      }),
    ),
  },
  'faculty/mentoring/AjaxOperation.php': {
    FetchStudentList: staff(({ payload, world }) =>
      ok({
        studentList: studentsOf(world, payload.AcademicYearForGroup, payload.groupId).map(
          ({ id, firstName, lastName, rollNumber }) => ({ id, firstName, lastName, rollno: rollNumber }),
        ),
      }),
    ),
  },
};
