/*
 * Supplies the shared profile screens with what is particular to staff: where details are read,
 * how they are shown, checked and saved, and how a photo is sent. `known` builds a profile from
 * the stored `facultyData`, and the portal's answer is laid over it. After a save, `keep` writes
 * the details back to that same record, so the next `known` starts from them.
 */
import { acceptTrue, CommonServerAPI, makeApiCall, noConnection, send, snackbarWords, toLoad } from '@/api';
import { listIn, plainText, toast } from '@/basics';
import { type Stored, store } from '@/storage';
import { birthDate, bracketed, type Details, type Profile, type ProfileKind, plain, told } from './profile';

/**
 * Read anew at each call, so a request carries the ids that the store holds when it is made.
 */
const record = () => store.now().facultyData;

const known = ({ facultyData }: Stored): Profile => ({
  firstName: facultyData?.firstName ?? '',
  lastName: facultyData?.lastName ?? '',
  dateOfBirth: plain(facultyData?.dateOfBirth),
  mobileNumber: plain(facultyData?.mobileNumber),
  emailId: plain(facultyData?.emailId),
  photo: facultyData?.userDp ?? '',
  salutation: facultyData?.salutation,
  designation: facultyData?.designation,
});

const institute = ({ facultyData }: Stored) => ({
  name: plainText(facultyData?.instituteName ?? ''),
  logo: facultyData?.instituteLogo,
});

const checkDataAndUpdateInfo = (details: Details) =>
  send({
    account: 'faculty',
    path: '/app/faculty/UpdateFacultyDetails.php',
    body: 'fields',
    form: 'urlencoded',
    endsSession: true,
    payload: {
      username: record()?.Username,
      faculty_fname: details.firstName,
      faculty_lname: details.lastName,
      faculty_mobile_number: details.mobileNumber,
      faculty_email_id: details.emailId,
      dob: details.dateOfBirth,
    },
  });

export const faculty: ProfileKind = {
  known,
  institute,
  // The designation follows the loaded profile, while the institute's name comes from the stored
  // record.
  about: ({ designation }, stored) => [bracketed(designation), institute(stored).name],
  details: (stored) =>
    toLoad(
      makeApiCall.faculty,
      'api-app/facultyProfile/facultyProfile.php',
      'facultyProfile_getBasicDetails',
      { instituteId: stored.facultyData?.instituteId, uniqueId: stored.facultyData?.facultyUniqueId },
      ({ data }) => {
        // The answer is a list of rows, of which only the first is used.
        const [row] = listIn<Record<string, string>>(data);
        // Without a row the profile stays as the device knows it, instead of turning into empty
        // fields.
        if (!row) return known(stored);
        // A column that didn't come keeps the device's text through `told`. The photo has no such
        // fallback: without `userPhoto` it becomes empty.
        return {
          ...told(known(stored), {
            firstName: row.facultyFname,
            lastName: row.facultyLname,
            dateOfBirth: row.DOB,
            mobileNumber: row.facultyContactNo,
            emailId: row.facultyEmail,
          }),
          photo: row.userPhoto ?? '',
          salutation: row.employeeSalutation,
          designation: row.facultyDesignation,
        };
      },
      { words: snackbarWords },
    ),
  facts: [
    {
      title: 'Personal Details',
      of: (profile) => [
        ['Mobile Number', profile.mobileNumber],
        ['Email', profile.emailId],
        ['Date of Birth', birthDate(profile.dateOfBirth)],
      ],
    },
  ],

  editor: 'FacultyEditProfileScreen',
  required: ['firstName', 'lastName', 'mobileNumber', 'emailId'],
  mobileNumber: /^(?!0{10})\d{10}$/,
  save: {
    ask: checkDataAndUpdateInfo,
    // This older script answers with a `success` that is no text.
    accept: acceptTrue,
    words: {
      offline: noConnection.retryToast,
      failed: toast('Error occurred please try again later.'),
    },
  },
  savedText: 'Congratulations ! Your information has been updated successfully.',
  // The record uses the same names as the details, so a spread is enough. Its other members, such
  // as the institute's id, must stay, since later requests read them.
  keep: (details) => store.update('facultyData', (stored) => ({ ...stored, ...details })),

  photo: {
    upload: (photo) =>
      CommonServerAPI.makeApiCall(
        '/api-app/personalise/personalise.php',
        'UpdateFacultyProfilePhoto',
        { faculty_id: record()?.facultyUniqueId, iid: record()?.instituteId },
        { isFile: true, data: [photo] },
        'profilePhoto',
      ),
    addressIn: (reply) => reply.profileImage,
    note: 'Please upload professional picture only.',
    uploadingText: 'Uploading Profile Photo...',
    savedText: 'Your profile picture has been updated successfully.',
  },
  changesPassword: false,
};
