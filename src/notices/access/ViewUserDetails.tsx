/*
 * Shows in which categories and departments one person may post, and lets staff withdraw all of it
 * in one step. The record arrives as a route parameter and is copied into state, and the cards and
 * the footer button are both drawn from that copy. A press on the button goes through a
 * confirmation to the action, which empties the copy once the portal has agreed.
 */
import { useState } from 'react';
import { isDone, useAction } from '@/api';
import { confirm, plainText } from '@/basics';
import { Button, Card, Screen, Text } from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { answerOr, sayAnswer } from '../words';
import { holdersAction, removeAllAccess, usersAction } from './requests';
import { UserLine } from './UserGrant';

/** Where one member of staff may post notices. */
export default function ViewUserDetails() {
  const account = useAccount();
  const { userDetails } = useParams<'viewUserDetails'>();
  const [user, setUser] = useState(userDetails);
  const categories = Object.entries(user.categoryObject ?? {});
  const removing = useAction({
    ask: () => removeAllAccess(account, user.facultyId),
    accept: isDone,
    changes: [usersAction, holdersAction],
    done: ({ message }) => {
      // Emptying the local copy takes away the cards and the footer button without another
      // request, since the route parameter itself still holds the old categories.
      setUser({ ...user, categoryObject: {} });
      sayAnswer(message);
    },
    words: answerOr('short'),
  });
  // Nothing is sent unless the dialog is answered with yes; a missing name leaves the sentence
  // without its subject but doesn't stop the removal.
  const askToRemove = async () => {
    const message = `${plainText(user.facultyName ?? '')} can no longer post in any category.`;
    if (await confirm({ title: 'Remove User Category Access?', message, yes: 'Remove', no: 'Cancel' }))
      void removing.run();
  };

  return (
    <Screen
      footer={
        categories.length > 0 && (
          <Button
            full
            kind="tint"
            icon="user-slash"
            label="Remove User Category Access"
            loading={removing.running}
            onPress={() => void askToRemove()}
          />
        )
      }
    >
      <Card>
        <UserLine user={user} />
      </Card>
      {categories.map(([id, { categoryName, department }]) => (
        <Card key={id}>
          <Text kind="heading">{plainText(categoryName ?? '')}</Text>
          {(department ?? '')
            .split(',')
            .filter(Boolean)
            .map((name) => (
              <Text key={name}>{plainText(name)}</Text>
            ))}
        </Card>
      ))}
    </Screen>
  );
}
