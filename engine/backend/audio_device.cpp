#include "engine/backend/audio_device.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <memory>
#include <mutex>
#include <stdexcept>

#include "engine/base/console.h"

namespace Engine {
namespace {

std::mutex s_Lock; // of the device, which decoding on any thread needs
bool s_IsOpen = false;

bool OpenDriver(const char* name) {
    // About 12 ms from a tap to its sound.
    constexpr int kBufferFrames = 512;
    if (name) SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, name, SDL_HINT_OVERRIDE);
    s_IsOpen = Mix_OpenAudioDevice(Mixer::kRate, AUDIO_S16SYS, 2, kBufferFrames, nullptr, 0) == 0;
    // A driver without a device would stay and keep the next one out.
    if (!s_IsOpen) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return s_IsOpen;
}

} // namespace

void AudioDevice::Open() {
    Close();
    const std::lock_guard guard(s_Lock);
    if (!OpenDriver(nullptr)) {
        Console::Info("Playing without sound, as there is no device for it");
        return;
    }
    Mixer::SetHeard(true);
    Mix_HookMusic(
        [](void*, Uint8* stream, int length) {
            Mixer::Mix({reinterpret_cast<int16_t*>(stream), static_cast<size_t>(length) / sizeof(int16_t)});
        },
        nullptr);
}

void AudioDevice::Close() {
    const std::lock_guard guard(s_Lock);
    if (!s_IsOpen) return;
    Mixer::SetHeard(false);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    s_IsOpen = false;
}

Samples AudioDevice::Decode(std::string_view file) {
    const std::lock_guard guard(s_Lock);
    // The decoder wants a device to decode for; SDL has one that plays to nobody.
    if (!s_IsOpen && !OpenDriver("dummy")) throw std::runtime_error(Mix_GetError());
    const std::unique_ptr<SDL_RWops, int (*)(SDL_RWops*)> reader(
        SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), SDL_RWclose);
    const std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(Mix_LoadWAV_RW(reader.get(), 0),
                                                                 Mix_FreeChunk);
    if (!chunk) throw std::runtime_error(std::string("not a sound that can be played: ") + Mix_GetError());
    const auto* samples = reinterpret_cast<const int16_t*>(chunk->abuf);
    return Samples(samples, samples + chunk->alen / sizeof(int16_t) / 2 * 2);
}

} // namespace Engine
