/** Says that a button is the chosen one of several: phones and browsers have different words for it. */
export const pressedState = (chosen: boolean) => ({
  accessibilityState: { selected: chosen },
  'aria-pressed': chosen,
});
