import { useState } from 'react';
import { BottomTabs, type Tab } from '@/navigation';
import { useInventoryRoles } from './roles';

const indents: Tab = {
  name: 'FacultyIndentTabs',
  label: 'Indent',
  icon: 'clipboard-list',
  load: () => import('./IndentTabs'),
};
const scan: Tab = {
  name: 'ApproveIndent',
  label: 'Scan Asset',
  icon: 'barcode',
  load: () => import('./store/ScanAsset'),
};
const consumption: Tab = {
  name: 'IssueIndent',
  label: 'Consumption',
  icon: 'flask',
  load: () => import('./consumption/Consumptions'),
};

/** The stores, for staff: what they ask for, and for keepers what they hand out. */
export default function InventoryShell() {
  const { isReady, isKeeper } = useInventoryRoles({ anew: true });
  // The tabs ask for the roles again: once open, they stay so.
  const [isOpen, setOpen] = useState(isReady);
  if (isReady && !isOpen) setOpen(true);
  const tabs = [indents, isKeeper ? scan : [], consumption].flat();
  return <BottomTabs tabs={isOpen ? tabs : undefined} title="Inventory" />;
}
