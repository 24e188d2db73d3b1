import { Hono } from 'hono';
import { todayOfReader, type Ctx, type Env } from '../http/context.ts';
import { limitIn, pathNumber, wholeIn } from '../http/input.ts';
import { queryLanguage } from '../http/language.ts';
import { done, Refusal } from '../http/reply.ts';
import { prayerNamed } from '../quran/verseOfTheDay.ts';
import {
  duaCategories,
  duas,
  hadithOfTheDay,
  hadiths,
  names,
  ofTheDay,
  searchHadiths,
  searchTopics,
  TOPIC_CATEGORIES,
  topics,
} from '../texts/texts.ts';

const MOST_HADITHS = 200;
const ANY = { min: 1, max: 1_000_000 };

const anyOf = <T>(all: readonly T[]) => all[Math.floor(Math.random() * all.length)];

function withId<T extends { id: number }>(c: Ctx, all: readonly T[]): T {
  const id = pathNumber(c, 'id', ANY);
  const found = all.find((entry) => entry.id === id);
  if (!found) throw new Refusal(404, 'Not found');
  return found;
}

const hadithRoutes = new Hono<Env>()
  .get('/', (c) => {
    const offset = wholeIn(c, 'offset', { min: 0, max: Number.MAX_SAFE_INTEGER, fallback: 0 });
    const limit = limitIn(c, { fallback: 20, most: MOST_HADITHS });
    return done(c, { hadisler: hadiths(queryLanguage(c)).slice(offset, offset + limit) });
  })
  .get('/search', (c) =>
    done(c, { hadisler: searchHadiths(c.req.query('q') ?? '', queryLanguage(c)) }),
  )
  .get('/daily', (c) =>
    done(c, hadithOfTheDay(todayOfReader(c), queryLanguage(c), prayerNamed(c.req.query('vakit')))),
  )
  .get('/random', (c) => done(c, anyOf(hadiths(queryLanguage(c)))));

const duaRoutes = new Hono<Env>()
  .get('/', (c) => {
    const category = c.req.query('kategori');
    const all = duas(queryLanguage(c));
    return done(c, { dualar: category ? all.filter((dua) => dua.kategori === category) : all });
  })
  .get('/categories', (c) => done(c, { kategoriler: duaCategories() }))
  .get('/daily', (c) => done(c, ofTheDay(duas(queryLanguage(c)), todayOfReader(c))))
  .get('/random', (c) => done(c, anyOf(duas(queryLanguage(c)))));

const nameRoutes = new Hono<Env>()
  .get('/', (c) => done(c, { esma: names(queryLanguage(c)) }))
  .get('/daily', (c) => done(c, ofTheDay(names(queryLanguage(c)), todayOfReader(c))))
  .get('/random', (c) => done(c, anyOf(names(queryLanguage(c)))))
  .get('/:id', (c) => done(c, withId(c, names(queryLanguage(c)))));

const withoutVerses = ({ ayetler: _, ...topic }: ReturnType<typeof topics>[number]) => topic;

const topicRoutes = new Hono<Env>()
  .get('/', (c) => {
    const language = queryLanguage(c);
    const category = c.req.query('kategori');
    const text = c.req.query('q');
    const found = text ? searchTopics(text, language) : topics(language);
    const wanted = category ? found.filter((topic) => topic.kategori === category) : found;
    return done(c, { konular: wanted.map(withoutVerses) });
  })
  .get('/categories', (c) => done(c, { kategoriler: TOPIC_CATEGORIES.map((kategori) => ({ kategori })) }))
  .get('/:id', (c) => done(c, withId(c, topics(queryLanguage(c)))));

/** What isn't the Quran's own text: hadiths, duas, the names of God and the topics of the Quran. */
export const textRoutes = new Hono<Env>()
  .route('/hadiths', hadithRoutes)
  .route('/duas', duaRoutes)
  .route('/esma', nameRoutes)
  .route('/topics', topicRoutes);
