/*
 * Turns the lines of a recipe into instruments and notes timed in seconds. Recipe::Read hands one
 * line after another to a single Reader, which takes it apart with Words and keeps the tempo, the
 * looseness and the current instrument for the lines that follow, so the order of lines matters.
 * Each file gets a new Reader, while the Recipe goes on growing, so a later file can play the
 * instruments of an earlier one. Faults are thrown without a place, and Read puts the file and
 * line in front.
 */
#include "recipe.h"

#include <cctype>
#include <cmath>
#include <fstream>
#include <optional>
#include <random>
#include <sstream>
#include <stdexcept>

namespace {

// The whole text must be a number: of "12x" stod reads two characters of three, so it is refused.
double ToNumber(const std::string& text) {
    size_t end = 0;
    double number = 0;
    try {
        number = std::stod(text, &end);
    } catch (const std::exception&) {
        end = 0;
    }
    if (end == 0 || end != text.size()) throw std::runtime_error("'" + text + "' is not a number");
    return number;
}

// "F#4" or plain hertz.
double ToPitch(const std::string& text) {
    static const std::map<char, int> steps{{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5},
                                           {'G', 7}, {'A', 9}, {'B', 11}};
    const auto step = text.empty() ? steps.end() : steps.find(text[0]);
    // Anything that doesn't begin with a capital from A to G has to be hertz; empty text ends up
    // here too and is refused.
    if (step == steps.end()) return ToNumber(text);
    int semitones = step->second;
    size_t next = 1;
    // Signs add up: "Bbb3" is 11 - 2 = 9 semitones, the same as "A3".
    for (; next < text.size() && (text[next] == '#' || text[next] == 'b'); ++next)
        semitones += text[next] == '#' ? 1 : -1;
    const double octave = ToNumber(text.substr(next));
    // Counted from A4, which is 440 hertz: "F#4" has 5 + 1 = 6 semitones, so 440 * 2^(-3/12),
    // about 370.
    return 440 * std::exp2((semitones - 9) / 12.0 + octave - 4);
}

std::vector<std::string> Split(const std::string& text, char at) {
    std::vector<std::string> parts;
    std::stringstream stream(text);
    for (std::string part; std::getline(stream, part, at);) parts.push_back(part);
    return parts;
}

// The words of one line of a recipe, taken from the left.
class Words {
public:
    // A remark needs a blank before its "#", or the sharp in "F#4" would begin one.
    explicit Words(const std::string& line) : m_Stream(line.substr(0, line.find(" #"))) {
        if (!line.empty() && line[0] == '#') m_Stream.str("");
    }
    std::optional<std::string> Next() {
        std::string word;
        return m_Stream >> word ? std::optional(word) : std::nullopt;
    }
    std::string Text() {
        if (const auto word = Next()) return *word;
        throw std::runtime_error("something is missing at the end of the line");
    }
    double Number() { return ToNumber(Text()); }
    // Only the end of the line brings the default; a word that isn't a number still throws.
    double Number(double otherwise) {
        const auto word = Next();
        return word ? ToNumber(*word) : otherwise;
    }

private:
    std::istringstream m_Stream;
};

class Reader {
public:
    explicit Reader(Recipe& recipe) : m_Recipe(recipe) {}

    void ReadLine(const std::string& line) {
        Words words(line);
        const auto command = words.Next();
        if (!command) return;
        // A map doesn't move its elements, so this pointer and those in the notes stay good as
        // instruments are added. Naming an instrument again reopens it, and what is changed then
        // also holds for notes already written with it.
        if (*command == "instrument") m_Instrument = &m_Recipe.instruments[words.Text()];
        else if (*command == "tempo") m_Beat = 60 / words.Number();
        else if (*command == "loop") m_Recipe.loop = words.Number() * m_Beat;
        else if (*command == "phrase") m_Recipe.phrase = words.Number() * m_Beat;
        else if (*command == "loudness") m_Recipe.loudness = words.Number();
        else if (*command == "drive") m_Recipe.drive = words.Number();
        else if (*command == "loose") m_Looseness = words.Number();
        else if (*command == "room") {
            m_Recipe.room = words.Number();
            m_Recipe.roomDecay = words.Number();
        } else if (*command == "play") Play(words);
        else if (m_Instrument) ReadTrait(*m_Instrument, *command, words);
        else throw std::runtime_error("unknown word '" + *command + "'");
        if (const auto rest = words.Next()) throw std::runtime_error("'" + *rest + "' is too much");
    }

private:
    static void ReadTrait(Instrument& instrument, const std::string& trait, Words& words) {
        // One after the other, as a call may evaluate its arguments in any order.
        const double first = words.Number();
        if (trait == "attack") instrument.attack = first;
        else if (trait == "release") instrument.release = first;
        else if (trait == "vibrato") instrument.vibrato = first;
        else if (trait == "pan") instrument.pan = first;
        else if (trait == "spread") instrument.spread = first;
        else if (trait == "partial") {
            const double level = words.Number();
            instrument.partials.push_back({first, level, words.Number()});
        } else if (trait == "string") {
            const double decay = words.Number();
            instrument.strings.push_back({first, decay, words.Number()});
        } else if (trait == "noise") {
            const double decay = words.Number();
            const double from = words.Number();
            const double to = words.Number();
            // Only the width may be left out.
            instrument.noises.push_back({first, decay, from, to, words.Number(0.7)});
        } else throw std::runtime_error("unknown word '" + trait + "'");
    }

    // play INSTRUMENT VOLUME [at BEAT] [step BEATS] : NOTES
    void Play(Words& words) {
        const std::string name = words.Text();
        const auto instrument = m_Recipe.instruments.find(name);
        // Looked up with find, as [] would quietly make an empty instrument out of a misspelt
        // name.
        if (instrument == m_Recipe.instruments.end())
            throw std::runtime_error("no instrument '" + name + "'");
        const double volume = words.Number();
        // Both are in beats and become seconds only when a chord is added.
        double time = 0, step = 1;
        // "at" and "step" may come in either order. A missing ":" can't run on for ever, as Text
        // throws at the end of the line.
        for (std::string word = words.Text(); word != ":"; word = words.Text()) {
            if (word == "at") time = words.Number();
            else if (word == "step") step = words.Number();
            else throw std::runtime_error("expected 'at', 'step' or ':' instead of '" + word + "'");
        }

        // The first "|" sets the length that later ones must match: "C4 D4 | E4 F4 G4 |" fails at
        // the second, with 3 steps against 2. Steps after the last "|" aren't checked.
        int stepsInBar = 0, stepsInFirstBar = 0;
        // Where the latest chord begins in the notes. It is an index because adding notes may move
        // them. At the start and after a "." it is the end, so a "-" there lengthens nothing but
        // still takes its step.
        size_t held = m_Recipe.notes.size();
        while (const auto word = words.Next()) {
            if (*word == "|") {
                if (stepsInFirstBar == 0) stepsInFirstBar = stepsInBar;
                if (stepsInBar != stepsInFirstBar)
                    throw std::runtime_error("a bar has another length than the first");
                stepsInBar = 0;
                continue;
            }
            ++stepsInBar;
            if (*word == "-") {
                // Every note of the chord is held: at half a second a beat and step 1, "C4+E4 - -"
                // makes both last 1.5 seconds.
                for (size_t i = held; i < m_Recipe.notes.size(); ++i)
                    m_Recipe.notes[i].length += step * m_Beat;
            } else {
                held = m_Recipe.notes.size();
                if (*word != ".") AddChord(instrument->second, *word, time * m_Beat, step * m_Beat, volume);
            }
            time += step;
        }
    }

    // "C4", "C4+E4+G4", "C4>C5" gliding; a "!" behind it plays it louder, a "?" softer.
    void AddChord(const Instrument& instrument, std::string word, double time, double length, double volume) {
        // The mark belongs to the whole chord and must come off before the pitches are read; in
        // "C4!+E4" it would be left in the octave and refused.
        if (word.back() == '!') volume *= 1.4;
        if (word.back() == '?') volume *= 0.6;
        if (word.back() == '!' || word.back() == '?') word.pop_back();
        // Nobody plays like a clock.
        std::uniform_real_distribution<double> off(-1, 1);
        // Drawn once for the chord, so that its notes start together. A looseness of 0.01 shifts
        // them by up to 10 milliseconds and changes the volume by up to a tenth; nothing starts
        // before 0.
        time = std::max(time + m_Looseness * off(m_Random), 0.0);
        volume *= 1 + 10 * m_Looseness * off(m_Random);
        for (const std::string& note : Split(word, '+')) {
            // Without a ">" there is one part, first and last at once, so the pitch stays.
            const std::vector<std::string> pitches = Split(note, '>');
            m_Recipe.notes.push_back(
                {&instrument, time, length, volume, ToPitch(pitches.front()), ToPitch(pitches.back())});
        }
    }

    Recipe& m_Recipe;
    // Null until this file names an instrument; a trait before that is an unknown word.
    Instrument* m_Instrument = nullptr;
    // Seconds in a beat. "tempo 120" makes it 0.5, so "loop 16" after it is 8 seconds, but before
    // it 16.
    double m_Beat = 1;
    double m_Looseness = 0;
    // The fixed seed makes a recipe come out the same on each run.
    std::minstd_rand m_Random{1};
};

} // namespace

void Recipe::Read(const std::string& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error("can't read " + file);
    Reader reader(*this);
    int number = 0;
    for (std::string line; std::getline(stream, line);) {
        // Blank lines and remarks count too, so that the number in a message fits the file.
        ++number;
        try {
            reader.ReadLine(line);
        } catch (const std::exception& error) {
            throw std::runtime_error(file + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}
