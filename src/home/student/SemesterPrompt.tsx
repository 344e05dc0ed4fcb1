import { useIsFocused } from '@react-navigation/native';
import { go } from '@/app/navigation';
import { Dialog } from '@/components/Dialog';

/** Stands over the home until a semester is chosen. */
export function SemesterPrompt() {
  return (
    <Dialog
      open={useIsFocused()}
      title="Select group/semester."
      message="Please select the default academic year and group/semester in settings."
      action={{ label: 'Select', onPress: () => void go('StudentSettings') }}
    />
  );
}
