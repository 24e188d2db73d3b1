const NAMES = `
Fatiha, Bakara, Al-i İmran, Nisa, Maide, Enam, Araf, Enfal, Tevbe, Yunus,
Hud, Yusuf, Rad, İbrahim, Hicr, Nahl, İsra, Kehf, Meryem, Taha,
Enbiya, Hac, Müminun, Nur, Furkan, Şuara, Neml, Kasas, Ankebut, Rum,
Lokman, Secde, Ahzab, Sebe, Fatır, Yasin, Saffat, Sad, Zümer, Mümin,
Fussilet, Şura, Zuhruf, Duhan, Casiye, Ahkaf, Muhammed, Fetih, Hucurat, Kaf,
Zariyat, Tur, Necm, Kamer, Rahman, Vakıa, Hadid, Mücadele, Haşr, Mümtehine,
Saff, Cuma, Münafikun, Tegabün, Talak, Tahrim, Mülk, Kalem, Hakka, Mearic,
Nuh, Cin, Müzzemmil, Müddessir, Kıyame, İnsan, Mürselat, Nebe, Naziat, Abese,
Tekvir, İnfitar, Mutaffifin, İnşikak, Buruc, Tarık, Ala, Gaşiye, Fecr, Beled,
Şems, Leyl, Duha, İnşirah, Tin, Alak, Kadir, Beyyine, Zilzal, Adiyat,
Karia, Tekasür, Asr, Hümeze, Fil, Kureyş, Maun, Kevser, Kafirun, Nasr,
Tebbet, İhlas, Felak, Nas`;

/** By surah number. They name surahs wherever the backend's names aren't at hand, whatever the language. */
export const SURAH_NAMES_TR: Readonly<Record<number, string>> = Object.fromEntries(
  NAMES.split(',').map((name, index) => [index + 1, name.trim()]),
);
