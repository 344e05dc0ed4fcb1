import { useRoute } from '@react-navigation/native';
import { textIn } from '@/basics';
import { Card, Screen, Text } from '@/components';
import { go, replaceScreen, useParams } from '@/navigation';
import { FormFoot } from './FormFoot';
import { Validity } from './FormStatus';
import { kindOf } from './kinds';

export default function ViewFeedback() {
  const { key } = useRoute();
  const opened = useParams<'viewfeedback'>();
  const { item, account } = opened;
  const { submittedText, expiredText, routes, backToDetails } = kindOf(account);
  const about = [item.feedbackType, textIn(item.feedbackTypeData)].filter(Boolean).join(' - ');
  const start = () => (backToDetails ? go(routes.submit, opened) : replaceScreen(key, routes.submit, opened));
  return (
    <Screen
      footer={
        <FormFoot
          form={item}
          submittedText={submittedText}
          expiredText={expiredText}
          onStart={() => void start()}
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
