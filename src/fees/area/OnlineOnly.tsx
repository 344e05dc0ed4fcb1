import type { ReactNode } from 'react';
import { Text } from '@/components';
import type { FeesConfiguration } from '../requests';

interface Props {
  configuration: Pick<FeesConfiguration, 'online'>;
  /** Pays through a gateway. */
  children: ReactNode;
}

/** For fees that can only be paid online: the institute may have switched that off. */
export const OnlineOnly = ({ configuration, children }: Props) =>
  configuration.online ? (
    children
  ) : (
    <Text center>Online payment is switched off. Please pay at the institute's office.</Text>
  );
