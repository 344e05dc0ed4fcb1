import { useLoad } from '@/api';
import { Choices, optionsFrom } from '@/components';
import { getModules } from './requests';

interface Props {
  value: string[];
  onChange: (value: string[]) => void;
  /** Some lists are narrowed by the names. */
  byName?: boolean;
}

/** In a `FilterRow`: the modules that a list is about. */
export function ModuleFilter({ value, onChange, byName }: Props) {
  const modules = useLoad(getModules());
  return (
    <Choices
      pill
      label="Module"
      placeholder="All"
      {...optionsFrom(modules, (one) => (byName ? { ...one, value: one.label } : one))}
      value={value}
      onChange={onChange}
    />
  );
}
