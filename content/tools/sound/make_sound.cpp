// Makes a sound file from recipes: make_sound OUTPUT.wav RECIPE...
// Later recipes may use the instruments of earlier ones.

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <stdexcept>

#include "recipe.h"
#include "synth.h"

namespace {

double FromDecibels(double decibels) { return std::pow(10, decibels / 20); }

// As the ear takes it, which hardly minds the lowest tones and much the high ones: the mean of the loudest
// moment, or of the whole where that is longer than a moment and repeats.
double Loudness(const Sound& sound, bool isLoop) {
    const size_t moment = isLoop ? sound.size() : static_cast<size_t>(0.3 * kRate);
    std::vector<double> power;
    Frame low{}, middle{};
    for (const Frame& frame : sound) {
        double sum = 0;
        for (int side : {0, 1}) {
            low[side] += 0.02 * (frame[side] - low[side]);
            middle[side] += 0.25 * (frame[side] - middle[side]);
            const double heard = frame[side] - low[side] + 0.6 * (frame[side] - middle[side]);
            sum += heard * heard / 2;
        }
        power.push_back(sum);
    }
    double sum = 0, loudest = 0;
    for (size_t i = 0; i < power.size(); ++i) {
        sum += power[i];
        if (i >= moment) sum -= power[i - moment];
        loudest = std::max(loudest, sum);
    }
    return std::sqrt(loudest / static_cast<double>(moment));
}

double Peak(const Sound& sound) {
    double peak = 0;
    for (const Frame& frame : sound) peak = std::max({peak, std::abs(frame[0]), std::abs(frame[1])});
    return peak;
}

void CutSilence(Sound& sound) {
    const double audible = Peak(sound) * FromDecibels(-45);
    while (!sound.empty() && std::max(std::abs(sound.back()[0]), std::abs(sound.back()[1])) < audible)
        sound.pop_back();
    const size_t fade = std::min(sound.size(), static_cast<size_t>(0.05 * kRate));
    for (size_t i = 0; i < fade; ++i) {
        for (double& side : sound[sound.size() - 1 - i])
            side *= static_cast<double>(i) / static_cast<double>(fade);
    }
}

// All effects are equally loud, and music lies behind them. A short hard one is held back by its peak: what
// the ear takes for quiet would still be a blow. Five at once fit without being cut.
void Level(Sound& sound, const Recipe& recipe) {
    const bool isLoop = recipe.loop > 0;
    const double wanted = FromDecibels((isLoop ? -33 : -25) + recipe.loudness);
    const double gain =
        std::min(wanted / Loudness(sound, isLoop), FromDecibels(-11 + recipe.loudness) / Peak(sound));
    for (Frame& frame : sound)
        for (double& side : frame) side *= gain;
}

void Write(const Sound& sound, const std::string& file) {
    std::string bytes;
    const auto put = [&bytes](auto value) {
        for (size_t i = 0; i < sizeof value; ++i) bytes += static_cast<char>(value >> (8 * i));
    };
    const auto size = static_cast<uint32_t>(sound.size() * 4);
    bytes += "RIFF";
    put(size + 36);
    bytes += "WAVEfmt ";
    put(uint32_t{16});
    put(uint16_t{1}); // plain samples
    put(uint16_t{2});
    put(uint32_t{kRate});
    put(uint32_t{kRate * 4});
    put(uint16_t{4});
    put(uint16_t{16});
    bytes += "data";
    put(size);
    for (const Frame& frame : sound)
        for (double side : frame) put(static_cast<int16_t>(std::lround(side * 32767)));
    std::ofstream stream(file, std::ios::binary);
    if (!stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush()) {
        throw std::runtime_error("can't write " + file);
    }
}

} // namespace

int main(int argc, char** argv) {
    try {
        if (argc < 3) throw std::runtime_error("usage: make_sound OUTPUT.wav RECIPE...");
        Recipe recipe;
        for (int i = 2; i < argc; ++i) recipe.Read(argv[i]);
        if (recipe.notes.empty()) throw std::runtime_error(std::string(argv[argc - 1]) + ": plays nothing");
        Sound sound = Render(recipe);
        if (recipe.loop == 0) CutSilence(sound);
        Level(sound, recipe);
        Write(sound, argv[1]);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
