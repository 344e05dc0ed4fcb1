// biome-ignore lint/suspicious/noExplicitAny: the portal's answers differ by action; each reader says what it takes from them.
export type Reply = Record<string, any>;

export interface ApiCallResult {
  /** True only when the portal's `success` is the text "true". */
  success: boolean;
  /** The portal's whole answer, or a record holding `message` after a failure. */
  APIResult: Reply;
  /** The token is being renewed: the caller repeats the same request after 1000 ms. */
  expired: boolean;
  /** No answer came, so the portal may have done it or not: `message` is the failure's own text, not for the user. */
  unanswered?: boolean;
  /** The session is over and "SessionExpired" is open: there is nothing more to say or repeat. */
  ended?: boolean;
}
