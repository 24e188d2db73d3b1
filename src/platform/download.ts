/** Puts a file where the browser keeps its downloads. Of use to the browser's files alone. */
export function download(content: Blob, name: string): void {
  const address = URL.createObjectURL(content);
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.click();
  // The browser fetches it only after this task.
  setTimeout(() => URL.revokeObjectURL(address), 60_000);
}
