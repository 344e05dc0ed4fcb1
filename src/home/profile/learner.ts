/*
 * Supplies the shared profile screens with what is particular to learners. `known` reads the
 * stored `studentData`, `details` lays the portal's answer over it, and `keep` puts saved details
 * back into the record. The record has its own form, with encoded names and the email under
 * `email`, so `known` and `keep` must mirror each other. Photo changes first ask the portal for
 * permission.
 */
import { makeApiCall, noConnection, send, toLoad } from '@/api';
import { decodedName, encodeToBase64, plainText, snackbar, toast } from '@/basics';
import { academicYear, academicYearLabel, type Stored, semester, store } from '@/storage';
import { birthDate, type Fact, type Profile, type ProfileKind, plain, told } from './profile';

const path = 'api-app/learner/generic_api.php';

const record = () => store.now().studentData;
const ids = () => ({ instituteId: record()?.instituteId, student_id: record()?.studentId });

/**
 * The keys are looked up in the portal's `studentDetails`; their order here is the order of the
 * lines on the screen.
 */
const numbers = {
  rollNumber: 'Roll Number',
  serialNumber: 'Serial Number',
  Student_admission_number: 'Admission Number',
  GRN: 'GRN Number',
  PRN: 'PRN Number',
  seatNumber: 'Seat Number',
};

const institute = ({ studentData }: Stored) => ({
  name: plainText(decodedName(studentData?.collegeName)),
  logo: studentData?.instituteLogo,
});

/**
 * The semester and the academic year are read from the store at the time of asking. The answer is
 * judged by `photo.permission.accept`.
 */
function checkProfilePictureUpdatePermission() {
  const { streamId, groupId } = semester(store.now());
  return makeApiCall.learner(path, 'checkProfilePictureUpdatePermission', {
    instituteId: record()?.instituteId,
    stream_id: streamId,
    group_id: groupId,
    academic_year: academicYear(store.now()),
  });
}

/**
 * Only the names are stored encoded, so only they are decoded. `numbers` is left out, which tells
 * `facts` that they aren't known yet.
 */
const known = ({ studentData }: Stored): Profile => ({
  firstName: decodedName(studentData?.firstName),
  lastName: decodedName(studentData?.lastName),
  dateOfBirth: plain(studentData?.dateOfBirth),
  mobileNumber: plain(studentData?.mobileNumber),
  emailId: plain(studentData?.email),
  photo: studentData?.userDp ?? '',
});

export const learner: ProfileKind = {
  known,
  institute,
  // Everything here comes from the stored record, so these lines don't wait for the portal's
  // answer.
  about: (_, stored) => [
    stored.studentData?.studentTextId,
    decodedName(stored.studentData?.plStream),
    institute(stored).name,
  ],
  details: (stored) =>
    toLoad(
      makeApiCall.learner,
      'api-app/mentoring/mentoring.php',
      'GetStudentDetailsForMenteesView',
      { institute_id: stored.studentData?.instituteId, mentee_id: stored.studentData?.studentId },
      ({ data }): Profile => ({
        ...told(known(stored), {
          firstName: data.firstname,
          lastName: data.lastName,
          dateOfBirth: data.dob,
          mobileNumber: data.mobileNumber,
          emailId: data.emailId,
        }),
        photo: data.profilePic ?? '',
        numbers: data.studentDetails ?? {},
      }),
      {
        // An empty profile could be saved over the true one.
        accept: ({ success, data }) => success === 'true' && Boolean(data),
        words: {
          offline: toast('Please check internet connection..!'),
          // Only a null or undefined message gives way to the general text; an empty one is passed
          // on as it is.
          failed: (message) => snackbar(message ?? 'Failed to get student details', 'long'),
        },
      },
    ),
  facts: [
    {
      title: 'Personal Details',
      of: (profile) => [
        ['First Name', profile.firstName],
        ['Last Name', profile.lastName],
        ['DOB', birthDate(profile.dateOfBirth)],
        ['Mobile Number', profile.mobileNumber],
        ['Email ID', profile.emailId],
      ],
    },
    {
      title: 'Account Details',
      // Before the portal has answered, `numbers` is undefined and so is each value. After that, a
      // number that the portal lacks becomes an empty text, which keeps "not known yet" apart from
      // "none".
      of: (profile, stored) => [
        ['User ID', stored.studentData?.studentTextId],
        ['Academic Year', plain(academicYearLabel(stored))],
        ...Object.entries(numbers).map(
          ([name, label]): Fact => [label, profile.numbers && plain(profile.numbers[name])],
        ),
      ],
    },
  ],

  editor: 'StudentPersonlize',
  required: ['firstName'],
  mobileNumber: /^\+?\d{10,13}$/,
  save: {
    ask: (details) =>
      makeApiCall.learner(path, 'updateStudentInformation', {
        username: record()?.studentTextId,
        firstName: details.firstName,
        lastName: details.lastName,
        student_mobile_number: details.mobileNumber,
        student_email_id: details.emailId,
        student_dob: details.dateOfBirth,
        student_password: '',
      }),
    words: {
      offline: noConnection.retrySnackbar,
      failed: (message) => snackbar(message ?? 'Failed to update information, please try again.', 'long'),
    },
  },
  savedText: 'Profile Information Updated Successfully !',
  // Undoes what `known` does: the names are encoded again and `emailId` goes back to `email`.
  // Stored as typed, a name would be garbled by the next decoding.
  keep: ({ firstName, lastName, emailId, mobileNumber, dateOfBirth }) =>
    store.update('studentData', (stored) => ({
      ...stored,
      email: emailId,
      mobileNumber,
      dateOfBirth,
      firstName: encodeToBase64(firstName),
      lastName: encodeToBase64(lastName),
    })),

  photo: {
    permission: {
      ask: checkProfilePictureUpdatePermission,
      // Only an explicit refusal counts, as the text 'false' or as a boolean. A successful answer
      // without `hasPermission` lets the change go on.
      accept: ({ success, hasPermission }) => success === 'true' && String(hasPermission) !== 'false',
    },
    // The picture travels as base64 text inside the payload, unlike that of staff, which is sent
    // as a file.
    upload: ({ base64 }) =>
      send({
        account: 'learner',
        path,
        action: 'updateProfileImage',
        payload: { username: record()?.studentTextId, Updated_profile_pic: base64, ...ids() },
        timeout: 300_000,
      }),
    addressIn: (reply) => reply.file_name,
    uploadingText: 'Profile Updating',
    savedText: 'Profile photo updated successfully.',
  },
  changesPassword: true,
  settings: 'StudentSettings',
};
