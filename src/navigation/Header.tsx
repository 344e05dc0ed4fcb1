import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { HeaderBar } from '@/components';

interface Props {
  title: string;
  canGoBack: boolean;
  right?: ReactNode;
}

export function Header({ title, canGoBack, right }: Props) {
  const navigation = useNavigation();
  return <HeaderBar title={title} onBack={canGoBack ? navigation.goBack : undefined} right={right} />;
}
