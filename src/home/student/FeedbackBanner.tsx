/*
 * Shows the feedback section of the learner's home: a banner whose button opens the list of
 * semesters for feedback. The banner gets no `onPress` of its own, so the press is left to the
 * button.
 */
import { Button, Section } from '@/components';
import picture from '@/images/feedbackPic.png';
import { go } from '@/navigation';
import { Banner } from '../Banner';

export const FeedbackBanner = () => (
  <Section title="Feedback">
    <Banner
      title="Empower Your Education Journey with Interactive Online Feedback."
      text="Fueling Growth Through Online Student Feedback"
      picture={picture}
    >
      <Button kind="tint" arrow label="Know More" onPress={() => void go('FeedbackSemisterList')} />
    </Banner>
  </Section>
);
