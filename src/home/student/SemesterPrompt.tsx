import { StyleSheet, View } from 'react-native';
import { colors, DialogButtons, DialogContent, dialogStyles } from '@/components';
import { go } from '@/navigation';

const title = 'Select group/semester.';

/**
 * Stands over the home until a semester is chosen. The other tabs stay within reach: a learner to whom the
 * institution has given none yet could otherwise neither apply for admission nor sign out.
 */
export const SemesterPrompt = () => (
  <View role="dialog" aria-label={title} style={[StyleSheet.absoluteFill, styles.shade]}>
    <View style={[dialogStyles.panel, styles.card]}>
      <View style={dialogStyles.content}>
        <DialogContent
          title={title}
          message="Please select the default academic year and group/semester in settings."
        />
      </View>
      <DialogButtons action={{ label: 'Select', onPress: () => void go('StudentSettings') }} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  shade: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.shade },
  card: { backgroundColor: colors.card },
});
