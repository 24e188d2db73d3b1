export interface TranslationTable {
  readonly [key: string]: string | readonly string[] | TranslationTable;
}

/** A language's whole table, from the files that translators write, one for each theme. */
export const joinThemes = (themes: { [theme: string]: TranslationTable }): TranslationTable => Object.assign({}, ...Object.values(themes));
