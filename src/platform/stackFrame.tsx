/** Around each screen that others can cover: who comes back goes on where they were. The phone sees to it by itself. */
export { Fragment as StackFrame } from 'react';
