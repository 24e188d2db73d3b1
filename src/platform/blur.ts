/** Whether glass blurs what lies behind it; where it doesn't, its colour alone must keep texts readable. */
export const canBlur = false;
