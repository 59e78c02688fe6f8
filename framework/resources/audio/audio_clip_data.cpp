/*
 * Keeps clips in a list for order and random choice, and in a map for names, which the first
 * search fills from the list.
 */
#include "framework/resources/audio/audio_clip_data.h"

#include <algorithm>

#include "framework/core/maths/random_helper.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {

static const Engine::RegisterConfigAsset<AudioClipData> registeredAudioClipData;

AudioClipData::Clip AudioClipData::Find(std::string_view clipName) {
    if (m_AudioMap.empty()) {
        // Of several clips with one name the last is found, whereas AddAudioClip keeps the first.
        for (const Clip& clip : m_AudioClips)
            if (clip) m_AudioMap[clip->Name()] = clip;
    }
    const auto found = m_AudioMap.find(clipName);
    return found == m_AudioMap.end() ? nullptr : found->second;
}

AudioClipData::Clip AudioClipData::GetRandomClip() const {
    return GetAudioClip(RandomHelper::Range(0, static_cast<int>(m_AudioClips.size())));
}

void AudioClipData::AddAudioClip(const Clip& clip) {
    if (!clip) return;
    // An empty map means that no search has filled it. Adding c to the authored a, b gives just c,
    // but after a Find it gives a, b, c.
    if (m_AudioMap.empty()) m_AudioClips.clear();
    if (m_AudioMap.try_emplace(clip->Name(), clip).second) m_AudioClips.push_back(clip);
}

void AudioClipData::ClearAllData() {
    m_AudioClips.clear();
    m_AudioMap.clear();
}

void AudioClipData::SortAsFileName() {
    const auto numberOf = [](const Clip& clip) {
        const std::string& name = clip->Name();
        // Without a "_", rfind gives npos, and npos + 1 wraps to 0, so the whole name is read.
        return Helper::String2Int(name.substr(name.rfind('_') + 1));
    };
    std::stable_sort(m_AudioClips.begin(), m_AudioClips.end(),
                     [&](const Clip& a, const Clip& b) { return numberOf(a) < numberOf(b); });
}

} // namespace Tovin
