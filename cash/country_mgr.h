#pragma once

#include "framework/core/actors/singleton.h"
#include "framework/tables/sheets/country_code_iso.h"

namespace Tovin {

// The player's country as the cash-reward service has it.
class CountryMgr final : public TSingleton<CountryMgr> {
public:
    void Init() {}
    CountryCodeISO countryCodeISO() const { return m_CountryCodeISO; }

private:
    CountryCodeISO m_CountryCodeISO = CountryCodeISO::UNKNOWN;
};

} // namespace Tovin
