#include "synth.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>
#include <random>

namespace {

constexpr double kTurn = 2 * std::numbers::pi;
constexpr double kSilence = 6.9; // e^-6.9 is 60 decibels down

// From 1 to silence over the decay; 0 stays at 1.
double Decayed(double time, double decay) { return decay > 0 ? std::exp(-kSilence * time / decay) : 1; }

// One note on its way into the sound.
class Player {
public:
    Player(Sound& sound, const Recipe& recipe, const Note& note)
        : m_Sound(sound),
          m_Loops(recipe.loop > 0),
          m_Note(note),
          m_Instrument(*note.instrument),
          // The note's own, so that it sounds the same whatever else is played.
          m_Random(static_cast<unsigned>(note.time * 1000 + note.from)) {}

    void Play() {
        for (const auto& partial : m_Instrument.partials) AddPartial(partial);
        for (const auto& string : m_Instrument.strings) AddString(string);
        for (const auto& noise : m_Instrument.noises) AddNoise(noise);
    }

private:
    size_t FramesOf(double decay) const {
        double seconds = decay > 0 ? decay : m_Note.length + m_Instrument.release;
        if (m_Instrument.release > 0) seconds = std::min(seconds, m_Note.length + m_Instrument.release);
        return static_cast<size_t>(seconds * kRate);
    }

    // The share of the note that is heard at that time, apart from its decay.
    double Envelope(double time) const {
        double share = m_Note.volume;
        if (time < m_Instrument.attack)
            share *= 0.5 - 0.5 * std::cos(std::numbers::pi * time / m_Instrument.attack);
        const double over = time - m_Note.length;
        if (m_Instrument.release > 0 && over > 0) {
            const double left = std::max(1 - over / m_Instrument.release, 0.0);
            share *= left * left;
        }
        return share;
    }

    double PitchAt(double time) const {
        const double part = std::clamp(time / m_Note.length, 0.0, 1.0);
        double pitch = m_Note.from * std::pow(m_Note.to / m_Note.from, part);
        if (m_Instrument.vibrato > 0) {
            // Sets in late, as a singer's does.
            const double depth = m_Instrument.vibrato * std::min(time / 0.4, 1.0);
            pitch *= std::exp2(depth * std::sin(kTurn * 5 * time) / 12);
        }
        return pitch;
    }

    // Calls make(time, side) for each sample and adds it at its place. Without spread both sides are one.
    template <class Make> void Add(double decay, Make make) {
        const double angle = (m_Instrument.pan + 1) * std::numbers::pi / 4;
        const double gains[] = {std::cos(angle) * std::numbers::sqrt2, std::sin(angle) * std::numbers::sqrt2};
        const size_t count = FramesOf(decay);
        size_t at = static_cast<size_t>(m_Note.time * kRate);
        if (!m_Loops && m_Sound.size() < at + count) m_Sound.resize(at + count);
        for (size_t i = 0; i < count; ++i, ++at) {
            const double time = static_cast<double>(i) / kRate;
            // A short fade at the very end, where the tone is all but gone.
            const double end = std::min(static_cast<double>(count - i) / 200, 1.0);
            const double share = Envelope(time) * Decayed(time, decay) * end;
            const Frame made = make(time);
            if (m_Loops) at %= m_Sound.size();
            for (int side : {0, 1}) m_Sound[at][side] += share * gains[side] * made[side];
        }
    }

    void AddPartial(const Instrument::Partial& partial) {
        if (PitchAt(0) * partial.ratio > 0.45 * kRate) return;
        const double apart = std::exp2(m_Instrument.spread / 2400);
        std::complex<double> left = 1, right = 1, turnLeft, turnRight;
        const bool isSteady = m_Note.from == m_Note.to && m_Instrument.vibrato == 0;
        const auto tune = [&](double time) {
            const double turn = kTurn * PitchAt(time) * partial.ratio / kRate;
            turnLeft = std::polar(1.0, turn * apart);
            turnRight = std::polar(1.0, turn / apart);
        };
        tune(0);
        int untilTuned = 0;
        Add(partial.decay, [&](double time) -> Frame {
            if (!isSteady && untilTuned-- == 0) {
                tune(time);
                untilTuned = 15;
            }
            left *= turnLeft;
            right *= turnRight;
            return {partial.level * left.imag(), partial.level * right.imag()};
        });
    }

    // A delay as long as the string, whose content loses its edges each time round.
    void AddString(const Instrument::String& string) {
        // Half a sample passes in the smoothing, the part of one that the delay can't make in a filter below.
        const double period = kRate / PitchAt(0) - 0.5;
        std::vector<double> line(static_cast<size_t>(period - 0.3));
        const double part = period - static_cast<double>(line.size());
        std::uniform_real_distribution<double> pluck(-1, 1);
        double soft = 0;
        for (double& sample : line)
            sample = soft += (pluck(m_Random) - soft) * (0.1 + 0.9 * string.brightness);
        const double loss = std::exp(-kSilence / (PitchAt(0) * string.decay));
        double last = 0, lastSmooth = 0, tuned = 0;
        size_t at = 0;
        Add(string.decay, [&](double) -> Frame {
            const double sample = line[at];
            const double smooth = 0.5 * (sample + last);
            last = sample;
            // An allpass filter delays by a part of a sample and leaves the loudness alone.
            const double k = (1 - part) / (1 + part);
            tuned = k * smooth + lastSmooth - k * tuned;
            lastSmooth = smooth;
            line[at] = tuned * loss;
            at = (at + 1) % line.size();
            return {string.level * sample, string.level * sample};
        });
    }

    void AddNoise(const Instrument::Noise& noise) {
        std::uniform_real_distribution<double> hiss(-1, 1);
        // Two filters in a row for each side, or too much would hiss beside the band.
        struct Filter {
            double low = 0, band = 0;
            double Pass(double in, double f, double width) {
                low += f * band;
                band += f * (in - low - width * band);
                return band * width;
            }
        } filters[2][2];
        const double glide = noise.decay > 0 ? noise.decay : m_Note.length;
        Add(noise.decay, [&](double time) -> Frame {
            const double center = noise.from * std::pow(noise.to / noise.from, std::min(time / glide, 1.0));
            const double f = 2 * std::sin(std::numbers::pi * std::min(center, 0.15 * kRate) / kRate);
            // A narrow band lets little through; this makes up for it.
            const double gain =
                noise.level * 1.4 * std::sqrt(kRate / (2 * noise.width * std::max(center, 20.0)));
            Frame frame;
            for (int side : {0, 1}) {
                auto& [first, second] = filters[side];
                frame[side] = gain * second.Pass(first.Pass(hiss(m_Random), f, noise.width), f, noise.width);
            }
            return frame;
        });
    }

    Sound& m_Sound;
    const bool m_Loops;
    const Note& m_Note;
    const Instrument& m_Instrument;
    std::minstd_rand m_Random;
};

// Eight delays that feed each other: the more often a sound has been round, the denser and duller it is.
class Room {
public:
    explicit Room(double decay) {
        constexpr int kLengths[kCount] = {1123, 1307, 1511, 1733, 1949, 2203, 2459, 2749};
        for (int i = 0; i < kCount; ++i) {
            m_Lines[i].assign(kLengths[i], 0);
            m_Losses[i] = std::exp(-kSilence * kLengths[i] / (decay * kRate));
        }
    }

    Frame Echo(const Frame& in) {
        std::array<double, kCount> out;
        double sum = 0;
        for (int i = 0; i < kCount; ++i) {
            const double delayed = m_Lines[i][m_At[i]];
            m_Dull[i] += 0.45 * (delayed - m_Dull[i]);
            sum += out[i] = m_Dull[i] * m_Losses[i];
        }
        Frame echo{0, 0};
        for (int i = 0; i < kCount; ++i) {
            // Reflecting at the mean keeps the energy and mixes all delays with each other.
            m_Lines[i][m_At[i]] = out[i] - 2 * sum / kCount + in[i % 2];
            m_At[i] = (m_At[i] + 1) % m_Lines[i].size();
            echo[i % 2] += (i & 2 ? -1 : 1) * out[i];
        }
        return echo;
    }

private:
    static constexpr int kCount = 8;
    std::array<std::vector<double>, kCount> m_Lines;
    std::array<size_t, kCount> m_At{};
    std::array<double, kCount> m_Losses{}, m_Dull{};
};

// As through a loudspeaker at its limit: peaks are squashed, so that the body behind them comes through, and
// deep tones get overtones, by which they are heard where they can't be played.
void Drive(Sound& sound, const Recipe& recipe) {
    if (recipe.drive == 0) return;
    const double gain = std::pow(10, recipe.drive / 20) / Peak(sound);
    for (Frame& frame : sound)
        for (double& side : frame) side = std::tanh(gain * side);
}

void AddRoom(Sound& sound, const Recipe& recipe) {
    if (recipe.room == 0) return;
    Room room(recipe.roomDecay);
    // A loop begins with the echo of its own end.
    if (recipe.loop > 0)
        for (const Frame& frame : sound) room.Echo(frame);
    else sound.resize(sound.size() + static_cast<size_t>(recipe.roomDecay * kRate));
    for (Frame& frame : sound) {
        const Frame echo = room.Echo(frame);
        for (int side : {0, 1}) frame[side] += recipe.room * echo[side];
    }
}

} // namespace

double Peak(const Sound& sound) {
    double peak = 0;
    for (const Frame& frame : sound) peak = std::max({peak, std::abs(frame[0]), std::abs(frame[1])});
    return peak;
}

Sound Render(const Recipe& recipe) {
    Sound sound(static_cast<size_t>(recipe.loop * kRate + 0.5));
    for (const Note& note : recipe.notes) Player(sound, recipe, note).Play();
    Drive(sound, recipe);
    AddRoom(sound, recipe);
    return sound;
}
