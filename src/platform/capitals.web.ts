/** The browser follows the language of the page, and reads the text aloud as it was written. */
export const inCapitals = (text: string): string => text;
