#pragma once

#include "framework/core/saves/data_class_handler.h"

namespace Tovin {

// What this install remembers of its account at the cash-reward service.
class RichOXSaveData final : public IDataClass {
public:
    std::string userId; // empty: there is none yet
    std::string countryCode;

    RichOXSaveData();
    void InitWithEmptyData() override;
    void SetUserId(const std::string& id);
    void SetCountryCode(const std::string& code);

    template <class V> void Fields(V& v) {
        v("userId", userId);
        v("countryCode", countryCode);
    }
};

class RichOXSaveDataHandler final : public DataClassHandler<RichOXSaveData> {
public:
    // Reads the file, and writes it from now on whenever the others are written.
    RichOXSaveDataHandler();

    static inline DataDirtyRecorder s_DataDirtyRecorder;
};

} // namespace Tovin
