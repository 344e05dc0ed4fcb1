/*
 * Lets faculty change their own details and photo. Neither handler looks up a record by id: the
 * signed-in `account` is passed in and changed in place, or handed with the world to `keepPhoto`.
 * The first endpoint answers with a bare success flag, the second with `ok` or `refused`.
 */
import { type Handlers, ok, only, own, refused } from '#portal/handlers';
import { keepPhoto } from '#portal/photos';

/** What staff change about themselves. */
export const facultyChanges: Handlers = {
  // An older script: no action, plain fields, and a `success` that is no text.
  'app/faculty/UpdateFacultyDetails.php': {
    '': only('faculty', ({ payload, account }) => {
      const { username, faculty_fname, faculty_lname, faculty_mobile_number, faculty_email_id, dob } =
        payload;
      // The name in the payload must match the account's own, so details sent under another user
      // name change nothing.
      if (username !== account.userName || !faculty_fname) return { success: false };
      Object.assign(account, {
        firstName: faculty_fname,
        lastName: faculty_lname,
        mobileNumber: faculty_mobile_number,
        email: faculty_email_id,
        dateOfBirth: dob,
      });
      return { success: true };
    }),
  },
  'api-app/personalise/personalise.php': {
    UpdateFacultyProfilePhoto: own('faculty_id', ({ files, account, world }) => {
      const file = files.find(({ field }) => field === 'profilePhoto');
      // A missing `profilePhoto` upload leaves `address` undefined, so it ends in the same refusal
      // as bytes that `keepPhoto` does not accept.
      const address = file && keepPhoto(world, account, file.bytes);
      return address ? ok({ profileImage: address }) : refused('This file is not a picture.');
    }),
  },
};
