/**
 * Builds a whole HTML document around one heading and one paragraph, with its style inside, so
 * that it needs no other request. Title and text go in as they stand, so an & or < in them has to
 * be written as an entity. The map below holds finished strings, built once when the module loads,
 * under paths without a leading slash.
 */
export const messagePage = (title: string, text: string) => `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>body{font:16px/1.6 system-ui,sans-serif;max-width:40rem;margin:3rem auto;padding:0 1rem;color:#1f2937}</style>
</head><body><h1>${title}</h1><p>${text}</p></body></html>`;

/** The portal's pages that the application opens in a browser. */
export const pages = new Map(
  Object.entries({
    'passwordReset.php': messagePage(
      'Reset your password',
      "Please ask your institute's office for a new password. Bring your ID card along.",
    ),
    'web/terms': messagePage(
      'Terms and Conditions',
      'The portal is for the learners, staff and parents of its institutes. Keep your password to yourself.',
    ),
    'web/privacy-policy': messagePage(
      'Privacy Policy',
      'Your institute keeps the data that teaching and administration need, and shows it to nobody else.',
    ),
    'institute/home/sit': messagePage(
      'Sahyadri Institute of Technology',
      'Engineering in Pune since 1998. Visit us on any working day.',
    ),
  }),
);
