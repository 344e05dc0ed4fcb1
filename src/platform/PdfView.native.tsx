import { lazy, Suspense } from 'react';
import type { PdfProblem, PdfViewProps } from './PdfView';

const Pdf = lazy(() => import('react-native-pdf'));

/** Tells whether the file is a PDF at all; whether it opens without a password shows in `PdfView`. */
export async function checkPdf(uri: string): Promise<'fine' | PdfProblem> {
  try {
    const { File } = await import('expo-file-system');
    const handle = new File(uri.includes(':') ? uri : `file://${uri}`).open();
    const start = handle.readBytes(1024);
    handle.close();
    return String.fromCharCode(...start).includes('%PDF-') ? 'fine' : 'damaged';
  } catch {
    return 'damaged';
  }
}

export function PdfView({ uri, style, onError }: PdfViewProps) {
  return (
    <Suspense fallback={null}>
      <Pdf
        source={{ uri }}
        style={[{ flex: 1 }, style]}
        trustAllCerts={false}
        onError={(error) => onError?.(/password/i.test(String(error)) ? 'protected' : 'damaged')}
      />
    </Suspense>
  );
}
