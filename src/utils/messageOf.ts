/** What a failure says, whatever was thrown; empty where it says nothing. */
export const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));
