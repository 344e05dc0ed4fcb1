import { useState } from 'react';
import { TopTabs, takeFlag } from '@/navigation';
import { useInventoryRoles } from './roles';

const tabs = [
  { name: 'RaiseIndent', label: 'Raise Indent', load: () => import('./indents/MyIndents') },
  { name: 'ApproveIndent', label: 'Approve Indent', load: () => import('./indents/IndentApprovals') },
];
const ofKeeper = { name: 'IssueIndent', label: 'Issue Indent', load: () => import('./store/StoreIndents') };

/** What one asks for, decides about and hands out. A message about a new indent leads to those to decide about. */
export default function IndentTabs() {
  const { isKeeper } = useInventoryRoles();
  const [first] = useState(() => (takeFlag('isIssueIndent') ? 'ApproveIndent' : undefined));
  return <TopTabs tabs={isKeeper ? [...tabs, ofKeeper] : tabs} first={first} />;
}
