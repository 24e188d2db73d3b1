import { once } from 'node:events';
import { Worker } from 'node:worker_threads';

// Pictures are drawn in a thread of their own. In the few that Node shares out, several pictures would
// hold up every reply that has to be compressed.
let worker: Worker | undefined;

function startWorker(): Worker {
  const started = new Worker(new URL('./svgToPng.worker.ts', import.meta.url));
  started.unref();
  return started;
}

let last: Promise<unknown> = Promise.resolve();

/** Draws one picture after another. */
export function svgToPng(svg: string, width: number): Promise<Uint8Array<ArrayBuffer>> {
  const picture = last.then(async () => {
    worker ??= startWorker();
    worker.postMessage({ svg, width });
    try {
      const [png] = await once(worker, 'message');
      return png;
    } catch (error) {
      // The worker has ended: the next picture needs another.
      worker = undefined;
      throw error;
    }
  });
  last = picture.catch(() => undefined);
  return picture;
}
