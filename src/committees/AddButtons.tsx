import { useLoad } from '@/api';
import { Button, Grid } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { getIsAdmin } from './requests';

/** What administrators can found and call. */
export function AddButtons() {
  const isAdmin = useLoad(getIsAdmin(useAccount())).value;
  if (!isAdmin) return null;
  return (
    <Grid>
      <Button full label="Create Meeting" onPress={() => void go('AddMeeting')} />
      <Button full kind="tint" label="Add Committee" onPress={() => void go('AddCommitteee')} />
    </Grid>
  );
}
