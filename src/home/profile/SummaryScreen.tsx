/*
 * Shows the institute's logo, name, page link, vision and mission. The identity comes from the
 * stored `facultyData`, the two statements from a request made with its `instituteId`, and
 * refreshing the screen repeats that request.
 */
import { View } from 'react-native';
import { useLoad } from '@/api';
import { appConfig, plainText } from '@/basics';
import { Button, Card, Picture, Screen, space, Text } from '@/components';
import { links } from '@/platform/links';
import { useStored } from '@/storage';
import { getInstituteStatement } from './requests';

export default function SummaryScreen() {
  const { facultyData } = useStored();
  const { value, refreshing, refresh } = useLoad(getInstituteStatement(facultyData?.instituteId));
  // With `||` an empty text falls back too, not just a missing one: until the answer comes, or
  // when it holds no vision, the first card reads "Vision".
  const boxes = [
    ['VISION', value?.vision || 'Vision'],
    ['MISSION', value?.mission || 'Mission'],
  ];
  return (
    <Screen refreshing={refreshing} onRefresh={refresh}>
      <View style={{ alignItems: 'center', gap: space.small }}>
        <Picture source={facultyData?.instituteLogo} size={96} radius={48} />
        <Text kind="title" role="heading" center>
          {plainText(facultyData?.instituteName ?? '')}
        </Text>
        <View>
          <Button
            kind="plain"
            icon="external-link-alt"
            label="Institute's page"
            onPress={() => void links.open(`${appConfig.URL}institute/home/${facultyData?.instituteUrl}`)}
          />
        </View>
      </View>
      {boxes.map(([title, text]) => (
        <Card key={title}>
          <Text kind="heading" role="heading">
            {title}
          </Text>
          <Text>{text}</Text>
        </Card>
      ))}
    </Screen>
  );
}
