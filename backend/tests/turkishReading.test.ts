import assert from 'node:assert/strict';
import { test } from 'node:test';
import { surahSpan, verseAt } from '../src/quran/order.ts';
import { reading } from '../src/quran/readings.ts';
import { arabic } from '../src/quran/text.ts';

const turkish = (verse: string) => reading(verse, 'tr');
const read = (address: string) => turkish(arabic[verseAt(address) - 1]!);

test('what everybody knows by heart reads as in Turkish prints', () => {
  for (const [surah, ...verses] of [
    [
      1,
      'Bismillâhirrahmânirrahîm',
      "Elhamdü lillâhi rabbil'âlemîn",
      'Errahmânirrahîm',
      'Mâliki yevmiddîn',
      "İyyâke na'büdü ve iyyâke neste'în",
      'İhdinessırâtalmüstekîm',
      "Sırâtallezîne en'amte aleyhim gayrilmağdûbi aleyhim ve leddâllîn",
    ],
    [103, "Vel'asr", "İnnel'insâne lefî husr", 'İllellezîne âmenû ve amilüssâlihâti ve tevâsav bilhakkı ve tevâsav bissabr'],
    [
      105,
      'Elem tera keyfe fe\'ale rabbüke biashâbilfîl',
      "Elem yec'al keydehüm fî tadlîl",
      'Ve ersele aleyhim tayran ebâbîl',
      'Termîhim bihicâratin min siccîl',
      "Fece'alehüm ke'asfin me'kûl",
    ],
    [108, "İnnâ a'taynâkelkevser", 'Fesalli lirabbike venhar', "İnne şânieke hüvel'ebter"],
    [112, 'Kul hüvallâhü ehad', 'Allâhüssamed', 'Lem yelid ve lem yûled', 'Ve lem yekün lehû küfüven ehad'],
    [
      113,
      "Kul e'ûzü birabbilfelak",
      'Min şerri mâ halak',
      'Ve min şerri gâsikın izâ vekab',
      "Ve min şerrinneffâsâti fil'ukad",
      'Ve min şerri hâsidin izâ hased',
    ],
    [
      114,
      "Kul e'ûzü birabbinnâs",
      'Melikinnâs',
      'İlâhinnâs',
      'Min şerrilvesvâsilhannâs',
      'Ellezî yüvesvisü fî sudûrinnâs',
      'Minelcinneti vennâs',
    ],
  ] as const) {
    const { first, last } = surahSpan(surah);
    assert.deepEqual(arabic.slice(first - 1, last).map(turkish), verses);
  }
});

test('stops, rare spellings and the letters before a surah are read rightly', () => {
  for (const [address, reading] of [
    [
      '2:255',
      "Allâhü lâ ilâhe illâ hüvelhayyülkayyûm, lâ te'huzühû sinetün ve lâ nevm, lehû mâ fissemâvâti ve mâ fil'ard, " +
        "men zellezî yeşfe'u indehû illâ biiznih, ya'lemü mâ beyne eydîhim ve mâ halfehüm, ve lâ yuhîtûne bişey'in " +
        "min ilmihî illâ bimâ şâe, vesi'a kürsiyyühüssemâvâti vel'ard, ve lâ yeûdühû hıfzuhümâ, ve hüvel'aliyyül'azîm",
    ],
    ['36:1', 'Yâsîn'],
    ['19:1', 'Kâf hâ yâ ayn sâd'],
    ['36:3', 'İnneke leminelmürselîn'],
    ['20:8', "Allâhü lâ ilâhe illâ hû, lehül'esmâülhusnâ"],
    ['110:2', 'Ve raeytennâse yedhulûne fî dînillâhi efvâcâ'],
    ['107:1', 'Eraeytellezî yükezzibü biddîn'],
    ['101:1', "Elkâri'ah"],
    ['109:4', 'Ve lâ ene âbidün mâ abedtüm'],
    ['33:66', "Yevme tukallebü vücûhühüm finnâri yekûlûne yâ leytenâ eta'nallâhe ve eta'nerrasûlâ"],
    ['11:41', 'Ve kâlerkebû fîhâ bismillâhi mecrêhâ ve mürsâhâ, inne rabbî leğafûrun rahîm'],
    ['2:13', "Ve izâ kîle lehüm âminû kemâ âmenennâsü kâlû enü'minü kemâ âmenessüfehâ', elâ innehüm hümüssüfehâü ve lâkin lâ ya'lemûn"],
    ['107:2', "Fezâlikellezî yedu''ulyetîm"],
    ['91:12', "İzinbe'ase eşkâhâ"],
    ['26:176', "Kezzebe ashâbül'eyketilmürselîn"],
  ] as const) {
    assert.equal(read(address), reading, address);
  }
  assert.match(read('17:7'), / liyesûû vücûheküm /);
  assert.match(read('46:4'), / fissemâvât, îtûnî /);
});
