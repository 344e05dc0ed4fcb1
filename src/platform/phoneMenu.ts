/** Shows the options and gives the place of the chosen one. */
export type PhoneMenu = (options: string[], destructive?: number) => Promise<number>;

/** Only iPhones have a menu of their own that fits any screen. */
export const phoneMenu: PhoneMenu | undefined = undefined;
