export { downloadFile as downloadExcelFile } from '@/components/attachments/downloadFile';
export { fileKind } from '@/components/attachments/fileKinds';
