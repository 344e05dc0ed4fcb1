import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { FullPage, Menu, type MenuItem } from '@/components';
import { useParams } from '@/navigation';
import { ExamFormDocument } from './documents/ExamFormDocument';
import { FeeReceipt } from './documents/FeeReceipt';
import { ExamFees } from './ExamFees';
import { ExamSubjects } from './ExamSubjects';
import { type FormView, firstView, isPaid, titleOf } from './examForms';

const documents = {
  'Exam Form': ExamFormDocument,
  'Fee Receipt': FeeReceipt,
};

/** One exam form: to apply with, to pay for, or to look back on. */
export default function ExamFormScreen() {
  const form = useParams<'ExamFormScreen'>();
  const navigation = useNavigation();
  const [view, setView] = useState<FormView>(() => firstView(form));
  const [opened, setOpened] = useState<keyof typeof documents>();
  const Opened = opened && documents[opened];

  const items: Partial<Record<FormView, MenuItem[]>> = {
    fees: [
      { label: 'View Exam Form', icon: 'file-alt', onPress: () => setView('form') },
      { label: 'Download Fee Receipt', icon: 'download', onPress: () => setOpened('Fee Receipt') },
    ],
    form: [
      { label: 'View Fee Receipt', icon: 'receipt', onPress: () => setView('fees') },
      { label: 'Download Exam Form', icon: 'download', onPress: () => setOpened('Exam Form') },
    ],
  };
  const menu = isPaid(form) && <Menu items={items[view] ?? []} />;
  const title = titleOf(form, view);
  useLayoutEffect(() => navigation.setOptions({ title, headerRight: () => menu }), [navigation, title, menu]);

  const Shown = view === 'choose' || view === 'form' ? ExamSubjects : ExamFees;
  return (
    <>
      <Shown form={form} view={view} />
      <FullPage open={opened !== undefined} title={opened ?? ''} onClose={() => setOpened(undefined)}>
        {Opened && <Opened form={form} />}
      </FullPage>
    </>
  );
}
