import { Picture } from '@/components/Picture';
import defaultPicture from '@/images/userdp.png';
import { namesPhoto } from './photo';

interface Props {
  address?: string;
  /** A photo of this device that is shown in its place. */
  picked?: string;
  size: number;
  label?: string;
}

/** A person's photo, or the default picture. */
export function ProfilePhoto({ address, picked, size, label }: Props) {
  return (
    <Picture
      source={picked ?? (namesPhoto(address) ? address : undefined)}
      fallback={defaultPicture}
      size={size}
      radius={size / 2}
      label={label}
    />
  );
}
