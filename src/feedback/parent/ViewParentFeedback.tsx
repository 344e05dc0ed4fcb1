/*
 * Shows the details of one form, with its validity, and leaves it to `FormFoot` to offer the start
 * or to say why there is none. The form and its account come from the route's parameters and are
 * handed on unchanged to the questions.
 */
import { useRoute } from '@react-navigation/native';
import { Card, Screen, Text } from '@/components';
import { replaceScreen, useParams } from '@/navigation';
import { FormFoot } from '../FormFoot';
import { Validity } from '../FormStatus';

export default function ViewParentFeedback() {
  // The key names this very screen in the navigation history, so `replaceScreen` swaps this one
  // and not another of the same name.
  const { key } = useRoute();
  const { item, account } = useParams<'ViewParentFeedback'>();
  return (
    <Screen
      footer={
        <FormFoot
          form={item}
          submittedText="Feedback Submitted !"
          expiredText="Feedback Expired !"
          // The questions take this screen's place: back leads from them to the list.
          onStart={() => void replaceScreen(key, 'SubmitParentFeedback', { item, account })}
        />
      }
    >
      <Card>
        <Text kind="title">{item.title}</Text>
        <Text tone="quiet">{[item.streamName, item.groupName].filter(Boolean).join(' | ')}</Text>
        <Text>{item.instruction}</Text>
      </Card>
      <Card>
        <Validity form={item} />
      </Card>
    </Screen>
  );
}
