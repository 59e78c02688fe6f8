/*
 * Starts, changes, pauses and stops looping voices while a second thread keeps mixing, and then
 * checks that silence is left.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/audio/mixer.h"

using namespace Engine;

TEST(Mixer, IsListenedToWhileTheGameGoesOn) {
    Mixer::SetHeard(true);
    std::jthread device([](std::stop_token stop) {
        Samples output(512);
        while (!stop.stop_requested()) Mixer::Mix(output);
    });
    for (int i = 0; i < 200; ++i) {
        // The last reference may go on the device's thread.
        const int voice = Mixer::Play(std::make_shared<Samples>(1000, i), {.isLooping = true});
        Mixer::Change(voice, {.volume = 0.5f, .isLooping = i % 2 == 0});
        if (i % 3 == 0) Mixer::SetPaused(i % 2 == 0);
        Mixer::Stop(voice);
    }
    device.request_stop();
    device.join();
    // The last such call in the loop, at i = 198, left the mixer paused; the fades have to run on
    // before silence can be checked.
    Mixer::SetPaused(false);
    Samples output(2 * Mixer::kRate); // until the loops have faded
    Mixer::Mix(output);
    EXPECT_EQ(output.back(), 0);
}
