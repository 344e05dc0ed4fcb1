/**
 * Sends one POST through `fetch` and reports its outcome by callbacks. Address, headers and
 * timeout must be set before `send`, which reads them at its start. A full answer, whatever its
 * status, leads to `onload` and then `onloadend`; a broken connection, timeout or abort leads to
 * `onloadend` alone.
 */
type Report = (event: { loaded: number; total: number }) => void;

/** Takes the place of the browser's `XMLHttpRequest`: what `fetch` says is the answer. */
export class AnsweredRequest {
  upload: { onprogress?: Report } = {};
  onload?: () => void;
  onloadend?: () => void;
  timeout = 0;
  status = 0;
  responseText = '';
  private address = '';
  private headers = new Headers();
  private calling = new AbortController();
  private ended = false;

  open(_method: 'POST', address: string) {
    this.address = address;
  }

  setRequestHeader(name: string, value: string) {
    this.headers.set(name, value);
  }

  abort() {
    this.calling.abort();
    this.end();
  }

  async send(body: BodyInit) {
    const { address, headers, timeout, upload } = this;
    const limit = timeout > 0 ? setTimeout(() => this.abort(), timeout) : undefined;
    try {
      const { signal } = this.calling;
      const answering = fetch(address, { method: 'POST', headers, body, signal });
      upload.onprogress?.({ loaded: 1, total: 1 });
      const answer = await answering;
      const text = await answer.text();
      // After an abort the end has been reported, so a late answer must not run `onload`.
      if (this.ended) return;
      this.status = answer.status;
      this.responseText = text;
      this.onload?.();
    } catch {
      // The connection broke.
    }
    clearTimeout(limit);
    this.end();
  }

  private end() {
    // An aborted `send` arrives here a second time.
    if (this.ended) return;
    this.ended = true;
    this.onloadend?.();
  }
}
