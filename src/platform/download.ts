/** Puts a file where the browser keeps its downloads. Only for the `.web` files: a phone has no such place. */
export function download(content: Blob, name: string): void {
  const address = URL.createObjectURL(content);
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.click();
  // The browser reads from the address only after this task.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
