import { CheckConnectivity } from '@/api';
import { commonFunction, show, snackbar, toast } from '@/basics';
import { device } from '@/platform/device';
import { files } from '@/platform/files';
import { fileKind } from './fileKinds';

/** Downloads leave an earlier one of the same name as it is. */
const freshName = (name: string) =>
  device.isAndroid ? `${commonFunction.getRandomNumber(999, 0)}${name}` : name;

/** Keeps a file of the portal on the device, and says how that went. */
export async function downloadFile(address: string, name: string): Promise<void> {
  if (!(await CheckConnectivity.isNetworkAvailable())) {
    return show(snackbar('No internet connection. Please try again later.', 'long'));
  }
  const slow = setTimeout(() => show(toast('Downloading the file...')), 1000);
  try {
    const type = fileKind(name)?.type ?? 'application/octet-stream';
    await files.saveToDownloads({ name: freshName(name), type, uri: address });
    show(toast('File downloaded Successfully!'));
  } catch (error) {
    commonFunction.log('file download error', error);
    show(toast('Failed to download file!'));
  } finally {
    clearTimeout(slow);
  }
}
