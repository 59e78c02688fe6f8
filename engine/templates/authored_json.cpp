#include "engine/templates/authored_json.h"

#include <nlohmann/json.hpp>
#include <set>
#include <stdexcept>

#include "engine/assets/asset_resolver.h"
#include "engine/assets/assets.h"
#include "engine/assets/config_asset.h"
#include "engine/base/console.h"
#include "engine/templates/template.h"

namespace Engine {
namespace {

using Json = nlohmann::ordered_json;

std::unique_ptr<Object> ReadConfigAsset(const std::string& path, JsonView data) {
    const std::string name = data["class"].Text();
    const auto assetClass = ClassRegistry<ConfigAssetClass>::Create(name);
    if (!assetClass) throw std::runtime_error("unknown class '" + name + "'");
    AssetResolver resolver;
    std::vector<std::string> faults;
    FieldReader reader(data, &resolver, &faults);
    std::string known;
    // The value isn't needed again. Asking for the field makes it known to the reader, so it isn't
    // reported as unknown below.
    reader("class", known);
    auto asset = assetClass->Read(reader);
    for (const std::string& field : reader.UnknownNames()) faults.push_back("unknown field '" + field + "'");
    // Faults in single fields are logged, and the asset is returned all the same. An unknown
    // class, in contrast, throws, as there is nothing to fill.
    for (const std::string& fault : faults) Console::Error(path + ".json: " + fault);
    return asset;
}

const AssetReader reader(".json",
                         [](const std::string& path, const std::string& bytes) -> std::unique_ptr<Object> {
                             JsonDocument data;
                             try {
                                 data = ParseAuthoredJson(bytes);
                             } catch (const std::exception& error) {
                                 Console::Error(path + ".json: " + error.what());
                                 return Template::Broken(path, error.what());
                             }
                             return data.Root()["class"].Exists() ? ReadConfigAsset(path, data.Root())
                                                                  : Template::Read(path, data);
                         });

} // namespace

JsonDocument ParseAuthoredJson(const std::string& text) {
    // One set of keys for each object that is open at this point of the text, the innermost last.
    // So {"a": {"a": 1}} passes, as each "a" goes into its own set, while {"a": 1, "a": 2} fails
    // at the second insert.
    std::vector<std::set<std::string>> open;
    const auto check = [&](int, Json::parse_event_t event, Json& value) {
        if (event == Json::parse_event_t::object_start) open.emplace_back();
        if (event == Json::parse_event_t::object_end) open.pop_back();
        if (event == Json::parse_event_t::key && !open.back().insert(value.get<std::string>()).second) {
            // This isn't one of the library's exceptions, so it passes the catch below with its
            // message unchanged.
            throw std::runtime_error("the key " + value.dump() + " stands twice in one object");
        }
        return true;
    };
    try {
        return JsonDocument::FromNode(Json::parse(text, check, true, /*ignore_comments=*/true));
    } catch (const Json::exception& error) {
        // Without the library's own error number in front.
        const std::string message = error.what();
        throw std::runtime_error(message.substr(message.find("] ") + 2));
    }
}

} // namespace Engine
