// sounds PREFIX FOLDER sounds.txt
// Makes the sounds that a sounds.txt describes, and FOLDER/sounds.index with a line for each: seconds, file,
// name with the prefix. FluidSynth plays the scores, sox the effects; this program mixes, loops and levels
// them. How recipes are written stands at the head of the shared sounds.txt.
#include <flite/flite.h>
#include <fluidsynth.h>
#include <sox.h>
extern "C" cst_voice* register_cmu_us_slt(const char*);
extern "C" cst_voice* register_cmu_us_rms(const char*);

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <map>
#include <memory>
#include <random>
#include <set>
#include <span>
#include <sstream>
#include <utility>
#include <vector>

namespace {

constexpr int rate = 44100;

// In LUFS. What lasts is softer than what is over at once, and music is heard below both.
constexpr float effectLevel = -18.5, loopLevel = -21, musicLevel = -27.5, softer = -5;

using Words = std::vector<std::string>;

struct Frame {
    float left = 0, right = 0;
    Frame operator+(Frame other) const { return {left + other.left, right + other.right}; }
    Frame operator*(float factor) const { return {left * factor, right * factor}; }
};
using Wave = std::vector<Frame>;

struct Line {
    int number = 0;
    std::string text;
};

struct Sound {
    std::string name;
    bool loops = false, soft = false;
    double period = 0; // seconds after which a loop begins anew, 0 where it has no beat
    Line recipe;
    std::vector<Line> score; // the lines below the recipe, with an empty one between two systems

    bool isScore() const { return recipe.text.find("score") == recipe.text.find_first_not_of(' '); }
    bool isMusic() const { return isScore() && loops; }
};

int lineNow = 0; // what is read or played now, for complaints

struct Fault : std::runtime_error {
    using runtime_error::runtime_error;
};

Words operator+(Words words, const Words& more) {
    words.insert(words.end(), more.begin(), more.end());
    return words;
}

// A quoted text is one word and keeps its first quotation mark.
Words split(const std::string& text) {
    std::istringstream stream(text);
    Words words;
    while (!(stream >> std::ws).eof()) {
        const std::string mark(stream.peek() == '"' ? "\"" : "");
        std::string word;
        stream >> std::quoted(word);
        words.push_back(mark + word);
    }
    return words;
}

double number(const std::string& word) {
    char* end = nullptr;
    const double value = std::strtod(word.c_str(), &end);
    if (word.empty() || *end || value <= 0) throw Fault("\"" + word + "\" should be a number above 0");
    return value;
}

// ---- Sox

std::string complaint; // what it has said last

// Sends a sound through a chain of effects.
void pour(sox_format_t* from, const Words& effects, sox_format_t* to) {
    if (!from || !to) throw Fault("sox cannot open it: " + complaint);
    sox_effects_chain_t* chain = sox_create_effects_chain(&from->encoding, &to->encoding);
    sox_signalinfo_t signal = from->signal;
    const auto add = [&](const std::string& name, std::vector<char*> options) {
        const auto handler = sox_find_effect(name.c_str());
        if (!handler) throw Fault("sox has no effect \"" + name + "\"");
        sox_effect_t* effect = sox_create_effect(handler);
        complaint = "its numbers are wrong";
        if (sox_effect_options(effect, static_cast<int>(options.size()), options.data()) != SOX_SUCCESS ||
            sox_add_effect(chain, effect, &signal, &to->signal) != SOX_SUCCESS)
            throw Fault("sox refuses \"" + name + "\": " + complaint);
        std::free(effect);
    };
    add("input", {reinterpret_cast<char*>(from)});
    for (auto word = effects.begin(); word != effects.end();) {
        std::vector<char*> options;
        const std::string& name = *word;
        while (++word != effects.end() && !sox_find_effect(word->c_str()))
            options.push_back(const_cast<char*>(word->c_str()));
        add(name, options);
    }
    add("rate", {});
    add("channels", {});
    add("output", {reinterpret_cast<char*>(to)});
    sox_flow_effects(chain, nullptr, nullptr);
    sox_delete_effects_chain(chain);
    sox_close(from);
    sox_close(to);
}

const sox_encodinginfo_t floats = {SOX_ENCODING_FLOAT, 32,       0, sox_option_no, sox_option_no,
                                   sox_option_no,      sox_false};
const sox_signalinfo_t stereo = {rate, 2, 32, 0, nullptr}, silence = {rate, 1, 32, 0, nullptr};

sox_format_t* reader(const Wave& wave, sox_signalinfo_t signal = stereo) {
    return sox_open_mem_read(const_cast<Frame*>(wave.data()), wave.size() * sizeof(Frame), &signal, &floats,
                             "raw");
}

Wave sox(sox_format_t* source, const Words& effects) {
    constexpr int longest = 120;
    char* samples = nullptr;
    size_t size = 0;
    pour(source, effects + Words{"trim", "0", std::to_string(longest)},
         sox_open_memstream_write(&samples, &size, &stereo, &floats, "raw", nullptr));
    const auto frames = reinterpret_cast<const Frame*>(samples);
    Wave wave(frames, frames + size / sizeof(Frame));
    std::free(samples);
    if (wave.size() >= longest * rate) throw Fault("a part of it has no end: say how long it lasts");
    return wave;
}

// ---- Waves

float peak(const Wave& wave) {
    float highest = 1e-6f;
    for (auto [left, right] : wave) highest = std::max({highest, std::abs(left), std::abs(right)});
    return highest;
}

void scale(Wave& wave, float factor) {
    for (auto& frame : wave) frame = frame * factor;
}

void mix(Wave& wave, const Wave& layer, size_t start) {
    wave.resize(std::max(wave.size(), start + layer.size()));
    for (size_t i = 0; i < layer.size(); ++i) wave[start + i] = wave[start + i] + layer[i];
}

// Sends a wave through effects, with room for those that make it louder.
Wave through(Wave wave, const Words& effects) {
    scale(wave, 0.4f / peak(wave));
    return sox(reader(wave), effects);
}

// Begins a wave anew every `period` frames; what still sounds then rings on over its start.
void fold(Wave& wave, size_t period) {
    Wave loop(period);
    for (size_t i = 0; i < wave.size(); ++i) loop[i % period] = loop[i % period] + wave[i];
    wave = loop;
}

// Loops an even sound without a beat: its last part fades over into its first, where the two fit best. The
// loop starts where it crosses zero.
void blend(Wave& wave) {
    const size_t overlap = std::min<size_t>(wave.size() / 4, rate / 2);
    const size_t latest = wave.size() - overlap, earliest = latest - std::min<size_t>(overlap, 2000);
    size_t period = 0;
    float likeness = -2;
    for (size_t start = earliest; start <= latest; ++start) {
        float both = 0, head = 1e-9f, tail = 1e-9f;
        for (size_t i = 0; i < overlap; i += 4) {
            const float a = wave[i].left, b = wave[start + i].left;
            both += a * b, head += a * a, tail += b * b;
        }
        const float found = both / std::sqrt(head * tail);
        if (found > likeness) likeness = found, period = start;
    }
    for (size_t i = 0; i < overlap; ++i) {
        const float in = (static_cast<float>(i) + 0.5f) / static_cast<float>(overlap), out = 1 - in;
        const float even = 1 / std::sqrt(in * in + out * out + 2 * likeness * in * out);
        wave[i] = wave[i] * (in * even) + wave[period + i] * (out * even);
    }
    wave.resize(period);
    const auto rises = [](Frame a, Frame b) { return a.left <= 0 && b.left > 0; };
    std::rotate(wave.begin(), std::adjacent_find(wave.begin(), wave.end(), rises), wave.end());
}

// Cuts the silence around a sound, without a click at either end.
void trim(Wave& wave) {
    const float loudest = peak(wave);
    const auto above = [&](float share) {
        return [=](Frame f) { return std::max(std::abs(f.left), std::abs(f.right)) > share * loudest; };
    };
    wave.erase(std::find_if(wave.rbegin(), wave.rend(), above(0.003f)).base(), wave.end());
    wave.erase(wave.begin(), std::find_if(wave.begin(), wave.end(), above(0.01f)));
    const auto fade = [](auto frame, size_t frames) {
        for (size_t i = 0; i < frames; ++i, ++frame)
            *frame = *frame * (static_cast<float>(i) / static_cast<float>(frames));
    };
    fade(wave.begin(), std::min<size_t>(wave.size(), rate / 1000));
    fade(wave.rbegin(), std::min<size_t>(wave.size(), rate / 100));
}

// Brings the loudest stretch of so many seconds to a loudness as EBU R128 tells it. What is over at once is
// heard by its peak, too.
void level(Wave& wave, float loudness, double stretch) {
    scale(wave, 0.4f / peak(wave));
    const Wave heard = sox(reader(wave), {"treble", "4", "1681", "0.7q", "highpass", "38", "0.5q"});
    const size_t window = std::min(wave.size(), static_cast<size_t>(stretch * rate));
    const auto power = [&](size_t i) {
        const auto [left, right] = heard[i % heard.size()];
        return left * left + right * right;
    };
    double sum = 0, loudest = 1e-9;
    for (size_t i = 0; i < heard.size() + window; ++i) {
        sum += power(i) - (i < window ? 0 : power(i - window));
        if (i >= window) loudest = std::max(loudest, sum);
    }
    const double found = -0.7 + 10 * std::log10(loudest / static_cast<double>(window));
    scale(wave, std::pow(10.0f, (loudness - static_cast<float>(found)) / 20));
    const bool brief = window < 0.4 * rate;
    const auto amplitude = [&](float above) { return std::pow(10.0f, (loudness + above) / 20); };
    scale(wave, std::clamp(peak(wave), brief ? amplitude(9.5) : 0, amplitude(brief ? 14 : 17)) / peak(wave));
}

// ---- Music

struct Instrument {
    int bank, program; // in the sound font
    int lowest;        // the deepest root of its chords, as a MIDI note
    int volume;        // evens out how loud they were recorded, up to 127
    float side;        // where it stands, from -1 on the left to 1 on the right
    double ring = 0;   // seconds in which nobody damps a note after its end
};

// clang-format off
const std::map<std::string, Instrument> instruments = {
    {"piano", {0, 0, 48, 100, 0.15f}}, {"celesta", {0, 8, 60, 100, -0.2f, 0.6}},
    {"bells", {0, 9, 72, 102, 0.35f, 2}}, {"music-box", {0, 10, 60, 127, 0.1f, 2}},
    {"vibraphone", {0, 11, 53, 99, 0.2f, 0.3}}, {"marimba", {0, 12, 48, 87, -0.15f, 1}},
    {"accordion", {0, 21, 55, 95, 0.25f}}, {"guitar", {0, 24, 45, 85, 0.3f, 0.2}},
    {"ukulele", {8, 24, 60, 62, 0.2f, 0.2}}, {"bass", {0, 32, 33, 80, 0}}, {"cello", {0, 42, 36, 66, 0.2f}},
    {"pizzicato", {0, 45, 48, 112, -0.3f, 1}}, {"harp", {0, 46, 45, 88, -0.3f, 1}},
    {"strings", {0, 49, 48, 80, 0}}, {"horn", {0, 60, 48, 61, 0.3f}}, {"oboe", {0, 68, 60, 62, 0.1f}},
    {"bassoon", {0, 70, 36, 82, -0.3f}}, {"clarinet", {0, 71, 55, 71, 0.2f}},
    {"flute", {0, 73, 60, 64, -0.1f}}, {"recorder", {0, 74, 72, 58, 0.1f}},
    {"kalimba", {0, 108, 60, 107, -0.2f, 1}}, {"drum", {128, 0, 36, 88, 0}},
    {"brush", {128, 40, 38, 90, 0.1f}}, {"hat", {128, 40, 42, 127, 0.3f}},
    {"tambourine", {128, 0, 54, 70, -0.3f}}, {"shaker", {128, 0, 82, 100, 0.4f}},
    {"block", {128, 0, 76, 90, -0.4f}}, {"triangle", {128, 0, 81, 60, -0.4f, 2}}
};
// clang-format on

// As velocities.
const std::map<std::string, float> dynamics = {{"pp", 36}, {"p", 50}, {"mp", 64},
                                               {"mf", 80}, {"f", 96}, {"ff", 112}};

// The seven steps over the root of a chord, in semitones.
const std::map<std::string, std::array<int, 7>> scales = {
    {"", {0, 2, 4, 5, 7, 9, 11}},     {"m", {0, 2, 3, 5, 7, 9, 10}},  {"7", {0, 2, 4, 5, 7, 9, 10}},
    {"maj7", {0, 2, 4, 5, 7, 9, 11}}, {"m7", {0, 2, 3, 5, 7, 9, 10}}, {"dim", {0, 2, 3, 5, 6, 8, 9}},
    {"sus4", {0, 2, 5, 5, 7, 9, 10}},
};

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

// Takes the name of a note off the front of a text: C is 0, B is 11.
int takeNote(std::string& text) {
    const size_t note = text.empty() ? std::string::npos : std::string("C.D.EF.G.A.B").find(text[0]);
    if (note == std::string::npos || text[0] == '.') throw Fault("\"" + text + "\" is no note");
    const int sharp = text[1] == '#' ? 1 : text[1] == 'b' ? -1 : 0;
    text.erase(0, sharp ? 2 : 1);
    return static_cast<int>(note) + sharp;
}

// Notes in time, read from a score system by system.
class Score {
public:
    Score(const Words& head, const std::vector<Line>& lines);
    Wave play() const;
    size_t frames() const { return frameAt(length); }

private:
    struct Part {
        int line;
        std::string name;
        const Instrument* instrument; // none for chords and tempo
        float loudness;
        std::vector<Words> bars;
    };
    static Part parse(const Line& line);
    void addSystem(std::span<const Line> system);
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

Score::Score(const Words& head, const std::vector<Line>& lines) {
    swing = head.back() == "swing";
    if (head.size() != (swing ? 5 : 4) || head[2] != "at")
        throw Fault("a score begins like \"score 4/4 at 90\" or \"score 4/4 at 90 swing\"");
    beats = number(head[1].substr(0, head[1].find('/')));
    tempo[0] = number(head[3]);
    for (auto line = lines.begin(); line != lines.end();) {
        const auto end = std::find_if(line, lines.end(), [](auto& l) { return l.text.empty(); });
        addSystem({line, end});
        line = std::find_if(end, lines.end(), [](auto& l) { return !l.text.empty(); });
    }
    if (notes.empty()) throw Fault("the score has no notes");
}

// guitar mp | C4 . E4 G4 | A4 - - . |
Score::Part Score::parse(const Line& line) {
    lineNow = line.number;
    std::istringstream text(line.text);
    std::string cell;
    std::getline(text, cell, '|');
    const Words title = split(cell);
    const auto instrument = instruments.find(title.at(0));
    Part part{line.number, title[0], nullptr, dynamics.at("mf"), {}};
    if (instrument != instruments.end()) part.instrument = &instrument->second;
    else if (part.name != "chords" && part.name != "tempo")
        throw Fault("the band has no \"" + part.name + "\"");
    if (title.size() > 1) {
        if (!dynamics.contains(title[1]))
            throw Fault("\"" + title[1] + "\" is not one of pp, p, mp, mf, f, ff");
        part.loudness = dynamics.at(title[1]);
    }
    while (std::getline(text, cell, '|'))
        if (const Words bar = split(cell); !bar.empty()) part.bars.push_back(bar);
    if (part.bars.empty()) throw Fault("the " + part.name + " has no bars");
    return part;
}

void Score::addSystem(std::span<const Line> system) {
    std::vector<Part> parts;
    size_t bars = 0;
    for (auto& line : system) {
        parts.push_back(parse(line));
        bars = std::max(bars, parts.back().bars.size());
    }
    std::stable_partition(parts.begin(), parts.end(), [](auto& part) { return part.name == "chords"; });
    for (auto& part : parts) addPart(part, bars);
    length += static_cast<double>(bars) * beats;
}

// A part that is shorter than its system begins again.
void Score::addPart(const Part& part, size_t bars) {
    lineNow = part.line;
    float loudness = part.loudness;
    size_t held = notes.size();          // the first of the notes that a "-" prolongs
    size_t swelling = std::string::npos; // the first of those that grow or fade to the next loudness
    for (size_t bar = 0; bar < bars; ++bar) {
        const Words& cells = part.bars[bar % part.bars.size()];
        const auto takesTime = [](auto& cell) { return cell != "<" && !dynamics.contains(cell); };
        const double step =
            beats / static_cast<double>(std::max(1l, std::ranges::count_if(cells, takesTime)));
        double beat = length + static_cast<double>(bar) * beats;
        for (auto& cell : cells) {
            if (cell == "<") {
                swelling = notes.size();
            } else if (!takesTime(cell)) {
                const float from = std::exchange(loudness, dynamics.at(cell));
                for (size_t i = swelling; i < notes.size(); ++i)
                    notes[i].loudness +=
                        (loudness - from) * static_cast<float>((notes[i].start - notes[swelling].start) /
                                                               (beat - notes[swelling].start));
                swelling = std::string::npos;
            } else {
                if (cell == "-") {
                    for (size_t note = held; note < notes.size(); ++note) notes[note].length += step;
                } else {
                    held = notes.size();
                    if (part.name == "tempo") tempo[beat] = number(cell);
                    else if (part.name == "chords") addChord(beat, cell);
                    else if (cell != ".") addNotes(beat, step, cell, part, loudness);
                }
                beat += step;
            }
        }
    }
}

void Score::addChord(double beat, std::string kind) {
    const std::string name = kind;
    const int root = takeNote(kind);
    if (!scales.contains(kind)) throw Fault("\"" + name + "\" is no chord");
    chords[beat] = {root, scales.at(kind)};
}

// C4+E4 are two notes at once, C4! is a loud one, C4' a short one.
void Score::addNotes(double beat, double step, std::string cell, const Part& part, float loudness) {
    if (cell.back() == '!') loudness += 16, cell.pop_back();
    if (cell.back() == '\'') step *= 0.4, cell.pop_back();
    std::istringstream tones(cell);
    size_t strummed = 0;
    for (std::string tone; std::getline(tones, tone, '+'); ++strummed)
        notes.push_back(
            {beat, step, pitch(tone, beat, *part.instrument), part.instrument, loudness, strummed});
}

// A tone is a note such as F#4, a step of the chord such as 5, or x for a stroke without pitch.
int Score::pitch(std::string tone, double beat, const Instrument& instrument) const {
    if (tone == "x") return instrument.lowest;
    if (!std::isdigit(tone[0])) {
        const int note = takeNote(tone);
        return note + 12 * (static_cast<int>(number(tone)) + 1);
    }
    const auto next = chords.upper_bound(beat);
    if (next == chords.begin()) throw Fault("\"" + tone + "\" has no chord to belong to");
    const auto& [root, steps] = std::prev(next)->second;
    const int step = static_cast<int>(number(tone)) - 1;
    return instrument.lowest + (root - instrument.lowest % 12 + 12) % 12 + step / 7 * 12 +
           steps[static_cast<size_t>(step % 7)];
}

size_t Score::frameAt(double beat) const {
    const double whole = std::floor(beat), part = beat - whole, middle = swing ? 0.62 : 0.5;
    beat = whole + (part < 0.5 ? part * 2 * middle : 1 - (1 - part) * 2 * (1 - middle));
    double seconds = 0;
    for (auto pace = tempo.begin(); pace != tempo.end() && pace->first < beat; ++pace) {
        const auto next = std::next(pace);
        seconds +=
            ((next == tempo.end() ? beat : std::min(beat, next->first)) - pace->first) * 60 / pace->second;
    }
    return static_cast<size_t>(seconds * rate);
}

constexpr auto soundFont = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";
constexpr int font = 1; // the first that is loaded

// The musicians; they stay for all the scores of a file.
fluid_synth_t* band() {
    static fluid_synth_t* const synth = [] {
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
        fluid_settings_t* settings = new_fluid_settings();
        fluid_settings_setnum(settings, "synth.sample-rate", rate);
        fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
        fluid_settings_setint(settings, "synth.reverb.active", 0); // a recipe says what room it is
        fluid_settings_setint(settings, "synth.chorus.active", 0);
        fluid_synth_t* made = new_fluid_synth(settings);
        if (fluid_synth_sfload(made, soundFont, 0) != font)
            throw Fault(std::string(soundFont) + " is missing");
        return made;
    }();
    fluid_synth_all_sounds_off(synth, -1);
    return synth;
}

// Plays as people do: not quite together, and the beat a little louder than what lies between.
Wave Score::play() const {
    fluid_synth_t* synth = band();
    std::map<const Instrument*, int> channels;
    std::multimap<size_t, std::pair<const Note*, bool>>
        strokes; // by frame; true begins a note, false ends it
    std::minstd_rand chance(1);
    for (auto& note : notes) {
        const auto [channel, isNew] = channels.insert({note.instrument, static_cast<int>(channels.size())});
        if (isNew) {
            fluid_synth_program_select(synth, channel->second, font, note.instrument->bank,
                                       note.instrument->program);
            fluid_synth_cc(synth, channel->second, 7, note.instrument->volume);
            fluid_synth_cc(synth, channel->second, 10, static_cast<int>(64 + 63 * note.instrument->side));
        }
        const size_t late = note.strummed * rate / 80 + chance() % (rate / 125);
        strokes.insert({frameAt(note.start) + late, {&note, true}});
        strokes.insert(
            {frameAt(note.start + note.length) + late + static_cast<size_t>(note.instrument->ring * rate),
             {&note, false}});
    }

    Wave wave(frames() + 4 * rate);
    size_t now = 0;
    const auto playUntil = [&](size_t frame) {
        fluid_synth_write_float(synth, static_cast<int>(frame - now), &wave[now], 0, 2, &wave[now], 1, 2);
        now = frame;
    };
    std::map<std::pair<int, int>, const Note*> sounding;
    for (auto& [frame, stroke] : strokes) {
        const auto [note, begins] = stroke;
        const int channel = channels.at(note->instrument);
        const Note*& last = sounding[{channel, note->pitch}];
        playUntil(std::min(frame, wave.size()));
        if (begins) {
            const float stress = std::floor(note->start) == note->start ? 0 : -6;
            const float loudness = note->loudness + stress + static_cast<float>(chance() % 7) - 3;
            fluid_synth_noteon(synth, channel, note->pitch, std::clamp(static_cast<int>(loudness), 1, 127));
            last = note;
        } else if (last == note) { // and was not struck again meanwhile
            fluid_synth_noteoff(synth, channel, note->pitch);
        }
    }
    playUntil(wave.size());
    return wave;
}

// ---- Recipes

struct Voice {
    cst_voice* (*person)(const char*);
    float pitch, slowness, size; // a smaller person's voice is brighter, and quicker
};

const std::map<std::string, Voice> voices = {{"woman", {register_cmu_us_slt, 1.1f, 1, 1}},
                                             {"man", {register_cmu_us_rms, 1.15f, 1, 1}},
                                             {"kid", {register_cmu_us_slt, 1.15f, 1.2f, 1.22f}}};

// What sox has no word for: "ping SECONDS PITCH" is a struck tone, "woosh SECONDS PITCH" is moving air.
Words spell(const Words& part) {
    if (part[0] != "ping" && part[0] != "woosh") return part;
    if (part.size() < 3) throw Fault("\"" + part[0] + "\" needs its seconds and its pitch");
    const std::string &seconds = part[1], &pitch = part[2];
    const Words effects(part.begin() + 3, part.end());
    if (part[0] == "ping")
        return Words{"synth", seconds, "sine", pitch, "fade", "h", "0.003"} +
               Words{"fade", "l", "0", seconds, seconds} + effects;
    const std::string rise = std::to_string(number(seconds) * 0.4),
                      fall = std::to_string(number(seconds) * 0.6);
    // Noise around no pitch at all, lifted to the wanted one.
    return Words{"synth", seconds, "whitenoise", "lowpass", "350", "lowpass", "350", "vol", "5"} +
           Words{"synth", seconds, "sine", "fmod", pitch, "fade", "h", rise, seconds, fall} + effects;
}

// say woman "Thank you!"
Wave speak(const Words& part) {
    if (part.size() < 3 || part[2][0] != '"') throw Fault("it reads: say woman \"text\"");
    const auto voice = voices.find(part[1]);
    if (voice == voices.end()) throw Fault("nobody here speaks as \"" + part[1] + "\"");
    const auto& [person, pitch, slowness, size] = voice->second;
    flite_init();
    cst_voice* speaker = person(nullptr);
    flite_feat_set_float(speaker->features, "f0_shift", pitch);
    flite_feat_set_float(speaker->features, "duration_stretch", slowness);
    const std::unique_ptr<cst_wave, decltype(&delete_wave)> speech(
        flite_text_to_wave(part[2].c_str() + 1, speaker), delete_wave);
    Wave wave;
    for (const short sample : std::span(speech->samples, static_cast<size_t>(speech->num_samples)))
        wave.push_back(Frame{1, 1} * (static_cast<float>(sample) / 65536));
    // Clear in a small loudspeaker, too.
    return sox(reader(wave, {speech->sample_rate * size, 2, 32, 0, nullptr}),
               Words{"bass", "-10", "300", "treble", "6", "2500"} + Words(part.begin() + 3, part.end()));
}

Wave playPart(const Words& part, const std::vector<Line>& score) {
    if (part[0] == "score") return Score(part, score).play();
    if (part[0] == "say") return speak(part);
    return sox(sox_open_read("nothing", &silence, nullptr, "null"), spell(part));
}

// From left to right: "+" mixes the next part in, "then" appends it, ">" sends all so far through effects.
Wave play(const Words& recipe, const std::vector<Line>& score) {
    Wave wave;
    std::string joint = "+";
    for (auto word = recipe.begin();; ++word) {
        const auto end =
            std::find_if(word, recipe.end(), [](auto& w) { return w == "+" || w == "then" || w == ">"; });
        const Words part(word, end);
        if (part.empty()) throw Fault("nothing follows \"" + joint + "\"");
        if (joint == ">") wave = through(wave, part);
        else mix(wave, playPart(part, score), joint == "then" ? wave.size() : 0);
        if (end == recipe.end()) return wave;
        joint = *end;
        word = end;
    }
}

// ---- The files

// Returns its line in the index, but for its full name.
std::string make(const Sound& sound, const std::filesystem::path& out) {
    const Words recipe = split(sound.recipe.text);
    Wave wave = through(play(recipe, sound.score), {"highpass", "30"});
    const auto effects = std::find(recipe.begin(), recipe.end(), ">");
    if (sound.isMusic()) fold(wave, Score({recipe.begin(), effects}, sound.score).frames());
    else if (sound.period > 0) fold(wave, static_cast<size_t>(sound.period * rate));
    else if (sound.loops) blend(wave);
    else trim(wave);
    if (wave.empty()) throw Fault("it is silent");
    const bool music = sound.isMusic();
    const float loudness = music ? musicLevel : sound.loops ? loopLevel : effectLevel;
    level(wave, loudness + (sound.soft ? softer : 0), music ? 120 : 0.4);

    // Small files for music, which is read while it plays; quick ones for all that is loaded whole.
    const std::string name = sound.name + (music ? ".ogg" : ".wav");
    const sox_signalinfo_t signal{rate, music ? 2u : 1u, 16, 0, nullptr};
    sox_format_t* file = sox_open_write((out / name).c_str(), &signal, nullptr, nullptr, nullptr, nullptr);
    if (!file) throw Fault("it cannot be written: " + complaint);
    const auto sample = [](float value) { return static_cast<sox_sample_t>(std::clamp(value, -1.0f, 1.0f) * 2147483520); };
    for (auto [left, right] : wave) {
        const sox_sample_t samples[] = {sample(music ? left : (left + right) / 2), sample(right)};
        sox_write(file, samples, signal.channels);
    }
    sox_close(file);
    return std::to_string(static_cast<double>(wave.size()) / rate) + ' ' + name;
}

// heartbeat, loop 0.8 = recipe
Sound parse(const Line& line) {
    const size_t equals = line.text.find('=');
    if (equals == std::string::npos) throw Fault("a line reads: name = recipe");
    Sound sound;
    sound.recipe = {line.number, line.text.substr(equals + 1)};
    if (split(sound.recipe.text).empty()) throw Fault("the recipe is missing");

    std::istringstream title(line.text.substr(0, equals));
    std::getline(title, sound.name, ',');
    const Words name = split(sound.name);
    if (name.size() != 1) throw Fault("a name is one word, with hyphens");
    sound.name = name[0];
    for (std::string mark; std::getline(title, mark, ',');) {
        const Words words = split(mark);
        if (words == Words{"soft"}) sound.soft = true;
        else if (!words.empty() && words[0] == "loop")
            sound.loops = true, sound.period = words.size() > 1 ? number(words[1]) : 0;
        else throw Fault("after the name stands \"loop\", \"loop SECONDS\" or \"soft\"");
    }
    return sound;
}

std::vector<Sound> read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream) throw Fault("the file cannot be read");
    std::vector<Sound> sounds;
    std::set<std::string> names;
    for (Line line; std::getline(stream, line.text);) {
        line.number = ++lineNow;
        const bool blank = split(line.text).empty();
        for (size_t mark = line.text.find('#'); mark < line.text.size(); mark = line.text.find('#', mark + 1))
            if (mark == 0 || std::isspace(line.text[mark - 1])) line.text.erase(mark);
        if (split(line.text).empty() && !blank) continue;

        if (!blank && !std::isspace(line.text[0])) {
            sounds.push_back(parse(line));
            if (!names.insert(sounds.back().name).second) throw Fault("the name stands there twice");
        } else if (!sounds.empty()) {
            Sound& sound = sounds.back();
            if (sound.isScore()) sound.score.push_back({line.number, blank ? "" : line.text});
            else sound.recipe.text += " " + line.text;
        } else if (!blank) {
            throw Fault("an indented line goes on with the sound above it, and there is none");
        }
    }
    return sounds;
}

} // namespace

int main(int count, char** arguments) {
    if (count != 4) {
        std::cerr << "Usage: sounds PREFIX FOLDER sounds.txt\n";
        return 1;
    }
    const std::string prefix = arguments[1], source = arguments[3];
    const std::filesystem::path out = arguments[2];
    sox_init();
    sox_format_init();
    sox_get_globals()->output_message_handler = [](unsigned, const char*, const char* format,
                                                   va_list values) {
        char text[500];
        std::vsnprintf(text, sizeof text, format, values);
        complaint = text;
    };
    try {
        std::ostringstream index;
        const std::vector<Sound> sounds = read(source);
        create_directories(out);
        for (auto& sound : sounds) {
            lineNow = sound.recipe.number;
            index << make(sound, out) << ' ' << prefix << sound.name << '\n';
        }
        std::ofstream(out / "sounds.index") << index.str();
    } catch (const std::exception& fault) {
        std::cerr << source << ':' << std::max(1, lineNow) << ": " << fault.what() << ".\n";
        return 1;
    }
}
