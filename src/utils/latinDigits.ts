/** The zeros of the digits that Arabic, Persian or Urdu, and Bengali keyboards type. */
const ZEROS = [0x660, 0x6f0, 0x9e6];

/** "٢٥٥" as "255". */
export const latinDigits = (typed: string): string =>
  typed.replace(/[٠-٩۰-۹০-৯]/g, (digit) => {
    const code = digit.charCodeAt(0);
    return String(code - (ZEROS.findLast((zero) => zero <= code) ?? 0));
  });
