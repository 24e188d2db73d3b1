export const canBlur = true;
