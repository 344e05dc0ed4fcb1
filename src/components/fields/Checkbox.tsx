import { CheckMark, Tick, type TickProps } from './Tick';

export interface CheckboxProps extends TickProps {
  onChange: (checked: boolean) => void;
}

export const Checkbox = ({ onChange, ...line }: CheckboxProps) => (
  <Tick {...line} role="checkbox" onPress={() => onChange(!line.checked)}>
    <CheckMark on={line.checked} />
  </Tick>
);
