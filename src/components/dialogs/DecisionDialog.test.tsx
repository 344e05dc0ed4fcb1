/*
 * Walks one dialog through three presses of the same button: refused without a remark, sent but
 * not done, then done.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DecisionDialog } from './DecisionDialog';

test('a decision needs its remark, and keeps it until the decision is made', async () => {
  const onClose = jest.fn();
  // The first call reports failure and the second success, so the order of the presses below
  // matters.
  const decide = jest.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  const decisions = [{ label: 'Reject', decide }];
  render(<DecisionDialog open title="Leave" requiredText="Why?" decisions={decisions} onClose={onClose} />);
  // The async act lets the promise of decide settle before the next check.
  const reject = () => act(async () => void fireEvent.press(screen.getByRole('button', { name: 'Reject' })));
  await reject();
  screen.getByText('Why?');
  expect(decide).not.toHaveBeenCalled();

  fireEvent.changeText(screen.getByLabelText('Remark'), 'Exam week');
  await reject();
  expect(onClose).not.toHaveBeenCalled();
  expect(screen.getByLabelText('Remark').props.value).toBe('Exam week');
  await reject();
  expect(decide).toHaveBeenLastCalledWith('Exam week');
  expect(onClose).toHaveBeenCalledTimes(1);
});
