/*
 * Numbers the country codes from 0 without gaps and tells the first and last number through
 * RangeOf, whose pointer parameter only picks the enum by its type.
 */
#pragma once

#include "engine/base/enum_name.h"

namespace Tovin {

// The countries by their codes.
// clang-format off
enum class CountryCodeISO {
    // The place in the list is the value: UNKNOWN is 0, AF is 1. A code put in between shifts all
    // that follow.
    UNKNOWN, AF, AL, DZ, AD, AO, AI, AG, AE, AR, AM, AW, AU, AT, AZ, BS, BH, BD, BB, BY, BE, BZ, BJ, BM, BT,
    BO, BQ, BIH, BW, BV, BR, BN, BG, BF, BI, KH, CM, CA, CV, KY, CF, TD, CL, HK, CN, CC, CO, KM, CG, CD, CK,
    CR, HR, CU, CW, CY, CZ, CS, DK, DJ, DM, DO, EC, EG, SV, GQ, ER, EE, ET, FK, FO, FJ, FI, FR, GF, PF, GA,
    GM, GE, DD, DE, GH, GI, GR, GL, GD, GP, GT, GG, GN, GW, GY, HT, HN, HU, IS, IN, ID, IR, IQ, IE, IM, IL,
    IT, CI, JM, JP, JE, JO, KZ, KE, KI, KW, KG, LA, LV, LB, LS, LR, LY, LI, LT, LU, MO, MK, MG, MW, MY, MV,
    ML, MT, MH, MQ, MR, MU, MX, MD, MC, MN, ME, MS, MA, MZ, MM, NA, NR, NP, NL, AN, NC, PG, NZ, NI, NE, NG,
    NF, KP, MP, NO, OM, PK, PW, PA, PNG, PY, PE, PH, PL, PT, QA, RH, RO, RU, RW, SH, KN, WS, SM, ST, SA, SN,
    RS, SC, SL, SG, SX, SK, SI, SB, SO, ZA, GS, KR, ES, LK, LC, VC, SD, SR, SZ, SE, CH, SY, TW, TJ, TZ, TH,
    // ZW has to stay the last, as RangeOf ends there.
    TL, TG, TO, TT, TN, TR, TM, TC, TV, SU, UG, UA, GB, US, UY, UZ, VU, VA, VE, VN, VG, EH, YE, YU, ZM, ZW,
};
// clang-format on
constexpr Engine::EnumRange RangeOf(CountryCodeISO*) { return {0, static_cast<int>(CountryCodeISO::ZW)}; }

} // namespace Tovin
