#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/config_asset.h"
#include "engine/audio/audio_clip.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// An authored list of clips, to be found by name or drawn at random.
class AudioClipData : public Engine::ConfigAsset {
public:
    using Clip = Ref<Engine::AudioClip>;

    // Nothing when there is none of that name.
    Clip Find(std::string_view clipName);
    Clip GetAudioClip(int index) const { return m_AudioClips.at(static_cast<size_t>(index)); }
    // The list must not be empty.
    Clip GetRandomClip() const;

    // Nothing happens for a name that is there already. Before the first Find, the first one added takes the
    // place of the authored list.
    void AddAudioClip(const Clip& clip);
    void ClearAllData();
    // By the number after the last "_": "step_2" before "step_10".
    void SortAsFileName();

    const std::vector<Clip>& audioClipList() const { return m_AudioClips; }
    bool isEmpty() const { return m_AudioClips.empty(); }

    template <class V> void Fields(V& v) { v("m_AudioClips", m_AudioClips); }

private:
    std::vector<Clip> m_AudioClips;
    std::map<std::string, Clip, std::less<>> m_AudioMap;
};

} // namespace Tovin
