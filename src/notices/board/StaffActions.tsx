/*
 * Leads staff to managing notices or categories, depending on the rights the portal reports. The
 * rights are loaded when the footer appears, and a press either navigates or opens a dialog that
 * names whom to ask. A press that comes before the rights are known asks for them itself and then
 * takes the same path. Sending the request for access swaps the first dialog for a confirmation.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAction, useLoad } from '@/api';
import { Button, Dialog, Menu, ResultDialog, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { ourWords } from '../words';
import { askForRights, getRights, type Right, readRights, requestWords, sendAccessRequest } from './requests';

/**
 * The keys are the values of Right, and as const keeps the page names as literal types rather than
 * plain strings.
 */
const targets = { manage_notice: 'facultyNotices', manage_notice_category: 'grantaccess' } as const;

/** Leads staff to their own notices and to the categories; who lacks the right can ask for it. */
export function StaffActions() {
  const account = useAccount();
  const rights = useLoad(getRights(account));
  // Doubles as the open state of the dialog: undefined means closed, otherwise it holds the right
  // to request and the people named in the text.
  const [refused, setRefused] = useState<{ right: Right; admins: string[] }>();
  const [sent, setSent] = useState(false);

  const enter = (right: Right, { held, admins }: { held: boolean; admins: string[] }) =>
    held ? void go(targets[right]) : setRefused({ right, admins });
  // Nobody is told that they lack a right before it is known.
  const wait = useAction<Right>({
    rowOf: (right) => right,
    ask: () => askForRights(account),
    mayRepeat: true,
    // One reply covers both rights, so the pressed one is picked out here; the asking itself
    // doesn't depend on it.
    done: (reply, right) => enter(right, readRights(reply, account)[right]),
    words: ourWords('short'),
  });
  // Without a loaded value, for whatever reason, the press is not lost: it runs the request above,
  // and the button shows it as loading.
  const press = (right: Right) => (rights.value ? enter(right, rights.value[right]) : void wait.run(right));

  const request = useAction<Right>({
    ask: (right) => sendAccessRequest(account, right),
    // Runs after the request went through. Clearing refused closes the first dialog as the second
    // opens; until then it stays open, so a failed request can be sent again.
    done: () => {
      setRefused(undefined);
      setSent(true);
    },
    words: requestWords,
  });

  return (
    <>
      <View style={{ flexDirection: 'row', alignItems: 'center' }}>
        <View style={{ flex: 1 }}>
          <Button
            full
            icon="plus"
            label="Post Notice"
            loading={wait.running}
            onPress={() => press('manage_notice')}
          />
        </View>
        <Menu
          items={[
            // Who wants to correct a notice doesn't look for it behind "Post Notice".
            { label: 'My Notices', icon: 'pen', onPress: () => press('manage_notice') },
            {
              label: 'Department Wise Access',
              icon: 'key',
              onPress: () => press('manage_notice_category'),
            },
          ]}
        />
      </View>
      <Dialog
        open={refused !== undefined}
        title="As of now, you do not have access to the 'Notice Board'."
        onClose={() => setRefused(undefined)}
        action={{
          label: 'Request Access',
          loading: request.running,
          // The right was stored when the dialog opened, so the request concerns the button that
          // was pressed; the guard covers the closed state.
          onPress: () => refused && void request.run(refused.right),
        }}
      >
        <Text>Please click on the 'Request Access'.</Text>
        <Text>{`Your request will be notified to ${refused?.admins.join(',') ?? ''}. via email.`}</Text>
      </Dialog>
      <ResultDialog
        open={sent}
        text="You have successfully requested for Grant Access !"
        onClose={() => setSent(false)}
      />
    </>
  );
}
