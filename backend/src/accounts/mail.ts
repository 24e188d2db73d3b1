import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { createTransport } from 'nodemailer';

export type Mail = { to: string; subject: string; text: string };
export type SendMail = (mail: Mail) => Promise<void>;

export function mailBySmtp(url: string, from: string): SendMail {
  const transport = createTransport(url, { from });
  return async ({ to, subject, text }) => {
    // As an object, an address is taken as it stands: a comma in it makes no second one.
    await transport.sendMail({ to: { name: '', address: to }, subject, text });
  };
}

/** Without a mail server each mail becomes a file for whoever runs the backend. */
export function mailToFolder(folder: string): SendMail {
  let count = 0;
  return async ({ to, subject, text }) => {
    await mkdir(folder, { recursive: true, mode: 0o700 });
    const name = `${new Date().toISOString().replace(/[:.]/g, '-')}-${++count}.txt`;
    await writeFile(join(folder, name), `To: ${to}\nSubject: ${subject}\n\n${text}\n`, {
      mode: 0o600,
    });
    console.log(`There is a mail in ${folder}`);
  };
}
