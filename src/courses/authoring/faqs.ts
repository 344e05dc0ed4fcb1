/** Questions about the work with courses, in the order in which they come up. */
export const faqs = [
  {
    que: 'How do I create a course?',
    ans: 'Open "My Courses" and tap "Create Course". A name, an overview and a picture are enough to begin with. Everything else can be added later.',
  },
  {
    que: 'What are units and sub-units?',
    ans: 'A unit is a chapter of your course. Its sub-units are what learners open one after the other: a recording, a video, a file, a link or a test.',
  },
  {
    que: 'When do learners see my course?',
    ans: 'When a unit has been approved. Ask for the approval of a unit as soon as it is ready. Units that are still in progress stay hidden.',
  },
  {
    que: 'Who approves my units?',
    ans: 'The approver whom your institute has assigned to you. The history of a unit shows each decision with its comment.',
  },
  {
    que: 'What do I do when a change is requested?',
    ans: 'Read the comment in the history of the unit, change the unit, and ask for its approval again.',
  },
  {
    que: 'Can a colleague write a course with me?',
    ans: 'Yes. Open the course, choose "Course Collaboration" and enter the e-mail address of your colleague. Your colleague and the administrators of both institutes have to agree.',
  },
  {
    que: 'Can learners of other institutes take my course?',
    ans: 'Yes, when the level of the course is "Global". They fill in a registration form first, to which you can add questions of your own under "Learners".',
  },
  {
    que: 'How do I assign a course to my class?',
    ans: 'Open the course, choose "Learners" and then "Assigned". Choose the year, department, group and subject, tick the learners and assign the course.',
  },
  {
    que: 'When has a learner passed a test?',
    ans: 'With 75 percent or more. A failed test can be taken again.',
  },
  {
    que: 'Why should I link units to the syllabus?',
    ans: 'Linked courses are found by everybody who looks for a topic of the syllabus.',
  },
];
