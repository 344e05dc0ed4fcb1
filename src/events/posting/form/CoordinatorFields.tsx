import { NumberField, TextField } from '@/components';
import { type Coordinator, coordinatorProblem, nobody } from './eventForm';
import { Rows, type RowsProps } from './Rows';

/** Whom one may ask about an event. */
export const CoordinatorFields = (
  props: Pick<RowsProps<Coordinator>, 'value' | 'onChange' | 'error' | 'attempt'>,
) => (
  <Rows
    {...props}
    title="Event Coordinator"
    addLabel="Add Coordinator"
    removeLabel="Remove Coordinator"
    none={nobody}
    problemOf={coordinatorProblem}
    renderFields={(person, change) => (
      <>
        <TextField
          label="Name"
          maxLength={50}
          value={person.name}
          onChange={(name) => change({ ...person, name })}
        />
        <NumberField
          label="Number"
          maxLength={10}
          value={person.number}
          onChange={(number) => change({ ...person, number })}
        />
        <TextField
          label="Email"
          keyboardType="email-address"
          autoCapitalize="none"
          value={person.email}
          onChange={(email) => change({ ...person, email })}
        />
        <TextField
          label="Committee Name"
          maxLength={100}
          value={person.committee}
          onChange={(committee) => change({ ...person, committee })}
        />
      </>
    )}
  />
);
