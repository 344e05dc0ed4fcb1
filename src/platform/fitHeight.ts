/** Makes a field as high as its text, where the browser doesn't understand `field-sizing`. */
export function fitHeight(field: unknown): void {
  if (typeof document === 'undefined' || CSS.supports('field-sizing', 'content')) return;
  const { style, parentElement: box } = field as HTMLTextAreaElement;
  // The page would jump if it became shorter for a moment.
  box?.style.setProperty('min-height', `${box.offsetHeight}px`);
  style.height = 'auto';
  style.height = `${(field as HTMLTextAreaElement).scrollHeight}px`;
  box?.style.removeProperty('min-height');
}
