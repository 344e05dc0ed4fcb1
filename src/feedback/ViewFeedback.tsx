import { useRoute } from '@react-navigation/native';
import { Card, Screen, Text } from '@/components';
import { replaceScreen, useParams } from '@/navigation';
import { FormFoot } from './FormFoot';
import { Validity } from './FormStatus';
import { kindOf } from './kinds';

export default function ViewFeedback() {
  const { key } = useRoute();
  const { item, account } = useParams<'viewfeedback'>();
  const { submittedText, expiredText, routes } = kindOf(account);
  const about = [item.feedbackType, item.feedbackTypeData].filter(Boolean).join(' - ');
  return (
    <Screen
      footer={
        <FormFoot
          form={item}
          submittedText={submittedText}
          expiredText={expiredText}
          // The questions take this screen's place: back leads from them to the list.
          onStart={() => void replaceScreen(key, routes.submit, { item, account })}
        />
      }
    >
      <Card>
        <Text kind="title">{item.title}</Text>
        <Text tone="quiet">{[item.streamName, item.groupName].filter(Boolean).join(' | ')}</Text>
        {!!about && <Text tone="quiet">{about}</Text>}
        <Text>{item.instruction}</Text>
      </Card>
      <Card>
        <Validity form={item} />
      </Card>
    </Screen>
  );
}
