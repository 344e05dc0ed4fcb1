import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useAction } from '@/api';
import { commonFunction, show, toast } from '@/basics';
import { Button, dialogStyles, Overlay, space, Text, TextField } from '@/components';
import picture from '@/images/rating.png';
import { storeReview } from '@/platform/storeReview';
import { addUserRatings } from './requests';

export interface FeedbackModalProps {
  inAppRatingModal: boolean;
  /** Called with false each time the prompt closes itself. */
  setInAppRatingModal: (open: boolean) => void;
}

/** Asks whether the user is happy: a yes leads to the store's review, a no to a box for what is wrong. */
export function FeedbackModal({ inAppRatingModal, setInAppRatingModal }: FeedbackModalProps) {
  const [writing, setWriting] = useState(false);
  const [feedback, setFeedback] = useState('');
  const [error, setError] = useState('');

  const close = () => setInAppRatingModal(false);
  const finish = () => {
    setFeedback('');
    close();
  };

  const rating = useAction({
    ask: addUserRatings,
    done() {
      show(toast('Thank you for your valuable feedback.', 'long'));
      finish();
    },
    failed: finish,
    words: {
      offline: toast('No internet connection', 'long'),
      failed: toast('Something went wrong, please try again later.', 'long'),
    },
  });

  const review = async () => {
    finish();
    try {
      if (!(await storeReview.available())) return;
      await storeReview.ask();
    } catch (problem) {
      return commonFunction.log('Error launching in-app review:', problem);
    }
    await rating.run({ status: 'yes', feedback: '' });
  };

  const submit = () => {
    if (commonFunction.isEmpty(feedback)) setError('The Feedback box cannot be empty.');
    else void rating.run({ status: 'no', feedback });
  };

  const type = (text: string) => {
    setFeedback(text);
    if (text) setError('');
  };

  const title = writing ? 'Send us your Feedback !' : 'Happy with the App ?';
  return (
    <Overlay
      open={inAppRatingModal}
      onClose={rating.running ? undefined : close}
      cross
      label={title}
      style={dialogStyles.panel}
      contentStyle={[dialogStyles.content, styles.content]}
    >
      {!writing && <Image source={picture} resizeMode="contain" style={styles.picture} />}
      <Text kind="title" role="heading" center style={writing && styles.besideCross}>
        {title}
      </Text>
      {writing ? (
        <>
          <TextField
            multiline
            placeholder="Share your thoughts here..."
            value={feedback}
            onChange={type}
            error={error}
          />
          <Button label="Submit" onPress={submit} loading={rating.running} full />
        </>
      ) : (
        <View style={styles.answers}>
          <Button label="Yes, rate it now!" onPress={() => void review()} kind="tint" full />
          <Button label="Not really?" onPress={() => setWriting(true)} kind="tint" full />
        </View>
      )}
    </Overlay>
  );
}

const styles = StyleSheet.create({
  content: { gap: space.page },
  besideCross: { marginHorizontal: space.large },
  picture: { alignSelf: 'center', width: 168, height: 140 },
  answers: { gap: space.small },
});
