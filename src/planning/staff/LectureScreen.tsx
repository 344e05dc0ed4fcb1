import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { Tabs } from '@/components';
import { onBack } from '@/platform/backButton';
import { AcademicCalendar } from './calendar/AcademicCalendar';
import { FacultyAcademicPlanning } from './dayPlan/FacultyAcademicPlanning';

/** The plan of a day, and the institute's calendar beside it. */
export default function LectureScreen() {
  const [tab, setTab] = useState('Lectures');
  const [visits, setVisits] = useState(0);
  const show = (name: string) => {
    setTab(name);
    if (name === 'Lectures') setVisits(visits + 1);
  };

  useFocusEffect(
    useCallback(() => {
      if (tab === 'Lectures') return;
      return onBack(() => {
        setTab('Lectures');
        return true;
      });
    }, [tab]),
  );

  return (
    <Tabs
      value={tab}
      onChange={show}
      tabs={[
        // Every visit begins with today.
        { name: 'Lectures', label: 'Lectures', render: () => <FacultyAcademicPlanning key={visits} /> },
        { name: 'Academic Calendar', label: 'Academic Calendar', render: () => <AcademicCalendar /> },
      ]}
    />
  );
}
