/*
 * Turns a written score into stereo sound. The constructor reads metre, tempo and swing from the
 * head, then cuts the lines at the empty ones into systems. The parts of a system are parsed and
 * added in turn to shared lists of notes, chords and tempos, all placed in beats from the
 * beginning. The chords of a system go in first, because a step of a chord becomes a pitch as soon
 * as its note is added. play() changes none of this: it turns beats into frames, sorts the begins
 * and ends of notes, and has one synthesizer fill the wave between them. Text that breaks the
 * rules throws a Fault.
 */
#include "score.h"
#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <iomanip>
#include <random>
#include <sstream>
#include <utility>

// Text in quotes becomes one word and keeps only its opening quote, so that a caller can tell it
// from a bare word: "a b" in quotes gives "a b with a quote in front.
Words split(const std::string& text) {
    std::istringstream stream(text);
    Words words;
    // The blanks are skipped before the test for the end, or blanks at the end of a line would
    // give an empty word.
    while (!(stream >> std::ws).eof()) {
        const std::string mark(stream.peek() == '"' ? "\"" : "");
        std::string word;
        stream >> std::quoted(word);
        words.push_back(mark + word);
    }
    return words;
}

// The whole word has to be a number: "4x" is refused because strtod stops before its end, and so
// are "0" and "-1".
double number(const std::string& word) {
    char* end = nullptr;
    const double value = std::strtod(word.c_str(), &end);
    if (word.empty() || *end || value <= 0) throw Fault("\"" + word + "\" should be a number above 0");
    return value;
}

struct Instrument {
    int bank, program; // in the sound font
    int lowest;        // the deepest root of its chords, as a MIDI note
    int volume;        // evens out how loud they were recorded, up to 127
    float side;        // where it stands, from -1 on the left to 1 on the right
    double ring = 0;   // seconds in which nobody damps a note after its end
};

constexpr double legato = 0.05; // the next note begins before this one has ended

// Parts and notes keep pointers to these entries, and play() gives each entry a channel of its
// own. So brush and hat stay apart, though they share a program and differ in the key that an x
// strikes. Bank 128 holds the percussion.
const std::map<std::string, Instrument> instruments = {{"piano", {0, 0, 48, 100, 0.15f}},
                                                       {"celesta", {0, 8, 60, 100, -0.2f, 0.6}},
                                                       {"bells", {0, 9, 72, 102, 0.35f, 2}},
                                                       {"music-box", {0, 10, 60, 127, 0.1f, 2}},
                                                       {"vibraphone", {0, 11, 53, 99, 0.2f, 0.3}},
                                                       {"marimba", {0, 12, 48, 87, -0.15f, 1}},
                                                       {"accordion", {0, 21, 55, 95, 0.25f, legato}},
                                                       {"guitar", {0, 24, 45, 85, 0.3f, 0.2}},
                                                       {"ukulele", {8, 24, 60, 62, 0.2f, 0.2}},
                                                       {"bass", {0, 32, 33, 80, 0}},
                                                       {"cello", {0, 42, 36, 66, 0.2f, legato}},
                                                       {"pizzicato", {0, 45, 48, 112, -0.3f, 1}},
                                                       {"harp", {0, 46, 45, 88, -0.3f, 1}},
                                                       {"strings", {0, 49, 48, 80, 0, legato}},
                                                       {"horn", {0, 60, 48, 61, 0.3f, legato}},
                                                       {"oboe", {0, 68, 60, 62, 0.1f, legato}},
                                                       {"bassoon", {0, 70, 36, 82, -0.3f, legato}},
                                                       {"clarinet", {0, 71, 55, 71, 0.2f, legato}},
                                                       {"flute", {0, 73, 60, 64, -0.1f, legato}},
                                                       {"recorder", {0, 74, 72, 58, 0.1f, legato}},
                                                       {"kalimba", {0, 108, 60, 107, -0.2f, 1}},
                                                       {"drum", {128, 0, 36, 88, 0}},
                                                       {"brush", {128, 40, 38, 90, 0.1f}},
                                                       {"hat", {128, 40, 42, 127, 0.3f}},
                                                       {"shaker", {128, 0, 82, 100, 0.4f}},
                                                       {"block", {128, 0, 76, 90, -0.4f}},
                                                       {"triangle", {128, 0, 81, 60, -0.4f, 2}}};

// As velocities.
const std::map<std::string, float> dynamics = {{"pp", 36}, {"p", 50}, {"mp", 64}, {"mf", 80}, {"f", 96}, {"ff", 112}};

// The seven steps over the root of a chord, in semitones.
const std::map<std::string, std::array<int, 7>> scales = {
    {"", {0, 2, 4, 5, 7, 9, 11}},     {"m", {0, 2, 3, 5, 7, 9, 10}},  {"7", {0, 2, 4, 5, 7, 9, 10}},
    {"maj7", {0, 2, 4, 5, 7, 9, 11}}, {"m7", {0, 2, 3, 5, 7, 9, 10}}, {"dim", {0, 2, 3, 5, 6, 8, 9}},
    {"sus4", {0, 2, 5, 5, 7, 9, 10}},
};

// Takes the name of a note off the front of a text: C is 0, B is 11.
int takeNote(std::string& text) {
    // The place in this string is the number of semitones above C: G stands at 7. The dots are the
    // black keys, so a dot in the text would be found too and has to be refused.
    const size_t note = text.empty() ? std::string::npos : std::string("C.D.EF.G.A.B").find(text[0]);
    if (note == std::string::npos || text[0] == '.') throw Fault("\"" + text + "\" is no note");
    const int sharp = text[1] == '#' ? 1 : text[1] == 'b' ? -1 : 0;
    text.erase(0, sharp ? 2 : 1);
    // May leave the range from 0 to 11: Cb gives -1 and B# gives 12. The sums in pitch() allow for
    // that.
    return int(note) + sharp;
}

Score::Score(const Words& head, const Words& lines) {
    swing = head.back() == "swing";
    if (head.size() != (swing ? 5 : 4) || head[2] != "at")
        throw Fault("a score begins like \"score 4/4 at 90\" or \"score 4/4 at 90 swing\"");
    // Only the figure before the slash counts: 3/4 gives bars of 3 beats.
    beats = number(head[1].substr(0, head[1].find('/')));
    // An entry at beat 0 has to exist, as frameAt() adds up time from the first entry on.
    tempo[0] = number(head[3]);
    for (auto line = lines.begin(); line != lines.end();) {
        // A system is a run of lines that are not empty; several empty lines part two systems just
        // as one does. An empty line at the very beginning makes a system without parts, which
        // adds nothing.
        const auto end = std::find_if(line, lines.end(), [](auto& l) { return l.empty(); });
        addSystem({line, end});
        line = std::find_if(end, lines.end(), [](auto& l) { return !l.empty(); });
    }
    if (notes.empty()) throw Fault("the score has no notes");
}

// guitar mp | C4 . E4 G4 | A4 - - . |
Score::Part Score::parse(const std::string& line) {
    std::istringstream text(line);
    std::string cell;
    std::getline(text, cell, '|');
    const Words title = split(cell);
    const auto instrument = instruments.find(title.at(0));
    Part part{title[0], nullptr, dynamics.at("mf"), {}};
    // For "chords" and "tempo" the instrument stays null. That is allowed because addPart() never
    // sends their cells to addNotes(), which uses the pointer unchecked.
    if (instrument != instruments.end()) part.instrument = &instrument->second;
    else if (part.name != "chords" && part.name != "tempo") throw Fault("the band has no \"" + part.name + "\"");
    if (title.size() > 1) {
        if (!dynamics.contains(title[1])) throw Fault("\"" + title[1] + "\" is not one of pp, p, mp, mf, f, ff");
        part.loudness = dynamics.at(title[1]);
    }
    // Stretches without a word are dropped, so neither a closing bar line nor two in a row make a
    // bar. A silent bar has to be written with a dot.
    while (std::getline(text, cell, '|'))
        if (const Words bar = split(cell); !bar.empty()) part.bars.push_back(bar);
    if (part.bars.empty()) throw Fault("the " + part.name + " has no bars");
    return part;
}

void Score::addSystem(std::span<const std::string> system) {
    std::vector<Part> parts;
    size_t bars = 0;
    for (auto& line : system) {
        parts.push_back(parse(line));
        bars = std::max(bars, parts.back().bars.size());
    }
    // pitch() looks up the chord while a note is being added, so the chords must be known by then,
    // wherever their line stands in the system. The other parts keep their order.
    std::stable_partition(parts.begin(), parts.end(), [](auto& part) { return part.name == "chords"; });
    for (auto& part : parts) addPart(part, bars);
    // Grows only after all parts are in, since each of them begins at the old length.
    length += double(bars) * beats;
}

// A part that is shorter than its system begins again.
void Score::addPart(const Part& part, size_t bars) {
    float loudness = part.loudness;
    // Starts behind the notes of earlier parts, so a "-" at the beginning of a part cannot prolong
    // a note of another one.
    size_t held = notes.size();          // the first of the notes that a "-" prolongs
    size_t swelling = std::string::npos; // the first of those that grow or fade to the next loudness
    for (size_t bar = 0; bar < bars; ++bar) {
        // A part of 2 bars in a system of 5 plays its bars 1 2 1 2 1.
        const Words& cells = part.bars[bar % part.bars.size()];
        const auto takesTime = [](auto& cell) { return cell != "<" && !dynamics.contains(cell); };
        // The cells that take time share the bar evenly: "C4 mp D4 - ." has four of them, so in
        // 4/4 each gets one beat. The 1 guards against a division by zero in a bar that holds only
        // marks of loudness.
        const double step = beats / double(std::max(1l, std::ranges::count_if(cells, takesTime)));
        double beat = length + double(bar) * beats;
        for (auto& cell : cells) {
            if (cell == "<") {
                swelling = notes.size();
            } else if (!takesTime(cell)) {
                const float from = std::exchange(loudness, dynamics.at(cell));
                // Each note gets a share of the change by its distance from the first note after
                // the "<". From p at beat 0 to f at beat 4, the note at beat 2 gets half of 46 and
                // goes from 50 to 73. Without a "<" before it, swelling is npos and the loop does
                // not run.
                for (size_t i = swelling; i < notes.size(); ++i)
                    notes[i].loudness +=
                        (loudness - from) * float((notes[i].start - notes[swelling].start) / (beat - notes[swelling].start));
                swelling = std::string::npos;
            } else {
                if (cell == "-") {
                    // Prolongs all tones of the last cell, so that C4+E4 is held as a whole.
                    for (size_t note = held; note < notes.size(); ++note) notes[note].length += step;
                } else {
                    // Set for a rest as well: nothing is added then, and a "-" after a "." only
                    // goes on with the silence.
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

// takeNote() cuts the root off, and what is left names the scale: F#m7 gives root 6 and "m7". The
// chord holds until the next one, even into later systems.
void Score::addChord(double beat, std::string kind) {
    const std::string name = kind;
    const int root = takeNote(kind);
    if (!scales.contains(kind)) throw Fault("\"" + name + "\" is no chord");
    chords[beat] = {root, scales.at(kind)};
}

// C4+E4 are two notes at once, C4! is a loud one, C4' a short one.
void Score::addNotes(double beat, double step, std::string cell, const Part& part, float loudness) {
    // The marks are taken from the end in this order, so a note that is both loud and short is
    // written C4'! and not the other way round. The step is a copy: a shorter note leaves the time
    // of the next cell as it is.
    if (cell.back() == '!') loudness += 16, cell.pop_back();
    if (cell.back() == '\'') step *= 0.4, cell.pop_back();
    std::istringstream tones(cell);
    size_t strummed = 0;
    for (std::string tone; std::getline(tones, tone, '+'); ++strummed)
        notes.push_back({beat, step, pitch(tone, beat, *part.instrument), part.instrument, loudness, strummed});
}

// A tone is a note such as F#4, a step of the chord such as 5, or x for a stroke without pitch.
int Score::pitch(std::string tone, double beat, const Instrument& instrument) const {
    // Percussion has its key on the drum kit as its lowest note, so this strikes the right drum.
    if (tone == "x") return instrument.lowest;
    if (!std::isdigit(tone[0])) {
        const int note = takeNote(tone);
        // MIDI counts C4 as 60, which is 0 + 12 * (4 + 1). Octave 0 cannot be written, because
        // number() wants more than 0.
        return note + 12 * (int(number(tone)) + 1);
    }
    // The chord in force is the last one that begins at this beat or before it.
    const auto next = chords.upper_bound(beat);
    if (next == chords.begin()) throw Fault("\"" + tone + "\" has no chord to belong to");
    const auto& [root, steps] = std::prev(next)->second;
    const int step = int(number(tone)) - 1;
    // The root goes to its first place at or above the lowest note, and steps beyond 7 go on an
    // octave higher. For a guitar (lowest 45) over C the root is 45 + (0 - 9 + 12) % 12 = 48; step
    // 5 gives 55, and step 8 gives 60.
    return instrument.lowest + (root - instrument.lowest % 12 + 12) % 12 + step / 7 * 12 + steps[size_t(step % 7)];
}

size_t Score::frameAt(double beat) const {
    const double whole = std::floor(beat), part = beat - whole, middle = swing ? 0.62 : 0.5;
    // Bends the time within each beat so that its half falls on middle: with swing, beat 2.5 moves
    // to 2.62 and 2.25 to 2.31, while whole beats stay. Without swing nothing moves.
    beat = whole + (part < 0.5 ? part * 2 * middle : 1 - (1 - part) * 2 * (1 - middle));
    double seconds = 0;
    // Adds up the stretches of equal tempo before the beat. With 90 from the start and 120 from
    // beat 4, beat 6 comes after 4 * 60 / 90 + 2 * 60 / 120 seconds, about 3.67.
    for (auto pace = tempo.begin(); pace != tempo.end() && pace->first < beat; ++pace) {
        const auto next = std::next(pace);
        seconds += ((next == tempo.end() ? beat : std::min(beat, next->first)) - pace->first) * 60 / pace->second;
    }
    return size_t(seconds * rate);
}

constexpr auto soundFont = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";
constexpr int font = 1; // the first that is loaded

// The musicians; they stay for all the scores of a file.
fluid_synth_t* band() {
    // Made at the first call and then shared, so two scores must not be played at the same time.
    // If making it throws, the next call tries again.
    static fluid_synth_t* const synth = [] {
        fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
        fluid_settings_t* settings = new_fluid_settings();
        fluid_settings_setnum(settings, "synth.sample-rate", rate);
        fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
        fluid_settings_setint(settings, "synth.reverb.active", 0); // a recipe says what room it is
        fluid_settings_setint(settings, "synth.chorus.active", 0);
        fluid_synth_t* made = new_fluid_synth(settings);
        if (fluid_synth_sfload(made, soundFont, 0) != font) throw Fault(std::string(soundFont) + " is missing");
        return made;
    }();
    // Silences what still rings from the score before, on all channels.
    fluid_synth_all_sounds_off(synth, -1);
    return synth;
}

// Plays as people do: not quite together, and the beat a little louder than what lies between.
Wave Score::play() const {
    fluid_synth_t* synth = band();
    std::map<const Instrument*, int> channels;
    std::multimap<size_t, std::pair<const Note*, bool>> strokes; // by frame; true begins a note, false ends it
    // The seed is fixed, so the same score always draws the same chances.
    std::minstd_rand chance(1);
    for (auto& note : notes) {
        const auto [channel, isNew] = channels.insert({note.instrument, int(channels.size())});
        if (isNew) {
            fluid_synth_program_select(synth, channel->second, font, note.instrument->bank, note.instrument->program);
            fluid_synth_cc(synth, channel->second, 7, note.instrument->volume);
            // MIDI's controller 10 places the sound: -1 becomes 1, the middle 64, and 1 becomes
            // 127.
            fluid_synth_cc(synth, channel->second, 10, int(64 + 63 * note.instrument->side));
        }
        // The tones of a cell follow each other by 1/80 second, so the third is 25 ms late, and
        // chance adds less than 8 ms. The end is moved by the same amount, or the note would lose
        // that much of its length.
        const size_t late = note.strummed * rate / 80 + chance() % (rate / 125);
        strokes.insert({frameAt(note.start) + late, {&note, true}});
        strokes.insert({frameAt(note.start + note.length) + late + size_t(note.instrument->ring * rate), {&note, false}});
    }

    // Four seconds more leave room for the last notes to die away.
    Wave wave(frames() + 4 * rate);
    size_t now = 0;
    // Writes the sound from now up to the frame, with left and right by turns. A stroke takes
    // effect only on what is written after it, so this has to run before each noteon or noteoff.
    const auto playUntil = [&](size_t frame) {
        fluid_synth_write_float(synth, int(frame - now), &wave[now], 0, 2, &wave[now], 1, 2);
        now = frame;
    };
    // Holds the note struck last for each channel and pitch. With a long ring the same pitch may
    // be struck again before the first note ends, and that late end must not cut off the second
    // one.
    std::map<std::pair<int, int>, const Note*> sounding;
    for (auto& [frame, stroke] : strokes) {
        const auto [note, begins] = stroke;
        const int channel = channels.at(note->instrument);
        const Note*& last = sounding[{channel, note->pitch}];
        // An end may lie beyond the wave because of a long ring; the limit keeps the synthesizer
        // from writing past it.
        playUntil(std::min(frame, wave.size()));
        if (begins) {
            const float stress = std::floor(note->start) == note->start ? 0 : -6;
            // A note marked mf (80) that is off the beat comes out between 71 and 77. The clamp
            // below starts at 1, since MIDI takes a velocity of 0 for the end of a note.
            const float loudness = note->loudness + stress + float(chance() % 7) - 3;
            fluid_synth_noteon(synth, channel, note->pitch, std::clamp(int(loudness), 1, 127));
            last = note;
        } else if (last == note) { // and was not struck again meanwhile
            fluid_synth_noteoff(synth, channel, note->pitch);
        }
    }
    // After the last stroke the rest of the wave is still to be filled with what fades.
    playUntil(wave.size());
    return wave;
}
