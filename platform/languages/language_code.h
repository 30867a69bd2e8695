#pragma once

#include "engine/core/enum_type.h"

namespace gridlane {

/// ISO 639-1 codes, some with a country. N is no language. The numbers are stored.
NAMED_ENUM(LanguageCode, int, N, AA, AB, AF, AM, AR, AS, AY, AZ, BA, BE, BG, BH, BI, BN, BO, BR, CA, CO, CS, CY, DA, DE,
           DZ, EL, EN, EO, ES, ES_MX, ES_419, ET, EU, FA, FI, FJ, FO, FR, FY, GA, GD, GL, GN, GU, HA, HI, HE, HR, HU,
           HY, IA, ID, IE, IK, IN, IS, IT, IU, IW, JA, JI, JW, KA, KK, KL, KM, KN, KO, KS, KU, KY, LA, LN, LO, LT, LV,
           MG, MI, MK, ML, MN, MO, MR, MS, MT, MY, NA, NE, NL, NO, OC, OM, OR, PA, PL, PS, PT, PT_BR, PT_PT, QU, RM, RN,
           RO, RU, RW, SA, SD, SG, SH, SI, SK, SL, SM, SN, SO, SQ, SR, SS, ST, SU, SV, SW, TA, TE, TG, TH, TI, TK, TL,
           TN, TO, TR, TS, TT, TW, UG, UK, UR, UZ, VI, VO, WO, XH, YI, YO, ZA, ZH, ZH_CN, ZH_TW, ZU)

/// The languages that a phone can be set to.
NAMED_ENUM(SystemLanguage, int, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish,
           Dutch, English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian,
           Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian,
           SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
           ChineseTraditional, Unknown)

/// The code of a language; N for the separate Chinese scripts and for Unknown.
LanguageCode LanguageNameToCode(SystemLanguage language);

}  // namespace gridlane
