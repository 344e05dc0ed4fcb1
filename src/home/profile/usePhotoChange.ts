/*
 * Changes a profile photo in two actions, one that asks for permission and one that uploads, with
 * the picker between them. The picked photo is held in state until an upload succeeds, so a failed
 * one can be sent again without picking anew.
 */
import { useState } from 'react';
import { Image } from 'react-native';
import { type ApiCallResult, noConnection, useAction } from '@/api';
import { show, toast } from '@/basics';
import { keepPhoto, pickPhoto } from './photo';
import type { PickedPhoto, ProfileKind } from './profile';

const allowed: ApiCallResult = { success: true, APIResult: {}, expired: false };

/** The way of a new photo: permission, picker, upload. A photo that couldn't be sent stays at hand. */
export function usePhotoChange({ permission, upload, addressIn, savedText }: ProfileKind['photo']) {
  // A kind of profile without a `permission` may change its photo from the start, so `asking` is
  // never run for it.
  const [mayChange, setMayChange] = useState(!permission);
  const [picked, setPicked] = useState<PickedPhoto>();

  const asking = useAction({
    ask: async () => allowed,
    ...permission,
    mayRepeat: true,
    words: {
      offline: toast('Please check your internet connectivity and try again...'),
      failed: (message) => toast(message ?? 'Failed to update profile picture.', 5000),
    },
  });
  const sending = useAction({
    ask: upload,
    mayRepeat: true,
    done: async (reply) => {
      const address = addressIn(reply);
      if (address) {
        await keepPhoto(address);
        // `allSettled` swallows a failed prefetch: the photo is uploaded and kept by then, and the
        // steps below must still run.
        await Promise.allSettled([Image.prefetch(address)]);
      }
      setPicked(undefined);
      show({ kind: 'success', text: savedText, duration: 3000 });
    },
    words: {
      offline: noConnection.retryToast,
      failed: toast('Error occurred please try again later.'),
    },
  });

  async function editProfilePhoto() {
    if (!mayChange) {
      if (!(await asking.run())) return;
      // Once granted, permission isn't asked for again while the hook stays mounted.
      setMayChange(true);
    }
    const photo = await pickPhoto();
    if (!photo) return;
    setPicked(photo);
    // Gets the photo itself, since `picked` in this closure still holds the value from before
    // `setPicked`.
    await sending.run(photo);
  }

  return {
    picked,
    asking: asking.running,
    sending: sending.running,
    editProfilePhoto,
    /** Sends the photo at hand again. */
    updateProfileImage: () => picked && sending.run(picked),
  };
}
