import { useEffect, useState } from 'react';
import { commonFunction } from '@/basics';
import { documents } from '@/platform/documents';
import { files } from '@/platform/files';
import { Button } from '../buttons/Button';
import { ErrorState } from '../page/ErrorState';
import { Screen } from '../page/Screen';
import { Skeleton } from '../page/Skeleton';
import { colors } from '../theme';
import { PdfScreen } from './PdfScreen';

export interface HtmlDocumentProps {
  /** The finished page, as the portal sends it or a template gives it. */
  html: string;
  /** Of the file in the download folder, without an ending. */
  name: string;
  /** Runs once it is in the download folder, given its place. */
  onKept?: (place: string) => void;
}

const logged = (error: unknown) => commonFunction.log('Error saving file:', error);

/** Turns a page into a document, keeps it in the download folder, shows it, and prints or saves it by "Download". */
export function HtmlDocument({ html, name, onKept }: HtmlDocumentProps) {
  const [file, setFile] = useState<string>();
  const [failed, setFailed] = useState(false);
  const [printing, setPrinting] = useState(false);
  const [tries, setTries] = useState(0);

  useEffect(() => {
    const making = documents.htmlToPdf(html);
    const keeping = making.then((uri) => documents.keep(uri, `${name}.pdf`));
    making.then(setFile, () => setFailed(true));
    keeping.then((place) => place && onKept?.(place)).catch(logged);
    return () => {
      setFile(undefined);
      const remove = () => making.then(files.remove);
      keeping.then(remove, remove).catch(() => {});
    };
  }, [html, tries]);

  const print = async (uri: string) => {
    setPrinting(true);
    await documents.printFile(uri, name).catch(logged);
    setPrinting(false);
  };

  if (failed) {
    const retry = () => {
      setFailed(false);
      setTries(tries + 1);
    };
    return (
      <Screen>
        <ErrorState text="Failed to create PDF. Please try again." onRetry={retry} />
      </Screen>
    );
  }
  if (!file)
    return (
      <Screen>
        <Skeleton height={480} />
      </Screen>
    );
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          icon="download"
          label={printing ? 'Downloading...' : 'Download'}
          disabled={printing}
          onPress={() => void print(file)}
        />
      }
    >
      <PdfScreen pdfUrl={file} style={{ flex: 1, width: '100%', backgroundColor: colors.white }} />
    </Screen>
  );
}
