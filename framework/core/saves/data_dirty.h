#pragma once

#include <utility>

namespace Tovin {

// Whether anything in a save file changed since it was last written. One for each file, as long as the
// process.
class DataDirtyRecorder {
public:
    void SetIsDirty(bool isDirty) { m_IsDirty = isDirty; }
    bool GetIsDirty() const { return m_IsDirty; }

private:
    bool m_IsDirty = false;
};

// Base of every part of a save: whichever part changes marks the whole file.
class DataDirtyHandler {
public:
    virtual ~DataDirtyHandler() = default;

    // Hears at once of what changed while there was none.
    virtual void SetDirtyRecorder(DataDirtyRecorder* recorder) {
        m_Recorder = recorder;
        if (m_Recorder && std::exchange(m_HasUnheardChange, false)) m_Recorder->SetIsDirty(true);
    }
    void SetDataDirty() { Mark(true); }
    void ResetDataDirty() { Mark(false); }
    bool GetIsDataDirty() const { return m_Recorder && m_Recorder->GetIsDirty(); }

protected:
    DataDirtyRecorder* m_Recorder = nullptr;

private:
    void Mark(bool isDirty) {
        if (m_Recorder) m_Recorder->SetIsDirty(isDirty);
        else m_HasUnheardChange = isDirty;
    }

    bool m_HasUnheardChange = false;
};

// The root of one save file. Its constructor attaches the file's recorder; OnDataLoadFinish hands it on.
class IDataClass : public DataDirtyHandler {
public:
    // Fills a fresh object with what a new player has.
    virtual void InitWithEmptyData() {}
    // After every load or reset.
    virtual void OnDataLoadFinish() {}
};

} // namespace Tovin
