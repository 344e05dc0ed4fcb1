export { default } from '@/app/ComingSoon';
