#pragma once

#include <map>
#include <string>
#include <vector>

// How one instrument makes a note. Levels are shares of full loudness, times seconds, pitches hertz. A decay
// is the time in which the tone dies away; 0 holds it for as long as the note is written.
struct Instrument {
    struct Partial {
        double ratio; // to the note's pitch
        double level;
        double decay;
    };
    struct String {
        double level;
        double decay;
        double brightness; // 0 dull to 1 bright
    };
    struct Noise {
        double level;
        double decay;
        double from, to; // the centre of its band, gliding
        double width;    // 0.1 whistles, 1 hisses
    };
    std::vector<Partial> partials;
    std::vector<String> strings;
    std::vector<Noise> noises;
    double attack = 0.002;
    double release = 0; // after the note's written length; 0 lets it ring
    double vibrato = 0; // in semitones
    double pan = 0;     // -1 left to 1 right
    double spread = 0;  // in cents, how far left and right are out of tune
};

struct Note {
    const Instrument* instrument;
    double time;   // seconds
    double length; // seconds
    double volume;
    double from, to; // pitch, gliding over the length
};

// A sound in writing; content/resources/Audio/README.md tells the language.
struct Recipe {
    std::map<std::string, Instrument> instruments;
    std::vector<Note> notes;
    double loop = 0;   // seconds; 0 for a sound that ends
    double phrase = 0; // seconds; how often a tune can be taken up
    double drive = 0;  // decibels by which it is played into saturation
    double room = 0;   // share of the echo
    double roomDecay = 1;
    double loudness = 0; // decibels above what is usual

    // Adds what the file says. Throws a std::runtime_error that names the file and line of a fault.
    void Read(const std::string& file);
};
