/*
 * Saves a lecture's file among the device's downloads and tells the user how that went. The end of
 * the name picks an entry from a fixed table, which gives the icon and the MIME type. A failed
 * save is logged and ends in a message, not in an exception for the caller.
 */
import { CheckConnectivity } from '@/api';
import { commonFunction } from '@/components/commonFunction';
import { show, snackbar, toast } from '@/components/notices';
import { device } from '@/platform/device';
import { files } from '@/platform/files';

/**
 * Shared start of the MIME types for xlsx, docx and pptx; each entry adds its own end.
 */
const office = 'application/vnd.openxmlformats-officedocument';

/** The files that a lecture offers, by the end of their names. */
const fileKinds: Record<string, { icon: string; type: string }> = {
  jpeg: { icon: 'image', type: 'image/jpeg' },
  jpg: { icon: 'image', type: 'image/jpeg' },
  png: { icon: 'image', type: 'image/png' },
  pdf: { icon: 'file-pdf', type: 'application/pdf' },
  xlsx: { icon: 'file-excel', type: `${office}.spreadsheetml.sheet` },
  xls: { icon: 'file-excel', type: 'application/vnd.ms-excel' },
  docx: { icon: 'file-word', type: `${office}.wordprocessingml.document` },
  doc: { icon: 'file-word', type: 'application/msword' },
  pptx: { icon: 'file-powerpoint', type: `${office}.presentationml.presentation` },
  ppt: { icon: 'file-powerpoint', type: 'application/vnd.ms-powerpoint' },
  mp4: { icon: 'file-video', type: 'video/mp4' },
  mp3: { icon: 'file-audio', type: 'audio/mpeg' },
};

/**
 * Looks up what follows the last dot, in lower case: "Notes.v2.PDF" gives "pdf". A name without a
 * dot is looked up whole, so "readme" finds nothing and gives undefined.
 */
export const fileKind = (name: string) => fileKinds[name.split('.').pop()?.toLowerCase() ?? ''];

/** Downloads leave an earlier one of the same name as it is. */
const freshName = (name: string) =>
  device.isAndroid ? `${commonFunction.getRandomNumber(999, 0)}${name}` : name;

export async function downloadExcelFile(address: string, name: string): Promise<void> {
  if (!(await CheckConnectivity.isNetworkAvailable())) {
    return show(snackbar('No internet connection. Please try again later.', 'long'));
  }
  try {
    // A name outside the table is still downloaded, under the general type for binary data.
    const type = fileKind(name)?.type ?? 'application/octet-stream';
    // The type goes by the original name. The number that Android gets stands in front, as in
    // "417a.pdf", so the ending stays intact.
    await files.saveToDownloads({ name: freshName(name), type, uri: address });
    show(toast('File downloaded Successfully!'));
  } catch (error) {
    commonFunction.log('file download error', error);
    show(toast('Failed to download file!'));
  }
}
