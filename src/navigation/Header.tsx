import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { HeaderBar } from '@/components';
import { academicYearLabel, childName, useAccount, useStored } from '@/storage';

interface Props {
  title: string;
  /** Whether the page is about the learner; a parent then reads which child and year it shows. */
  ofLearner?: boolean;
  canGoBack: boolean;
  right?: ReactNode;
}

export function Header({ title, ofLearner = true, canGoBack, right }: Props) {
  const navigation = useNavigation();
  const stored = useStored();
  const isParent = useAccount().kind === 'parent';
  const whose = [childName(stored), academicYearLabel(stored)].filter(Boolean).join(' · ');
  return (
    <HeaderBar
      title={title}
      note={isParent && ofLearner ? whose : undefined}
      onBack={canGoBack ? navigation.goBack : undefined}
      right={right}
    />
  );
}
