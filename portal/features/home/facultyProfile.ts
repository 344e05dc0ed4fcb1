/*
 * Looks up one member of the faculty by `uniqueId` and translates the stored record into the field
 * names of the profile answer.
 */
import { type Handlers, ok, own } from '#portal/handlers';
import { byId } from '#portal/lists';

export const facultyProfile: Handlers = {
  'api-app/facultyProfile/facultyProfile.php': {
    facultyProfile_getBasicDetails: own('uniqueId', ({ payload, world }) => {
      const member = byId(world.faculty, payload.uniqueId);
      // The record sits under the member's own id; when nobody matches, `data` is undefined while
      // the answer is still `ok`.
      return ok({
        data: member && {
          [member.id]: {
            facultyFname: member.firstName,
            facultyLname: member.lastName,
            facultyContactNo: member.mobileNumber,
            facultyEmail: member.email,
            DOB: member.dateOfBirth,
            userPhoto: world.photoUrl(member.picture),
            facultyDesignation: member.designation,
            employeeSalutation: member.salutation,
          },
        },
      });
    }),
  },
};
