/*
 * Shows a learner's details to parents and staff, and lets learners change their own password,
 * personal details and picture. The changing handlers run their checks first and return a refusal
 * at the first one that fails, so the account is written only after the last check. The password
 * and details are set directly on the signed-in `account`, while pictures go through `keepPhoto`.
 */
import { type Handlers, ok, only, own, refused } from '#portal/handlers';
import type { Learner } from '#portal/institute/people';
import { byId } from '#portal/lists';
import { keepPhoto } from '#portal/photos';
import { noPhoto } from '#portal/pictures';
import { hashPassword, isPassword } from '#portal/world';

/**
 * The four lookaheads each demand one kind of character anywhere in the text, and the final part
 * demands eight or more characters in total.
 */
const strongPassword = /^(?=.*[A-Z])(?=.*[a-z])(?=.*\d)(?=.*[!@#$%^&*(),.?":{}|<>]).{8,}$/;
const email = /^[\w.+-]+@([\w-]+\.)+[a-zA-Z]{2,}$/;

/**
 * Derives the identifying numbers from the learner's id, roll number and text id. The seat number
 * is the last four digits of `textId` once the other characters are gone, so "AB12345" would give
 * "2345".
 */
const numbersOf = ({ id, rollNumber, textId }: Learner) => ({
  rollNumber,
  serialNumber: rollNumber,
  Student_admission_number: `ADM-${id}`,
  GRN: `G${id}`,
  PRN: `7224${id}`,
  seatNumber: textId.replace(/\D/g, '').slice(-4),
});

export const learnerProfile: Handlers = {
  'api-app/mentoring/mentoring.php': {
    GetStudentDetailsForMenteesView: own(
      'mentee_id',
      ({ payload, world }) => {
        const learner = byId(world.learners, payload.mentee_id);
        if (!learner) return refused('This learner does not exist.');
        return ok({
          data: {
            profilePic: world.photoUrl(learner.picture || noPhoto),
            firstname: learner.firstName,
            lastName: learner.lastName,
            gender: learner.gender,
            dob: learner.dateOfBirth,
            mobileNumber: learner.mobileNumber,
            emailId: learner.email,
            studentId: learner.id,
            instituteId: learner.instituteId,
            studentDetails: numbersOf(learner),
          },
        });
      },
      'parents',
      'staff',
    ),
  },
  'api-app/learner/generic_api.php': {
    updatePassword: own('student_id', ({ payload, account }) => {
      const { existing_password, new_password, confirm_password } = payload;
      // The old password is checked against the stored hash before anything is said about the new
      // one.
      if (!isPassword(existing_password, account.passwordHash))
        return refused('The old password is not correct.', { messageType: 'OldPassword' });
      if (!strongPassword.test(new_password))
        return refused(
          'Password must be at least 8 characters, with uppercase, lowercase, number, and special character.',
        );
      // Comparing the plain texts is enough here, because the existing password has already
      // matched the hash.
      if (new_password === existing_password)
        return refused('New password cannot be the same as the old one.');
      if (new_password !== confirm_password) return refused('New and confirm passwords not match.');
      account.passwordHash = hashPassword(new_password);
      return ok({ message: 'Password updated.' });
    }),
    updateStudentInformation: only('student', ({ payload, account, world }) => {
      const { firstName, lastName, student_mobile_number, student_email_id, student_dob } = payload;
      if (!String(firstName ?? '').trim()) return refused('Please enter your first name.');
      // An empty number passes, since the field is optional; otherwise 10 to 13 digits are needed,
      // with or without a leading plus.
      if (student_mobile_number && !/^\+?\d{10,13}$/.test(student_mobile_number))
        return refused('Please enter a valid mobile number.');
      if (student_email_id && !email.test(student_email_id))
        return refused('Please enter a valid e-mail address.');
      // The lookup may find the asker's own account when the address is unchanged, which is why
      // the next line compares the account found with `account`.
      const other = student_email_id && world.accountNamed(student_email_id);
      if (other && other !== account) return refused('Another account uses this e-mail address.');
      Object.assign(account, {
        firstName,
        lastName,
        mobileNumber: student_mobile_number,
        email: student_email_id,
        dateOfBirth: student_dob,
      });
      return ok({ message: 'Information updated.' });
    }),
    checkProfilePictureUpdatePermission: only('student', () => ok({ hasPermission: 'true' })),
    updateProfileImage: own('student_id', ({ payload, account, world }) => {
      // Drops a data URL prefix up to its first comma, so that only the base64 text is decoded;
      // text without a prefix is decoded as it is.
      const bytes = Buffer.from(String(payload.Updated_profile_pic).replace(/^data:.*?,/, ''), 'base64');
      const address = keepPhoto(world, account, bytes);
      return address ? ok({ file_name: address }) : refused('This file is not a picture.');
    }),
  },
};
