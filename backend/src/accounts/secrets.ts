import { argon2, createHash, randomBytes, randomInt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const MEMORY_KIB = 19 * 1024;
const PASSES = 2;

/** Hashing takes its time on the threads that also read files: two at once leave some of them free. */
const AT_ONCE = 2;
let running = 0;
const waiting: (() => void)[] = [];

async function inTurn<T>(work: () => Promise<T>): Promise<T> {
  if (running < AT_ONCE) running++;
  else await new Promise<void>((start) => waiting.push(start));
  try {
    return await work();
  } finally {
    // Whoever waits takes this work's place, so `running` stays as it is.
    const next = waiting.shift();
    if (next) next();
    else running--;
  }
}

const derive = (text: string, nonce: Buffer, memory: number, passes: number) =>
  inTurn(() =>
    promisify(argon2)('argon2id', {
      message: text,
      nonce,
      memory,
      passes,
      parallelism: 1,
      tagLength: 32,
    }),
  );

/** For passwords and codes, which can be guessed. */
export async function hashOf(text: string): Promise<string> {
  const nonce = randomBytes(16);
  const hash = await derive(text, nonce, MEMORY_KIB, PASSES);
  return [MEMORY_KIB, PASSES, nonce.toString('base64'), hash.toString('base64')].join('$');
}

/** Takes as long without a hash to compare with: the time mustn't tell whether there is an account. */
export async function fits(text: string, stored: string | undefined): Promise<boolean> {
  const [memory, passes, nonce = '', hash = ''] = (stored || NOTHING).split('$');
  const derived = await derive(text, Buffer.from(nonce, 'base64'), Number(memory), Number(passes));
  const expected = Buffer.from(hash, 'base64');
  return expected.length === derived.length && timingSafeEqual(expected, derived);
}

const NOTHING = [MEMORY_KIB, PASSES, randomBytes(16).toString('base64'), ''].join('$');

export const newToken = () => randomBytes(32).toString('base64url');

/** Tokens can't be guessed, so a quick hash does. */
export const tokenHash = (token: string) => createHash('sha256').update(token).digest('base64url');

export const newCode = () => String(randomInt(1_000_000)).padStart(6, '0');
