let made = 0;

export const generateUUID = (): string => `00000000-0000-4000-a000-${String(++made).padStart(12, '0')}`;
