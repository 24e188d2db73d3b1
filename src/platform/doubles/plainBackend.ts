// A backend that knows only what the app needs of it. An account takes records and never gives them back, and bookmarks
// belong to the phone: each list that it sends takes the place of the last one, without the times of single fields.

type Row = Record<string, unknown>;
interface Request {
  headers: Headers;
  body: any;
}
interface Member {
  id: string;
  email: string;
  password: string;
  uploads: Row[];
}

const BOOKMARK = ['id', 'collectionId', 'surahNumber', 'verseNumber', 'surahName', 'arabicText', 'note', 'createdAt', 'updatedAt'];
const COLLECTION = ['id', 'name', 'description', 'color', 'icon', 'sortOrder', 'isDefault', 'createdAt', 'updatedAt'];

const kept = (rows: Row[], fields: string[]) => rows.map((row) => Object.fromEntries(fields.map((field) => [field, row[field]])));
const dated = ({ createdAt, updatedAt, ...row }: Row) => ({
  ...row,
  createdAt: new Date(createdAt as number).toISOString(),
  updatedAt: new Date(updatedAt as number).toISOString(),
});

class Refusal extends Error {}

export function createPlainBackend() {
  const members = new Map<string, Member>();
  const phones = new Map<string, { bookmarks: Row[]; collections: Row[] }>();
  const requests: { name: string; body: any }[] = [];

  const refuse = (words: string) => {
    throw new Refusal(words);
  };
  /** The member whose mail address the request has as its token. */
  const memberOf = ({ headers }: Request) => members.get(headers.get('Authorization')?.replace('Bearer ', '') ?? '') ?? refuse('UNAUTHORIZED');
  const enter = ({ id, email }: Member) => ({ user: { id, email, createdAt: '2026-01-01T00:00:00Z' }, token: email, refreshToken: email });
  const listsOf = ({ headers }: Request) => phones.get(headers.get('X-Device-Id')!) ?? { bookmarks: [], collections: [] };

  const answers: Record<string, (request: Request) => unknown> = {
    'POST /auth/register': ({ body: { email, password } }) => {
      if (members.has(email)) refuse('EMAIL_ALREADY_EXISTS');
      members.set(email, { id: `member ${members.size}`, email, password, uploads: [] });
      return enter(members.get(email)!);
    },
    'POST /auth/login': ({ body: { email, password } }) => {
      const member = members.get(email);
      return member?.password === password ? enter(member!) : refuse('INVALID_CREDENTIALS');
    },
    'POST /auth/logout': () => ({}),
    'DELETE /auth/account': (request) => ({ wasThere: members.delete(memberOf(request)!.email) }),
    'GET /auth/devices': () => ({ devices: [] }),
    'POST /auth/migrate-guest-data': (request) => {
      memberOf(request)!.uploads.push(request.body);
      return {};
    },
    'GET /user/bookmarks': (request) => ({ bookmarks: listsOf(request).bookmarks.map(dated) }),
    'GET /user/bookmarks/collections': (request) => listsOf(request).collections.map(dated),
    'POST /user/bookmarks/sync': ({ headers, body }) => {
      phones.set(headers.get('X-Device-Id')!, { bookmarks: kept(body.bookmarks, BOOKMARK), collections: kept(body.collections, COLLECTION) });
      return {};
    },
    'POST /user/progress/reset': () => ({}),
    'GET /user/prayer-preferences': () => ({}),
  };

  return {
    /** What the backend was asked, oldest first. */
    requests: requests as readonly { name: string; body: any }[],
    /** All bookmarks that the backend holds, whoever has sent them. */
    get bookmarks() {
      return [...phones.values()].flatMap(({ bookmarks }) => bookmarks);
    },
    async answer(request: globalThis.Request): Promise<Response> {
      const name = `${request.method} ${new URL(request.url).pathname.replace('/api/v1', '')}`;
      const text = await request.text();
      const body = text ? JSON.parse(text) : undefined;
      requests.push({ name, body });
      try {
        const data = (answers[name] ?? (() => refuse('Not found')))({ headers: request.headers, body });
        return Response.json({ success: true, data });
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        const { message } = error;
        return Response.json({ success: false, error: { message } }, { status: message === 'UNAUTHORIZED' ? 401 : 400 });
      }
    },
  };
}
