#pragma once

#include <concepts>
#include <memory>
#include <string>

#include "engine/base/type_name.h"
#include "engine/storage/kept_file.h"
#include "framework/core/args.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/saves/data_dirty.h"
#include "framework/core/saves/serialize_helper.h"
#include "framework/core/time/timer.h"

namespace Tovin {

// Where save files lie and what they are called.
class SaveFiles {
public:
    // With a slash at the end; made when missing.
    static std::string Folder();
    // The class's full name as a number, or as it is for files that aren't enciphered.
    static std::string NameOf(const std::string& typeName, bool encry);
};

// Keeps one save file: the object T with all that belongs to it. It stays in memory as long as the process;
// the file is read once, and written when something changed.
//
//     class GameDataHandler : public DataClassHandler<GameData> { ... };
template <std::derived_from<IDataClass> T> class DataClassHandler {
public:
    static constexpr bool ENCRY = true;

    // Nothing before Load.
    static T* data() { return m_Data.get(); }

    // What can't be used is put aside, and the save before it taken. Without any this is a new player's data.
    static void Load() {
        if (m_Data) return;
        using enum Engine::KeptFile::State;
        const auto state = Engine::KeptFile::Read(dataFilePath(), &DataClassHandler::Read);
        m_IsFileLeftAlone = state == LeftAlone;
        if (state == Restored) m_Data->SetDataDirty();
        else if (state != Whole) ResetAsNew();
    }

    // Does nothing while nothing changed, unless forced. What can't be written is tried again by the next
    // save. A file that was there but out of reach at the start may hold all of the player's progress: it is
    // never written over.
    static void Save(bool force = false) {
        FinishWriting();
        if (!IsToBeSaved(force)) return;
        if (SerializeHelper::SerializeJson(dataFilePath(), m_Data.get(), ENCRY)) m_Data->ResetDataDirty();
        else NoteFailure();
    }
    // The same without waiting for the disk, for saves that only the time asks for.
    static void SaveInBackground(bool force = false) {
        FinishWriting();
        if (!IsToBeSaved(force)) return;
        m_Data->ResetDataDirty();
        SerializeHelper::SerializeJson(dataFilePath(), m_Data.get(), ENCRY, m_Writing);
    }

    // A new player's data; the file follows with the next save.
    static void ResetAsNew() {
        m_Data = std::make_unique<T>();
        m_Data->InitWithEmptyData();
        m_Data->SetDataDirty();
        m_Data->OnDataLoadFinish();
    }

    // Saves what changed whenever the game goes to the background or quits, and every three minutes.
    static bool autoSave() { return m_AutoSave; }
    static void SetAutoSave(bool on) {
        if (m_AutoSave == on) return;
        m_AutoSave = on;
        const OnEvent onPause = Engine::Bind<&DataClassHandler::OnPause>();
        const OnEvent onQuit = Engine::Bind<&DataClassHandler::OnQuit>();
        if (on) {
            EventSystem::S->Register(EngineEventID::OnAfterApplicationPauseChange, onPause);
            EventSystem::S->Register(EngineEventID::OnApplicationQuit, onQuit);
            if (m_AutoSaveTimer <= 0)
                m_AutoSaveTimer =
                    Timer::S->Post2Really(Engine::Bind<&DataClassHandler::OnTimer>(), kSaveInterval, -1);
        } else {
            EventSystem::S->UnRegister(EngineEventID::OnAfterApplicationPauseChange, onPause);
            EventSystem::S->UnRegister(EngineEventID::OnApplicationQuit, onQuit);
            if (m_AutoSaveTimer > 0 && Timer::S) Timer::S->Cancel(m_AutoSaveTimer);
            m_AutoSaveTimer = -1;
        }
    }
    static void EnableAutoSave() { SetAutoSave(true); }
    static void DisableAutoSave() { SetAutoSave(false); }

    // Ends the file's name, if set before the path is first asked for.
    static void SetFileNameKey(std::string key) { m_FileNameKey = std::move(key); }
    static const std::string& dataFilePath() {
        if (m_FileName.empty()) m_FileName = GetDataFilePathByType<T>() + m_FileNameKey;
        return m_FileName;
    }
    template <class Type> static std::string GetDataFilePathByType() {
        return persistentDataPath4Recorder() + SaveFiles::NameOf(Engine::TypeName<Type>(), ENCRY);
    }
    static const std::string& persistentDataPath4Recorder() {
        if (m_PersistentDataPath4Recorder.empty()) m_PersistentDataPath4Recorder = SaveFiles::Folder();
        return m_PersistentDataPath4Recorder;
    }

    // As at the start of the process, for tests that play several games in one.
    static void Forget() {
        m_Writing.Finish();
        SetAutoSave(false);
        m_Data.reset();
        m_IsFileLeftAlone = false;
        m_AutoSaveTimer = 0;
        m_FileName.clear();
        m_FileNameKey.clear();
        m_PersistentDataPath4Recorder.clear();
    }

private:
    static constexpr float kSaveInterval = 180;

    static bool Read(const std::string& path, bool* wasOutOfReach) {
        m_Data = SerializeHelper::DeserializeJson<T>(path, ENCRY, wasOutOfReach);
        try {
            if (m_Data) m_Data->OnDataLoadFinish();
        } catch (...) {
            Log::e(std::current_exception());
            m_Data.reset();
        }
        return m_Data != nullptr;
    }
    static void OnPause(int, Args args) {
        if (args.Get<bool>(0)) Save();
    }
    static void OnQuit(int, Args) { Save(); }
    static void OnTimer(int) { SaveInBackground(); }

    static bool IsToBeSaved(bool force) {
        return m_Data && !m_IsFileLeftAlone && (force || m_Data->GetIsDataDirty());
    }
    static void FinishWriting() {
        if (!m_Writing.Finish()) NoteFailure();
    }
    static void NoteFailure() {
        m_Data->SetDataDirty();
        Engine::SaveTroubles::Report(Engine::SaveTrouble::NotWritten);
    }

    static inline std::unique_ptr<T> m_Data;
    static inline Engine::BackgroundWrite m_Writing;
    static inline std::string m_FileName, m_FileNameKey, m_PersistentDataPath4Recorder;
    static inline bool m_IsFileLeftAlone = false;
    static inline bool m_AutoSave = false;
    static inline int m_AutoSaveTimer = 0;
};

} // namespace Tovin
