import { fileURLToPath } from 'node:url';

const fromProject = (path: string) => fileURLToPath(new URL(`../../${path}`, import.meta.url));

const testMode = process.env.BACKEND_TEST === '1';

function mailServer() {
  const { SMTP_URL: url, MAIL_FROM: from } = process.env;
  if (!url && !from) return undefined;
  if (!url || !from) throw new Error('SMTP_URL and MAIL_FROM belong together');
  return { url, from };
}

export const settings = {
  host: process.env.HOST ?? '127.0.0.1',
  port: Number(process.env.PORT ?? 8787),
  /** The SQLite file of all records, or ":memory:". */
  database:
    process.env.BACKEND_DB ?? (testMode ? ':memory:' : fromProject('backend/data/records.sqlite')),
  /** The folder of the exported web app. */
  webRoot: process.env.WEB_ROOT ?? fromProject('dist'),
  testMode,
  /** Without one, mails become files in the outbox. */
  smtp: mailServer(),
  outbox: fromProject('backend/data/outbox'),
  mosqueService: process.env.MOSQUE_SERVICE || undefined,
  proxyHeader: process.env.PROXY_HEADER || undefined,
};
