import { CalculationMethod, CalculationParameters, Rounding } from 'adhan';

/** Indonesia and Malaysia: 20° and 18°, rounded up to the next minute like Singapore's tables. */
function southEastAsia(): CalculationParameters {
  const parameters = new CalculationParameters('Other', 20, 18);
  parameters.methodAdjustments.dhuhr = 1;
  parameters.rounding = Rounding.Up;
  return parameters;
}

const METHODS = {
  diyanet: CalculationMethod.Turkey,
  mwl: CalculationMethod.MuslimWorldLeague,
  egyptian: CalculationMethod.Egyptian,
  karachi: CalculationMethod.Karachi,
  umm_al_qura: CalculationMethod.UmmAlQura,
  dubai: CalculationMethod.Dubai,
  moonsighting: CalculationMethod.MoonsightingCommittee,
  north_america: CalculationMethod.NorthAmerica,
  kuwait: CalculationMethod.Kuwait,
  qatar: CalculationMethod.Qatar,
  singapore: CalculationMethod.Singapore,
  kemenag: southEastAsia,
  jakim: southEastAsia,
  tehran: CalculationMethod.Tehran,
};

export type Method = keyof typeof METHODS;
export type Madhab = 'hanafi' | 'shafi';

export const methodNamed = (name: string): Method =>
  Object.hasOwn(METHODS, name) ? (name as Method) : 'mwl';

export const parametersOf = (method: Method) => METHODS[method]();
