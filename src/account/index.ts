export { saveRoute } from './recording';
export { handleLogout, signIn, signOut } from './session';
export { AccessLockedModal } from './signOut/AccessLockedModal';
export { WithoutRecord } from './WithoutRecord';
