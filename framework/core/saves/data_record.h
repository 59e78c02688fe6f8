#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Tovin {

// A small store of named values. Changes stay in memory until Save.
class IDataRecord {
public:
    virtual ~IDataRecord() = default;
    virtual void Init() = 0;  // loads what was saved
    virtual void Reset() = 0; // forgets everything
    virtual void Save() = 0;

    // The default where the key is unknown.
    virtual bool GetBool(std::string_view key, bool defaultValue = false) = 0;
    virtual std::string GetString(std::string_view key, std::string_view defaultValue = "") = 0;
    virtual float GetFloat(std::string_view key, float defaultValue = 0) = 0;
    virtual int GetInt(std::string_view key, int defaultValue = 0) = 0;

    virtual void SetString(std::string_view key, std::string_view value) = 0;
    virtual void SetBool(std::string_view key, bool value) = 0;
    virtual void SetFloat(std::string_view key, float value) = 0;
    virtual void SetInt(std::string_view key, int value) = 0;
    virtual void AddInt(std::string_view key, int offset) = 0; // an unknown key counts as 0
};

// The one that the game uses, such as for the progress of its guides:
//     DataRecord::S->SetInt("guidekey_3", 12);
class DataRecord {
public:
    struct Access {
        IDataRecord* operator->() const { return Get(); }
    };
    static constexpr Access S{};

    // Nothing leaves the present one in place.
    static void SetInstance(std::unique_ptr<IDataRecord> record);

private:
    static IDataRecord* Get();
    static std::unique_ptr<IDataRecord> s_Record;
};

// Keeps everything in one stored setting, as "|guide_3:1|guidekey_3:12". Nothing in it can be escaped, so
// keys with "|" or ":" and values with "|" are refused with a warning.
class DataRecord_Default : public IDataRecord {
public:
    void Init() override;
    void Reset() override;
    void Save() override;

    bool GetBool(std::string_view key, bool defaultValue) override;
    std::string GetString(std::string_view key, std::string_view defaultValue) override;
    float GetFloat(std::string_view key, float defaultValue) override;
    int GetInt(std::string_view key, int defaultValue) override;

    void SetString(std::string_view key, std::string_view value) override;
    void SetBool(std::string_view key, bool value) override;
    void SetFloat(std::string_view key, float value) override;
    void SetInt(std::string_view key, int value) override;
    void AddInt(std::string_view key, int offset) override;

private:
    struct RecordCell {
        std::string m_Key;
        std::string m_Value;
    };
    RecordCell* Find(std::string_view key);

    std::vector<RecordCell> m_DataMap; // in the order in which keys were first set
    bool m_IsMapDirty = false;
};

} // namespace Tovin
