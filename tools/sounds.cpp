// sounds PREFIX FOLDER sounds.txt
// Makes the sounds that a sounds.txt describes, and FOLDER/sounds.index with a line for each: seconds, file,
// name with the prefix. The band of score.h plays the music, sox the effects; this program mixes, loops and
// levels them. How recipes are written stands at the head of the shared sounds.txt.
#include "score.h"
#include <flite/flite.h>
#include <sox.h>
extern "C" cst_voice* register_cmu_us_slt(const char*);
extern "C" cst_voice* register_cmu_us_rms(const char*);

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <sstream>
#include <vector>

namespace {

// In LUFS. What lasts is softer than what is over at once, and music is heard below both.
constexpr float effectLevel = -18.5, loopLevel = -21, musicLevel = -27.5, softer = -5;

struct Sound {
    std::string name;
    bool loops = false, soft = false;
    double period = 0; // seconds after which a loop begins anew, 0 where it has no beat
    int line = 0;      // in the file
    std::string recipe;
    Words score; // the lines below the recipe, with an empty one between two systems

    bool isScore() const { return recipe.find("score") == recipe.find_first_not_of(' '); }
    bool isMusic() const { return isScore() && loops; }
};

Words operator+(Words words, const Words& more) {
    words.insert(words.end(), more.begin(), more.end());
    return words;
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
        if (sox_effect_options(effect, int(options.size()), options.data()) != SOX_SUCCESS ||
            sox_add_effect(chain, effect, &signal, &to->signal) != SOX_SUCCESS)
            throw Fault("sox refuses \"" + name + "\": " + complaint);
        std::free(effect);
    };
    add("input", {reinterpret_cast<char*>(from)});
    for (auto word = effects.begin(); word != effects.end();) {
        std::vector<char*> options;
        const std::string& name = *word;
        while (++word != effects.end() && !sox_find_effect(word->c_str())) options.push_back(const_cast<char*>(word->c_str()));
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

const sox_encodinginfo_t floats = {SOX_ENCODING_FLOAT, 32, 0, sox_option_no, sox_option_no, sox_option_no, sox_false};
const sox_signalinfo_t stereo = {rate, 2, 32, 0, nullptr}, silence = {rate, 1, 32, 0, nullptr};

sox_format_t* reader(const Wave& wave, sox_signalinfo_t signal = stereo) {
    return sox_open_mem_read(const_cast<Frame*>(wave.data()), wave.size() * sizeof(Frame), &signal, &floats, "raw");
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
        const float in = (float(i) + 0.5f) / float(overlap), out = 1 - in;
        const float even = 1 / std::sqrt(in * in + out * out + 2 * likeness * in * out);
        wave[i] = wave[i] * (in * even) + wave[period + i] * (out * even);
    }
    wave.resize(period);
    const auto rises = [](Frame a, Frame b) { return a.left <= 0 && b.left > 0; };
    std::rotate(wave.begin(), std::adjacent_find(wave.begin(), wave.end(), rises), wave.end());
}

// Cuts the silence around a sound, without a click at either end.
void trim(Wave& wave) {
    const float quiet = 0.004f * peak(wave);
    const auto heard = [=](Frame f) { return std::max(std::abs(f.left), std::abs(f.right)) > quiet; };
    wave.erase(std::find_if(wave.rbegin(), wave.rend(), heard).base(), wave.end());
    wave.erase(wave.begin(), std::ranges::find_if(wave, heard));
    const size_t begins = std::min<size_t>(wave.size(), rate / 1000), ends = std::min<size_t>(wave.size(), rate / 100);
    for (size_t i = 0; i < begins; ++i) wave[i] = wave[i] * (float(i) / float(begins));
    for (size_t i = 0; i < ends; ++i) wave.rbegin()[ptrdiff_t(i)] = wave.rbegin()[ptrdiff_t(i)] * (float(i) / float(ends));
}

// Brings the loudest stretch of so many seconds to a loudness as EBU R128 tells it. What is over at once is
// heard by its peak, too.
void level(Wave& wave, float loudness, double stretch) {
    scale(wave, 0.4f / peak(wave));
    const Wave heard = sox(reader(wave), {"treble", "4", "1681", "0.7q", "highpass", "38", "0.5q"});
    const size_t window = std::min(wave.size(), size_t(stretch * rate));
    const auto power = [&](size_t i) {
        const auto [left, right] = heard[i % heard.size()];
        return left * left + right * right;
    };
    double sum = 0, loudest = 1e-9;
    for (size_t i = 0; i < heard.size() + window; ++i) {
        sum += power(i) - (i < window ? 0 : power(i - window));
        if (i >= window) loudest = std::max(loudest, sum);
    }
    const double found = -0.7 + 10 * std::log10(loudest / double(window));
    scale(wave, std::pow(10.0f, (loudness - float(found)) / 20));
    const bool brief = window < 0.4 * rate;
    const auto amplitude = [&](float above) { return std::pow(10.0f, (loudness + above) / 20); };
    scale(wave, std::clamp(peak(wave), brief ? amplitude(9.5) : 0, amplitude(brief ? 14 : 17)) / peak(wave));
}

// ---- Recipes

struct Voice {
    cst_voice* (*person)(const char*);
    float pitch, slowness, size; // a smaller person's voice is brighter, and quicker
};

const std::map<std::string, Voice> voices = {{"woman", {register_cmu_us_slt, 1.1f, 1, 1}},
                                             {"man", {register_cmu_us_rms, 1.15f, 1, 1}},
                                             {"kid", {register_cmu_us_slt, 1.28f, 1.15f, 1.14f}}};

// What sox has no word for: "ping SECONDS PITCH" is a struck tone, "woosh SECONDS PITCH" is moving air.
Words spell(const Words& part) {
    if (part[0] != "ping" && part[0] != "woosh") return part;
    if (part.size() < 3) throw Fault("\"" + part[0] + "\" needs its seconds and its pitch");
    const std::string &seconds = part[1], &pitch = part[2];
    const Words effects(part.begin() + 3, part.end());
    if (part[0] == "ping")
        return Words{"synth", seconds, "sine", pitch, "fade", "h", "0.003"} + Words{"fade", "l", "0", seconds, seconds} + effects;
    const std::string rise = std::to_string(number(seconds) * 0.4), fall = std::to_string(number(seconds) * 0.6);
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
    const std::unique_ptr<cst_wave, decltype(&delete_wave)> speech(flite_text_to_wave(part[2].c_str() + 1, speaker), delete_wave);
    Wave wave;
    for (const short sample : std::span(speech->samples, size_t(speech->num_samples)))
        wave.push_back(Frame{1, 1} * (float(sample) / 65536));
    // Clear in a small loudspeaker, too.
    return sox(reader(wave, {speech->sample_rate * size, 2, 32, 0, nullptr}),
               Words{"bass", "-10", "300", "treble", "6", "2500"} + Words(part.begin() + 3, part.end()));
}

Wave playPart(const Words& part, const Words& score) {
    if (part[0] == "score") return Score(part, score).play();
    if (part[0] == "say") return speak(part);
    return sox(sox_open_read("nothing", &silence, nullptr, "null"), spell(part));
}

// From left to right: "+" mixes the next part in, "then" appends it, ">" sends all so far through effects.
Wave play(const Words& recipe, const Words& score) {
    Wave wave;
    std::string joint = "+";
    for (auto word = recipe.begin();; ++word) {
        const auto end = std::find_if(word, recipe.end(), [](auto& w) { return w == "+" || w == "then" || w == ">"; });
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
    const Words recipe = split(sound.recipe);
    Wave wave = through(play(recipe, sound.score), {"highpass", "30"});
    const auto effects = std::find(recipe.begin(), recipe.end(), ">");
    if (sound.isMusic()) fold(wave, Score({recipe.begin(), effects}, sound.score).frames());
    else if (sound.period > 0) fold(wave, size_t(sound.period * rate));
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
    const auto sample = [](float value) { return sox_sample_t(std::clamp(value, -1.0f, 1.0f) * 2147483520); };
    for (auto [left, right] : wave) {
        const sox_sample_t samples[] = {sample(music ? left : (left + right) / 2), sample(right)};
        sox_write(file, samples, signal.channels);
    }
    sox_close(file);
    return std::to_string(double(wave.size()) / rate) + ' ' + name;
}

// heartbeat, loop 0.8 = recipe
Sound parse(const std::string& line) {
    const size_t equals = line.find('=');
    if (equals == std::string::npos) throw Fault("a line reads: name = recipe");
    Sound sound;
    sound.recipe = line.substr(equals + 1);
    std::istringstream title(line.substr(0, equals));
    std::getline(title, sound.name, ',');
    const Words name = split(sound.name);
    if (name.size() != 1 || split(sound.recipe).empty()) throw Fault("it reads: one-word = recipe");
    sound.name = name[0];
    for (std::string mark; std::getline(title, mark, ',');) {
        const Words words = split(mark);
        if (words == Words{"soft"}) sound.soft = true;
        else if (!words.empty() && words[0] == "loop") sound.loops = true, sound.period = words.size() > 1 ? number(words[1]) : 0;
        else throw Fault("after the name stands \"loop\", \"loop SECONDS\" or \"soft\"");
    }
    return sound;
}

std::vector<Sound> read(std::istream& file, int& number) {
    std::vector<Sound> sounds;
    std::set<std::string> names;
    for (std::string line; ++number, std::getline(file, line);) {
        const bool blank = split(line).empty();
        for (size_t mark = line.find('#'); mark < line.size(); mark = line.find('#', mark + 1))
            if (mark == 0 || std::isspace(line[mark - 1])) line.erase(mark);
        if (split(line).empty() && !blank) continue;

        if (!blank && !std::isspace(line[0])) {
            sounds.push_back(parse(line));
            sounds.back().line = number;
            if (!names.insert(sounds.back().name).second) throw Fault("the name stands there twice");
        } else if (!sounds.empty()) {
            Sound& sound = sounds.back();
            if (sound.isScore()) sound.score.push_back(blank ? "" : line);
            else sound.recipe += " " + line;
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
    sox_get_globals()->output_message_handler = [](unsigned, const char*, const char* format, va_list values) {
        char text[500];
        std::vsnprintf(text, sizeof text, format, values);
        complaint = text;
    };
    int line = 0;
    try {
        std::ifstream file(source);
        std::ostringstream index;
        create_directories(out);
        for (auto& old : std::filesystem::directory_iterator(out))
            if (old.is_regular_file()) std::filesystem::remove(old);
        for (auto& sound : read(file, line)) {
            line = sound.line;
            index << make(sound, out) << ' ' << prefix << sound.name << '\n';
        }
        std::ofstream(out / "sounds.index") << index.str();
    } catch (const std::exception& fault) {
        std::cerr << source << ':' << line << ": " << fault.what() << ".\n";
        return 1;
    }
}
