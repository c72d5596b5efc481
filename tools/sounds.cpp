// sounds --name PREFIX --out DIR sounds.txt
// Makes the sounds that a sounds.txt describes, and DIR/sounds.index with a line for each: seconds, file,
// name. Sox and espeak-ng play the parts of a recipe, this program mixes, loops and levels them. How recipes
// are written stands at the head of the shared sounds.txt.
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstring>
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
#include <thread>
#include <vector>

namespace {

// Raise it when the same recipe is to sound different than before: it makes every sound anew.
constexpr int edition = 1;

constexpr int rate = 44100;

// Decibels of the loudest fifth of a second. What lasts is softer than what is over at once.
constexpr float effectLevel = -17, loopLevel = -22, musicLevel = -25, softer = -6;

using Words = std::vector<std::string>;

struct Frame {
    float left = 0, right = 0;
    Frame operator+(Frame other) const { return {left + other.left, right + other.right}; }
    Frame operator*(Frame other) const { return {left * other.left, right * other.right}; }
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
    double period = 0;  // seconds after which a loop begins anew, 0 where it has no beat
    Line recipe;
    std::vector<Line> score;  // the lines below the recipe, with an empty one between two systems

    bool isScore() const { return recipe.text.find("score") == recipe.text.find_first_not_of(' '); }
    bool isMusic() const { return isScore() && loops; }
};

struct Fault : std::runtime_error {
    explicit Fault(const std::string& reason, int line = 0) : runtime_error(reason), line(line) {}
    int line;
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

// ---- Programs

using File = std::unique_ptr<std::FILE, decltype([](std::FILE* file) { std::fclose(file); })>;

std::string contents(const File& file) {
    std::fseek(file.get(), 0, SEEK_END);
    std::string text(static_cast<size_t>(std::ftell(file.get())), ' ');
    std::rewind(file.get());
    text.resize(std::fread(text.data(), 1, text.size(), file.get()));
    return text;
}

// Runs a program to its end and returns what it wrote.
std::string run(Words words, const std::string& input = {}) {
    const File in(std::tmpfile()), out(std::tmpfile()), complaints(std::tmpfile());
    if (!in || !out || !complaints) throw Fault("there is no room for temporary files");
    std::fwrite(input.data(), 1, input.size(), in.get());
    std::rewind(in.get());

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_adddup2(&files, fileno(in.get()), STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&files, fileno(out.get()), STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&files, fileno(complaints.get()), STDERR_FILENO);
    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    const int error = posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    if (error) throw Fault(words[0] + " cannot be started: " + std::strerror(error));

    int status = 0;
    waitpid(process, &status, 0);
    if (status == 0) return contents(out);
    std::string complaint = contents(complaints);
    if (const size_t start = complaint.find("FAIL "); start != std::string::npos)
        complaint.erase(0, start + 5);
    complaint.resize(std::min(complaint.size(), complaint.find('\n')));
    while (complaint.ends_with('.')) complaint.pop_back();
    throw Fault(words[0] + " refuses it: " + complaint);
}

// How sox reads and writes a Wave.
const Words raw = {"-t", "f32", "-r", std::to_string(rate), "-c", "2"};

std::string bytes(const Wave& wave) {
    return {reinterpret_cast<const char*>(wave.data()), wave.size() * sizeof(Frame)};
}

Wave sox(const Words& source, const Words& effects, const std::string& input = {}) {
    constexpr int longest = 120;
    // The first effect changes nothing: without it sox would take a misspelt one for the name of a file.
    const Words guard = {"channels", source.back() == "-n" ? "1" : "2"};
    const Words end = {"trim", "0", std::to_string(longest)};
    const Words command = Words{"sox", "-V1", "-D"} + source + raw + Words{"-"} + guard + effects + end;
    std::string samples;
    try {
        samples = run(command, input);
    } catch (const Fault&) {
        if (effects.empty() || run({"sox", "--help"}).find(" " + effects[0] + " ") != std::string::npos)
            throw;
        throw Fault("sox has no effect \"" + effects[0] + "\"");
    }
    Wave wave(samples.size() / sizeof(Frame));
    std::memcpy(wave.data(), samples.data(), wave.size() * sizeof(Frame));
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

void mix(Wave& wave, const Wave& layer, size_t start = 0, Frame loudness = {1, 1}) {
    wave.resize(std::max(wave.size(), start + layer.size()));
    for (size_t i = 0; i < layer.size(); ++i) wave[start + i] = wave[start + i] + layer[i] * loudness;
}

// Sends a wave through effects, with room for those that make it louder.
Wave through(Wave wave, const Words& effects) {
    scale(wave, 0.4f / peak(wave));
    return sox(raw + Words{"-"}, effects, bytes(wave));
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

// Brings the loudest fifth of a second to so many decibels, as the ear weighs deep and bright tones.
void level(Wave& wave, float decibels) {
    scale(wave, 0.4f / peak(wave));
    const Wave heard = sox(raw + Words{"-"}, {"highpass", "150", "treble", "4", "1500"}, bytes(wave));
    const size_t window = rate / 5;
    const auto power = [&](size_t i) {
        return heard[i].left * heard[i].left + heard[i].right * heard[i].right;
    };
    double sum = 0, loudest = 1e-9;
    for (size_t i = 0; i < heard.size(); ++i) {
        sum += power(i) - (i < window ? 0 : power(i - window));
        loudest = std::max(loudest, sum);
    }
    const float wanted = std::pow(10.0f, decibels / 20),
                found = std::sqrt(static_cast<float>(loudest) / 2 / window);
    scale(wave, std::min(wanted / found, 5 * wanted / peak(wave)));
}

// ---- Music

Wave play(const Words& recipe, const std::vector<Line>& score = {});

struct Instrument {
    int lowest;          // the deepest root of its chords, as a MIDI note
    float side;          // where it stands, from -1 on the left to 1 on the right
    float ring;          // seconds in which a note dies away after its end
    const char* recipe;  // *2 is twice the frequency of the note
};

const std::map<std::string, Instrument> instruments = {
    {"harp", {45, -0.3f, 1.5f, "synth 3 pluck *1 0 0 40 10 40 lowpass *8 fade h 0 3 1"}},
    {"guitar", {45, 0.3f, 0.6f, "synth 2.5 pluck *1 0 0 25 15 40 lowpass *7 vol 1.4 fade h 0 2.5 1"}},
    {"bass", {33, 0, 0.2f, "synth 2 pluck *1 0 0 30 10 30 lowpass *3 fade h 0 2 1 + ping 2 *1 vol 0.7"}},
    {"piano",
     {48, 0.15f, 0.5f,
      "ping 4 *1 vol 0.6 + ping 3 *1.002 vol 0.3 + ping 2 *2.002 vol 0.25 + ping 1.4 *3.006 vol 0.12 + "
      "ping 0.9 *4.015 vol 0.08 + ping 0.5 *5.03 vol 0.05"}},
    {"marimba", {48, -0.15f, 1, "ping 1.6 *1 + ping 0.4 *3.98 vol 0.35 + ping 0.12 *9.4 vol 0.15"}},
    {"vibraphone",
     {53, 0.2f, 1.2f, "ping 5 *1 tremolo 4.5 25 + ping 1.6 *4 vol 0.2 + ping 0.3 *10 vol 0.06"}},
    {"celesta",
     {60, -0.2f, 1.5f,
      "ping 2.5 *1 vol 0.7 + ping 2 *1.003 vol 0.3 + ping 0.8 *2 vol 0.2 + ping 0.5 *4.1 vol 0.25"}},
    {"bells", {72, 0.35f, 3, "ping 2.5 *1 + ping 1 *2.76 vol 0.25 + ping 0.4 *5.4 vol 0.12"}},
    {"shaker", {60, 0.4f, 1, "synth 0.09 whitenoise fade h 0.03 0.09 0.05 highpass 4500"}},
    {"drum", {60, 0, 1, "ping 0.35 150/45 + ping 0.06 400 vol 0.4"}},
    {"block", {60, -0.4f, 1, "ping 0.16 880/800 + ping 0.06 2100 vol 0.3"}},
};

const std::map<std::string, float> dynamics = {
    {"pp", 0.25f}, {"p", 0.35f}, {"mp", 0.5f}, {"mf", 0.7f}, {"f", 1}};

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
    double start, length;  // in beats
    int pitch;             // as a MIDI note
    std::string instrument;
    float loudness;
    size_t strummed;  // how many notes of the same stroke sound before it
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
        float loudness;
        std::vector<Words> bars;
    };
    static Part parse(const Line& line);
    void addSystem(std::span<const Line> system);
    void addPart(const Part& part, size_t bars);
    int pitch(std::string tone, double beat, const Instrument& instrument) const;
    size_t frameAt(double beat) const;

    double beats, tempo, length = 0;  // beats in a bar, in a minute, in all
    bool swing;
    std::map<double, Chord> chords;
    std::vector<Note> notes;
};

Score::Score(const Words& head, const std::vector<Line>& lines) {
    swing = head.back() == "swing";
    if (head.size() != (swing ? 5 : 4) || head[2] != "at")
        throw Fault("a score begins like \"score 4/4 at 90\" or \"score 4/4 at 90 swing\"");
    beats = number(head[1].substr(0, head[1].find('/')));
    tempo = number(head[3]);
    for (auto line = lines.begin(); line != lines.end();) {
        const auto end = std::find_if(line, lines.end(), [](auto& l) { return l.text.empty(); });
        addSystem({line, end});
        line = std::find_if(end, lines.end(), [](auto& l) { return !l.text.empty(); });
    }
    if (notes.empty()) throw Fault("the score has no notes");
}

// guitar mp | C4 . E4 G4 | A4 - - . |
Score::Part Score::parse(const Line& line) {
    std::istringstream text(line.text);
    std::string cell;
    std::getline(text, cell, '|');
    const Words title = split(cell);
    Part part{line.number, title.at(0), dynamics.at("mf"), {}};
    if (part.name != "chords" && !instruments.contains(part.name))
        throw Fault("the band has no \"" + part.name + "\"");
    if (title.size() > 1) {
        if (!dynamics.contains(title[1])) throw Fault("\"" + title[1] + "\" is not one of pp, p, mp, mf, f");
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
    int line = 0;
    try {
        for (auto& text : system) {
            line = text.number;
            parts.push_back(parse(text));
            bars = std::max(bars, parts.back().bars.size());
        }
        std::stable_partition(parts.begin(), parts.end(), [](auto& part) { return part.name == "chords"; });
        for (auto& part : parts) {
            line = part.line;
            addPart(part, bars);
        }
    } catch (const Fault& fault) {
        throw Fault(fault.what(), line);
    }
    length += static_cast<double>(bars) * beats;
}

// A part that is shorter than its system begins again.
void Score::addPart(const Part& part, size_t bars) {
    size_t held = 0;  // how many of the last notes a "-" prolongs
    for (size_t bar = 0; bar < bars; ++bar) {
        const Words& cells = part.bars[bar % part.bars.size()];
        const double step = beats / static_cast<double>(cells.size());
        for (size_t i = 0; i < cells.size(); ++i) {
            const double beat = length + static_cast<double>(bar) * beats + static_cast<double>(i) * step;
            if (cells[i] == "-") {
                for (size_t note = notes.size() - held; note < notes.size(); ++note)
                    notes[note].length += step;
                continue;
            }
            held = 0;
            if (cells[i] == ".") continue;
            if (part.name == "chords") {
                std::string kind = cells[i];
                const int root = takeNote(kind);
                if (!scales.contains(kind)) throw Fault("\"" + cells[i] + "\" is no chord");
                chords[beat] = {root, scales.at(kind)};
                continue;
            }
            std::istringstream tones(cells[i]);
            for (std::string tone; std::getline(tones, tone, '+'); ++held)
                notes.push_back({beat, step, pitch(tone, beat, instruments.at(part.name)), part.name,
                                 part.loudness, held});
        }
    }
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
    return static_cast<size_t>(beat * 60 / tempo * rate);
}

// Plays as people do: not quite together, and the beat a little louder than what lies between.
Wave Score::play() const {
    std::map<std::pair<std::string, int>, Wave> played;
    std::minstd_rand chance(1);
    Wave wave(frames() + 3 * rate);
    for (auto& note : notes) {
        const Instrument& instrument = instruments.at(note.instrument);
        Wave& tone = played[{note.instrument, note.pitch}];
        if (tone.empty()) {
            Words recipe = split(instrument.recipe);
            for (auto& word : recipe)
                if (word[0] == '*')
                    word =
                        std::to_string(440 * std::pow(2, (note.pitch - 69) / 12.0) * number(word.substr(1)));
            tone = ::play(recipe);
        }
        const size_t start = frameAt(note.start), end = frameAt(note.start + note.length) - start;
        Wave sound = tone;
        for (size_t i = end; i < sound.size(); ++i)
            sound[i] = sound[i] * std::exp(-5 * static_cast<float>(i - end) / (instrument.ring * rate));
        const float stress = std::floor(note.start) == note.start ? 1 : 0.85f;
        const float loudness =
            note.loudness * stress * (0.9f + 0.0001f * static_cast<float>(chance() % 1000));
        mix(wave, sound, start + note.strummed * rate / 80 + chance() % (rate / 125),
            {loudness * std::sqrt((1 - instrument.side) / 2),
             loudness * std::sqrt((1 + instrument.side) / 2)});
    }
    return wave;
}

// ---- Recipes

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

Wave speak(const Words& part) {
    const auto text = std::find_if(part.begin(), part.end(), [](auto& word) { return word[0] == '"'; });
    if (text == part.end()) throw Fault("espeak needs a text in quotation marks");
    const Words options(part.begin() + 1, text), effects(text + 1, part.end());
    const std::string speech = run(Words{"espeak-ng", "--stdout"} + options + Words{text->substr(1)});
    return sox({"-t", "wav", "--ignore-length", "-"}, effects, speech);
}

Wave playPart(const Words& part, const std::vector<Line>& score) {
    if (part[0] == "score") return Score(part, score).play();
    if (part[0] == "espeak") return speak(part);
    return sox({"-r", std::to_string(rate), "-n"}, spell(part));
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

void make(const Sound& sound, const std::filesystem::path& file) {
    const Words recipe = split(sound.recipe.text);
    Wave wave = through(play(recipe, sound.score), {"highpass", "30"});
    const auto effects = std::find(recipe.begin(), recipe.end(), ">");
    if (sound.isMusic()) fold(wave, Score({recipe.begin(), effects}, sound.score).frames());
    else if (sound.period > 0) fold(wave, static_cast<size_t>(sound.period * rate));
    else if (sound.loops) blend(wave);
    else trim(wave);
    if (wave.empty()) throw Fault("it is silent");
    float decibels = sound.isMusic() ? musicLevel : sound.loops ? loopLevel : effectLevel;
    if (sound.soft) decibels += softer;
    level(wave, decibels);

    // Small files for music, which is read while it plays; quick ones for all that is loaded whole.
    const std::string unfinished = file.string() + ".part";
    const Words format =
        sound.isMusic() ? Words{"-t", "ogg", "-C", "4"} : Words{"-t", "wav", "-b", "16", "-c", "1"};
    run(Words{"sox", "-V1", "-D"} + raw + Words{"-"} + format + Words{unfinished}, bytes(wave));
    std::filesystem::rename(unfinished, file);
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
    Line line;
    try {
        while (++line.number, std::getline(stream, line.text)) {
            const bool blank = split(line.text).empty();
            for (size_t mark = line.text.find('#'); mark < line.text.size();
                 mark = line.text.find('#', mark + 1))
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
    } catch (const Fault& fault) {
        throw Fault(fault.what(), line.number);
    }
    return sounds;
}

// A file's name tells what it was made from, so one that exists need not be made again.
std::string fileName(const Sound& sound) {
    std::ostringstream all, name;
    all << edition << sound.loops << sound.soft << sound.period << sound.recipe.text;
    for (auto& line : sound.score) all << line.text << '\n';
    name << sound.name << '.' << std::hex << std::hash<std::string>{}(all.str())
         << (sound.isMusic() ? ".ogg" : ".wav");
    return name.str();
}

// Makes the sounds that are not there yet, several at once. Says what is wrong with those that fail.
bool makeAll(const std::vector<Sound>& sounds, const std::filesystem::path& source,
             const std::filesystem::path& out) {
    std::atomic<size_t> next = 0;
    std::atomic<bool> good = true;
    const auto makeNext = [&](const Sound& sound) {
        try {
            const auto file = out / fileName(sound);
            if (!exists(file)) make(sound, file);
        } catch (const std::exception& error) {
            good = false;
            const auto fault = dynamic_cast<const Fault*>(&error);
            std::ostringstream message;
            message << source.string() << ':' << (fault && fault->line ? fault->line : sound.recipe.number)
                    << ": " << sound.name << " cannot be made: " << error.what() << ".\n";
            std::cerr << message.str();
        }
    };
    std::vector<std::jthread> hands(std::max(1u, std::thread::hardware_concurrency()));
    for (auto& hand : hands)
        hand = std::jthread([&] {
            for (size_t i = next++; i < sounds.size(); i = next++) makeNext(sounds[i]);
        });
    hands.clear();
    return good;
}

void writeIndex(const std::vector<Sound>& sounds, const std::string& prefix,
                const std::filesystem::path& out) {
    std::set<std::string> outdated;
    std::ifstream before(out / "sounds.index");
    for (std::string seconds, file, name; before >> seconds >> file >> name;) outdated.insert(file);
    before.close();

    std::ofstream index(out / "sounds.index");
    for (auto& sound : sounds) {
        const std::string file = fileName(sound), seconds = run({"sox", "--i", "-D", out / file});
        index << split(seconds).at(0) << ' ' << file << ' ' << prefix << sound.name << '\n';
        outdated.erase(file);
    }
    for (auto& file : outdated) std::filesystem::remove(out / file);
}
}  // namespace

int main(int count, char** arguments) {
    std::filesystem::path source, out;
    std::string prefix;
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        if (argument == "--out" && i + 1 < count) out = arguments[++i];
        else if (argument == "--name" && i + 1 < count) prefix = arguments[++i];
        else source = argument;
    }
    if (source.empty() || out.empty()) {
        std::cerr << "Usage: sounds --name PREFIX --out DIR sounds.txt\n";
        return 1;
    }
    try {
        const std::vector<Sound> sounds = read(source);
        std::filesystem::create_directories(out);
        if (!makeAll(sounds, source, out)) return 1;
        writeIndex(sounds, prefix.empty() ? "" : prefix + "/", out);
    } catch (const Fault& fault) {
        std::cerr << source.string() << ':' << std::max(1, fault.line) << ": " << fault.what() << ".\n";
        return 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
