import { useLoad } from '@/api';
import {
  Button,
  Choice,
  type ChoiceProps,
  FilesField,
  looksNote,
  optionsFrom,
  ProgressDialog,
  RadioButton,
  Screen,
  type ShownFile,
  Switch,
  TextField,
} from '@/components';
import { getYears } from '@/institute';
import { type useForm, useStaysInView } from '@/navigation';
import { useAccount } from '@/storage';
import { CoordinatorFields } from './CoordinatorFields';
import { type EventForm, eventTypes, type Slot } from './eventForm';
import { judgePictures } from './pictures';
import { ScheduleFields } from './ScheduleFields';

interface Props {
  form: ReturnType<typeof useForm<EventForm>>;
  categories: Pick<ChoiceProps<string>, 'options' | 'loading' | 'failed' | 'retry'>;
  /** MIME types of the pictures. */
  pictureTypes: string[];
  /** On the button that sends it. */
  action: string;
  /** Said while it is sent, which bars the form: what would be typed by then isn't in it. */
  sending: string;
  /** How much of it is on its way: pictures can take minutes. */
  percent?: number;
  callOff: () => void;
  running: boolean;
  onSubmit: () => void;
  /** What is taken out of an event that the portal holds: the form lets go of it when that is done. */
  onRemove?: {
    slot: (slot: Slot) => void;
    banner: (file: ShownFile) => void;
    picture: (file: ShownFile) => void;
  };
}

const entries = [
  { value: 'free' as const, label: 'Free' },
  { value: 'paid' as const, label: 'Paid' },
];

/** What can be told of an event, when it is posted and later. */
export function EventFields({
  form,
  categories,
  pictureTypes,
  action,
  sending,
  percent,
  callOff,
  running,
  onSubmit,
  onRemove,
}: Props) {
  const years = useLoad(getYears(useAccount()));
  const { values, field, change } = form;
  // Pictures go on their way while the connection comes and goes.
  useStaysInView(running);

  const changeBanner = (files: ShownFile[]) => {
    const [before] = values.banner;
    if (before && files.length === 0 && onRemove) onRemove.banner(before);
    // A new one takes the place of the one before.
    else change({ banner: files.slice(-1) });
  };
  const changePictures = (pictures: ShownFile[]) => {
    const gone = values.pictures.find((file) => !pictures.includes(file));
    if (gone && onRemove) onRemove.picture(gone);
    else change({ pictures });
  };

  return (
    <Screen footer={<Button full label={action} loading={running} onPress={onSubmit} />}>
      <TextField label="Title" required maxLength={200} {...field('title')} />
      <TextField
        label="Description"
        multiline
        maxLength={5000}
        note={looksNote(values.storedDescription)}
        {...field('description')}
      />
      <Choice
        label="Type"
        options={eventTypes.map((type) => ({ value: type, label: type }))}
        text={values.type}
        {...field('type')}
      />
      <Choice
        label="Category"
        emptyText="Category list not available."
        text={values.category}
        {...categories}
        {...field('category')}
      />
      <Choice label="Academic Year" {...optionsFrom(years)} {...field('yearId')} />
      <RadioButton label="Entry" options={entries} {...field('entry')} />
      {values.entry === 'paid' && (
        <TextField label="Fee (₹)" required keyboardType="decimal-pad" {...field('fee')} />
      )}
      <TextField label="Location" {...field('location')} />
      <Switch label="Accommodation" {...field('hasAccommodation')} />
      {values.hasAccommodation && (
        <TextField label="Accommodation Details" required multiline {...field('accommodation')} />
      )}
      <ScheduleFields {...field('slots')} onRemove={onRemove?.slot} />
      <CoordinatorFields {...field('coordinators')} />
      <TextField label="Terms and Conditions" multiline {...field('terms')} />
      <FilesField
        label="Title Image"
        addLabel={values.banner.length > 0 ? 'Replace Title Image' : 'Add Title Image'}
        hint="Up to 5 MB"
        types={pictureTypes}
        judge={(picked) => judgePictures(picked.slice(0, 1), [])}
        {...field('banner')}
        onChange={changeBanner}
      />
      <FilesField
        label="Other Images"
        addLabel="Add Images"
        hint="Up to 10 pictures, 5 MB each"
        types={pictureTypes}
        judge={judgePictures}
        {...field('pictures')}
        onChange={changePictures}
      />
      <ProgressDialog open={running} text={sending} percent={percent} callOff={callOff} />
    </Screen>
  );
}
