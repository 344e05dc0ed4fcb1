import { type ToLoad, useLoad } from '@/api';
import { EmptyState, HtmlDocument, Loaded, Screen } from '@/components';

/** A receipt on the institute's design, as a document; an institute may have none. */
export function ReceiptDocument({ receipt }: { receipt: ToLoad<string> }) {
  const load = useLoad(receipt);
  return (
    <Loaded page load={load}>
      {(html) =>
        html ? (
          <HtmlDocument html={html} name="PaymentReceipt" />
        ) : (
          <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
            <EmptyState
              icon="receipt"
              title="Receipt Design is not available."
              text="Payment has been Processed but Receipt Design is not available, please Contact your institute's administrator to resolve this issue so we could proceed further."
            />
          </Screen>
        )
      }
    </Loaded>
  );
}
