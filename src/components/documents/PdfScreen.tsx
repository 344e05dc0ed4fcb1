import { useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { commonFunction } from '@/basics';
import { files } from '@/platform/files';
import { checkPdf, type PdfProblem, PdfView } from '@/platform/PdfView';
import { Button } from '../buttons/Button';
import { Spinner } from '../page/Spinner';
import { Text } from '../text/Text';
import { colors, space } from '../theme';

export interface PdfScreenProps {
  /** An address of the portal or the path of a file on the device. */
  pdfUrl: string;
  /** The document lies on the portal, whatever its address looks like. */
  downloadFile?: boolean;
  /** Without it the document takes the height of the window, or what its parent has. */
  style?: StyleProp<ViewStyle>;
}

const messages: Record<PdfProblem, string> = {
  protected: 'This PDF is password protected and cannot be opened.',
  damaged: 'Failed to load PDF. The file might be corrupted or inaccessible.',
};

const settlingTime = 300;

let lastStamp = 0;

/** The time of the copy, and a little later for a second one made in the same moment. */
function stamp() {
  lastStamp = Math.max(Date.now(), lastStamp + 1);
  return lastStamp;
}

async function makeCopy(pdfUrl: string, downloadFile: boolean, closed: AbortSignal) {
  const remote = pdfUrl.startsWith('http');
  if (downloadFile && !remote) throw new Error(`${pdfUrl} can't be downloaded`);
  return files.toCache(pdfUrl, `${remote ? 'download' : 'temp'}_${stamp()}.pdf`, closed);
}

/** While neither is known the document is being prepared. */
interface Outcome {
  copy?: string;
  problem?: PdfProblem;
}

async function judge(copying: ReturnType<typeof makeCopy>): Promise<Outcome> {
  try {
    const { uri, status } = await copying;
    const answer = status < 400 ? await checkPdf(uri) : 'damaged';
    if (answer !== 'fine') return { problem: answer };
    await new Promise((resolve) => setTimeout(resolve, settlingTime));
    return { copy: uri };
  } catch (error) {
    commonFunction.log('Error loading PDF:', error);
    return { problem: 'damaged' };
  }
}

/** Shows a document from a private copy, which is deleted when the document closes. */
export function PdfScreen(props: PdfScreenProps) {
  const [attempt, setAttempt] = useState(1);
  return <Document key={`${attempt} ${props.pdfUrl}`} {...props} onRetry={() => setAttempt(attempt + 1)} />;
}

function Document({
  pdfUrl,
  downloadFile = false,
  style,
  onRetry,
}: PdfScreenProps & { onRetry: () => void }) {
  const [{ copy, problem }, setOutcome] = useState<Outcome>({});
  const { height } = useWindowDimensions();

  useEffect(() => {
    if (!pdfUrl) return;
    const closing = new AbortController();
    const copying = makeCopy(pdfUrl, downloadFile, closing.signal);
    void judge(copying).then(setOutcome);
    return () => {
      closing.abort();
      copying.then(({ uri }) => files.remove(uri)).catch(() => {});
    };
  }, []);

  if (problem) {
    return (
      <View style={styles.message}>
        <Text role="alert" tone="red" center>
          {messages[problem]}
        </Text>
        {/* Most often it was the connection. */}
        {problem === 'damaged' && (
          <View>
            <Button kind="tint" label="Retry" onPress={onRetry} />
          </View>
        )}
      </View>
    );
  }
  return (
    <View style={style ?? [styles.whole, { height }]}>
      {copy ? (
        <PdfView uri={copy} onError={(found) => setOutcome({ problem: found })} />
      ) : (
        <View style={styles.preparing}>
          <Spinner large />
          <Text tone="quiet">Preparing PDF...</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { width: '100%', flexShrink: 1, backgroundColor: colors.white },
  preparing: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.medium },
  message: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.medium,
    padding: space.large,
  },
});
