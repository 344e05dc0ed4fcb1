import { Card, Screen, Text } from '@/components';

const parts = [
  'One learns most by explaining things to others. Here you can ask, and answer what others ask.',
  'The Global Community is everybody whose institution uses the orvastine platform: peers of your course everywhere can help. The Local Community is your own class. We recommend Global.',
  'Ask about your field, or about anything technical, under "New Post". "My Posts" shows your questions and what you have answered.',
  'Help others too: a quick answer to a local question helps the whole class.',
  'You can post maximum two questions per day. You can earn 2 Credits for valid question and maximum 4 credits per day.',
  'You can earn 1 Credit for One Answer and maximum 2 credits per day.',
  "Suggestions and queries are welcome at the 'Help Desk'.",
];

export default function Help() {
  return (
    <Screen>
      <Card>
        <Text kind="heading">Dear Faculty / Student,</Text>
        {parts.map((text) => (
          <Text key={text}>{text}</Text>
        ))}
        <Text>{'Regards,\nTeam orvastine'}</Text>
      </Card>
    </Screen>
  );
}
