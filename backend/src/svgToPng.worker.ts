import { parentPort } from 'node:worker_threads';
import { Resvg } from '@resvg/resvg-js';

parentPort!.on('message', ({ svg, width }: { svg: string; width: number }) => {
  const picture = new Resvg(svg, { fitTo: { mode: 'width', value: width } }).render();
  parentPort!.postMessage(picture.asPng());
});
