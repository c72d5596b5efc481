// Music for tools/sounds.cpp: a score, and the recorded instruments that play it. How scores are written
// stands at the head of the shared sounds.txt.
#pragma once
#include <array>
#include <map>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

constexpr int rate = 44100;

using Words = std::vector<std::string>;

struct Frame {
    float left = 0, right = 0;
    Frame operator+(Frame other) const { return {left + other.left, right + other.right}; }
    Frame operator*(float factor) const { return {left * factor, right * factor}; }
};
using Wave = std::vector<Frame>;

struct Fault : std::runtime_error {
    using runtime_error::runtime_error;
};

Words split(const std::string& text); // a quoted text is one word, and keeps its first quotation mark
double number(const std::string& word);

struct Instrument;

struct Chord {
    int root;
    std::array<int, 7> steps;
};

struct Note {
    double start, length; // in beats
    int pitch;            // as a MIDI note
    const Instrument* instrument;
    float loudness;
    size_t strummed; // how many notes of the same stroke sound before it
};

// Notes in time, read from a score system by system.
class Score {
public:
    Score(const Words& head, const Words& lines);
    Wave play() const;
    size_t frames() const { return frameAt(length); }

private:
    struct Part {
        std::string name;
        const Instrument* instrument; // none for chords and tempo
        float loudness;
        std::vector<Words> bars;
    };
    static Part parse(const std::string& line);
    void addSystem(std::span<const std::string> system);
    void addPart(const Part& part, size_t bars);
    void addChord(double beat, std::string cell);
    void addNotes(double beat, double step, std::string cell, const Part& part, float loudness);
    int pitch(std::string tone, double beat, const Instrument& instrument) const;
    size_t frameAt(double beat) const;

    double beats, length = 0; // in a bar, in all
    bool swing;
    std::map<double, double> tempo; // beats in a minute, from which beat on
    std::map<double, Chord> chords;
    std::vector<Note> notes;
};
