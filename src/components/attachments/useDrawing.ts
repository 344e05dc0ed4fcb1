import { useEffect, useState } from 'react';
import { decodeToUTF8 } from '@/basics';
import { files } from '@/platform/files';
import type { ShownFile } from './FilePreview';

async function readText({ name, uri }: ShownFile) {
  const copy = await files.toCache(uri, name);
  try {
    if (copy.status >= 400) throw new Error(`The portal answered with ${copy.status}`);
    return decodeToUTF8(await files.readBase64(copy.uri));
  } finally {
    await files.remove(copy.uri);
  }
}

/** The text of an SVG file. It may hold anything: `SvgIcon` draws it as a picture, and it never becomes part of the page. */
export function useDrawing(file: ShownFile) {
  const [xml, setXml] = useState<string>();
  const [failed, setFailed] = useState(false);
  const read = () => {
    setFailed(false);
    readText(file).then(setXml, () => setFailed(true));
  };
  useEffect(read, []);
  return { xml, failed, retry: read };
}
