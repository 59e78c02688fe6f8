/*
 * Keeps the account's user ID and country code; both setters mark the record dirty through the
 * handler's static recorder, and the handler loads before it enables autosaving.
 */
#include "cash/rich_ox_save_data.h"

namespace Tovin {

RichOXSaveData::RichOXSaveData() { SetDirtyRecorder(&RichOXSaveDataHandler::s_DataDirtyRecorder); }

void RichOXSaveData::InitWithEmptyData() {
    userId.clear();
    countryCode.clear();
    SetDataDirty();
}
void RichOXSaveData::SetUserId(const std::string& id) {
    userId = id;
    SetDataDirty();
}
void RichOXSaveData::SetCountryCode(const std::string& code) {
    countryCode = code;
    SetDataDirty();
}

RichOXSaveDataHandler::RichOXSaveDataHandler() {
    Load();
    EnableAutoSave();
}

} // namespace Tovin
