import { setTimeout as wait } from 'node:timers/promises';
import { Hono } from 'hono';
import type { ContentfulStatusCode } from 'hono/utils/http-status';
import type { Mail } from './accounts/mail.ts';
import type { Ctx, Env } from './http/context.ts';
import { isObject, objectBody } from './http/input.ts';
import { Refusal } from './http/reply.ts';
import { remembered } from './remembered.ts';

/** Tests that run side by side each send their own name here and so don't see one another. */
export const TEST_SCOPE_HEADER = 'X-Test-Scope';

type Rule = {
  /** The rule holds for paths that begin so. */
  path: string;
  method?: string;
  /** Answer with this instead of the real reply. */
  status?: number;
  /** Text as it stands, anything else as JSON. */
  body?: unknown;
  /** Milliseconds to wait before answering. */
  delay?: number;
  /** For how many requests the rule holds; without this number, for all. */
  times?: number;
};

type SeenRequest = {
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: string;
};

type Scope = { rules: Rule[]; requests: SeenRequest[]; mails: Mail[]; clockShift: number };

function checkedRules(value: unknown): Rule[] {
  if (
    !Array.isArray(value) ||
    !value.every((rule) => isObject(rule) && typeof rule.path === 'string')
  ) {
    throw new Refusal(400, 'Rules are a list of {path, method?, status?, body?, delay?, times?}');
  }
  return value.map((rule: Rule) => ({ ...rule }));
}

function takeRule(rules: Rule[], method: string, path: string): Rule | undefined {
  const rule = rules.find(
    (r) => path.startsWith(r.path) && (r.method ?? method) === method && r.times !== 0,
  );
  if (rule?.times) rule.times--;
  return rule;
}

export function testControls() {
  const scopeNamed = remembered((_name: string): Scope => ({
    rules: [],
    requests: [],
    mails: [],
    clockShift: 0,
  }));
  const nameOf = (c: Ctx) => c.req.header(TEST_SCOPE_HEADER) ?? '';
  const scopeOf = (c: Ctx) => scopeNamed(nameOf(c));

  return new Hono<Env>()
    .get('/__test/requests', (c) => c.json(scopeOf(c).requests))
    .get('/__test/mails', (c) => c.json(scopeOf(c).mails))
    .delete('/__test/requests', (c) => {
      scopeOf(c).requests = [];
      return c.body(null, 204);
    })
    .put('/__test/rules', async (c) => {
      scopeOf(c).rules = checkedRules(await c.req.json().catch(() => undefined));
      return c.body(null, 204);
    })
    .put('/__test/now', async (c) => {
      const { now } = await objectBody(c);
      const moment = now === undefined ? Date.now() : Date.parse(String(now));
      if (Number.isNaN(moment)) throw new Refusal(400, 'now must be like 2026-03-18T20:00:00Z');
      scopeOf(c).clockShift = moment - Date.now();
      return c.body(null, 204);
    })
    .use(async (c, next) => {
      const scope = scopeOf(c);
      const { method, path } = c.req;
      const body = method === 'GET' || method === 'HEAD' ? '' : await c.req.text();
      scope.requests.push({ method, path, query: c.req.query(), headers: c.req.header(), body });
      c.set('now', Date.now() + scope.clockShift);
      c.set('scope', nameOf(c));
      c.set('sendMail', async (mail) => void scope.mails.push(mail));

      const rule = takeRule(scope.rules, method, path);
      if (rule?.delay) await wait(rule.delay);
      if (!rule?.status && rule?.body === undefined) return next();
      const text = typeof rule.body === 'string' ? rule.body : JSON.stringify(rule.body ?? FAILURE);
      return c.body(text, (rule.status ?? 200) as ContentfulStatusCode, {
        'Content-Type': 'application/json',
      });
    });
}

const FAILURE = { success: false, error: { message: 'Failure asked for by a test' } };
