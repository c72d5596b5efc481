/*
 * Plays scripts of words against the running game through the same pointer and key input that a
 * finger would give. Reading comes first: files are split into words, checked and flattened into a
 * list of lines, so a misspelt action or scene is reported before the game begins. Playing then
 * takes the lines in order, and run() gives each a fresh hand that looks up objects by name, seeks
 * a point where they answer, feeds the pointer and lets the game advance by steps. All waiting is
 * counted in such steps, not in clock time. What goes wrong is thrown as a ScriptFault, to which
 * the place in the script is added on the way up.
 */
#include "script.h"
#include "game.h"
#include "picture.h"
#include "screen.h"
#include "widgets.h"
#include <charconv>
#include <cstring>
#include <fstream>
#include <set>

// ---- What a player sees

static bool withinCanvas(Vec2 p) { return std::abs(p.x) < canvasWidth / 2 && std::abs(p.y) < canvasHeight / 2; }

// The places where an object, or what hangs under it, can be seen or touched.
static std::vector<Rect> placesOf(const Object& object, bool alsoColliders) {
    std::vector<Rect> places;
    // alpha is passed by value and multiplied by the object's own on the way down, so an object
    // that is fully transparent, flat or gone takes everything below it out as well.
    std::function<void(const Object&, float)> collect = [&](const Object& at, float alpha) {
        if (!at.inScene() || at.gone() || at.world().flat() || (alpha *= at.alpha) <= 0) return;
        for (auto& behaviour : at.behaviours) {
            if (!behaviour->enabled) continue;
            if (auto* graphic = dynamic_cast<Graphic*>(behaviour.get())) {
                auto* text = dynamic_cast<Text*>(graphic);
                bool free = text && !text->words.empty() && text->size.x == 0; // it takes the room that it needs
                // What is too faint does not count as seen: with 0.5 from the parents, an opacity
                // of 0.2 and a colour alpha of 0.4 the product is 0.04, which is below the limit.
                bool seen = alpha * graphic->opacity * graphic->colour.a > 0.05f;
                if (!alsoColliders && !seen) continue;
                if (graphic->size.x <= 0 && !free) continue;
                Rect place = onCanvas(*graphic);
                // Such a text has no width of its own yet, so a patch of 20 by 20 from its low
                // corner is added; without it the next test could throw it away as too small.
                if (free) place.include(place.low + Vec2{20, 20});
                if (Vec2 extent = place.high - place.low; extent.x < 4 || extent.y < 4) continue; // scaled away
                places.push_back(place);
            } else if (auto* collider = dynamic_cast<Collider*>(behaviour.get()); collider && alsoColliders) {
                // Colliders are taken whatever their extent; the test for what is scaled away
                // concerns graphics alone.
                places.push_back(onCanvas(*collider));
            }
        }
        for (auto& child : at.children) collect(*child, alpha);
    };
    float alpha = 1;
    // This starts at the parent, since collect() multiplies by the object's own alpha itself. With
    // 0.5 at the parent and 0.5 above it, collect() begins with 0.25.
    for (const Object* at = object.parent; at; at = at->parent) alpha *= at->alpha;
    collect(object, alpha);
    return places;
}

// Goes by graphics alone, so an object with nothing but a collider is never in sight. It is enough
// that one place overlaps the canvas, even by an edge.
bool inSight(const Object& object) {
    const Rect canvas{{-canvasWidth / 2, -canvasHeight / 2}, {canvasWidth / 2, canvasHeight / 2}};
    for (const Rect& place : placesOf(object, false))
        if (place.meets(canvas)) return true;
    return false;
}

// Finds all shown objects that a path fits. The names need not follow each other directly:
// "Shelf/Lid" also fits a Lid in a Box on a Shelf. Being shown is not yet being in sight, which
// findInSight() tests in addition.
std::vector<Ref<Object>> allNamed(const std::string& path) {
    auto slash = path.rfind('/');
    std::string name = slash == path.npos ? path : path.substr(slash + 1);
    std::vector<Ref<Object>> found;
    forEachShown([&](Object& object) {
        if (object.name != name) return false;
        // The names before it must stand above it, in this order.
        const Object* at = object.parent;
        std::string above = slash == path.npos ? "" : path.substr(0, slash);
        // The path is eaten from its end. For "Shelf/Box/Lid" the climb looks for the nearest Box
        // above the Lid, then for a Shelf above that Box. Taking the nearest match is enough, as
        // it leaves the most ancestors for the names that remain.
        while (!above.empty()) {
            auto cut = above.rfind('/');
            std::string wanted = cut == above.npos ? above : above.substr(cut + 1);
            while (at && at->name != wanted) at = at->parent;
            if (!at) return false;
            above = cut == above.npos ? "" : above.substr(0, cut);
            // Goes on above the match, so that one object can't stand for two names: "A/A/B" needs
            // two objects named A.
            at = at->parent;
        }
        found.push_back(object);
        return false;
    });
    return found;
}

Ref<Object> findInSight(const std::string& path) {
    for (auto& object : allNamed(path))
        if (inSight(*object)) return object;
    return {};
}

// ---- What a hand does

constexpr float handSpeed = 1600; // canvas units a second

// Rounds to the nearest whole number of steps; less than half a step is no wait at all.
void PlayerHand::wait(float seconds) {
    for (long n = std::lround(seconds / stepLength); n > 0; n--) step();
}

static bool isSomewhere(const std::string& path) {
    // Without a slash rfind gives npos, and npos + 1 wraps round to 0, so the whole path is the
    // name. Names before the last are not compared here.
    std::string name = path.substr(path.rfind('/') + 1);
    return std::ranges::any_of(game().roots(), [&](Object* root) { return root->find(name); });
}

// Why nothing of that name can be used: it is hidden, or the name is mistyped.
static ScriptFault notThere(const std::string& path) {
    if (isSomewhere(path)) return ScriptFault("'" + path + "' is not shown");
    // A set, because an object comes up once for each of its behaviours and should be suggested
    // once.
    std::set<std::string> names;
    for (Behaviour* one : game().everybody()) names.insert(one->object.name);
    return ScriptFault("there is no '" + path +
                       "'; the nearest are: " + nearest(path.substr(path.rfind('/') + 1), {names.begin(), names.end()}));
}

// Who doesn't aim well may have treated the neighbour first: then "Hole2" is left instead of "Hole1".
static Ref<Object> neighbourOf(const std::string& path) {
    // "Hole2", "Hole (3)" and "Hole" all have the stem "Hole", and so count as neighbours of each
    // other.
    auto stem = [](std::string name) {
        return std::erase_if(name, [](char letter) { return std::strchr("0123456789 ()", letter); }), name;
    };
    std::string name = path.substr(path.rfind('/') + 1);
    Ref<Object> found;
    forEachShown([&](Object& object) {
        if (object.name != name && stem(object.name) == stem(name) && object.look<Collider>()) found = object;
        return bool(found);
    });
    return found;
}

// Returns an empty reference only for a plain hand that finds no neighbour either; drag() and
// rub() then do nothing. Any other hand gets a fault, so that a mistyped target is noticed.
Ref<Object> PlayerHand::shownTarget(const std::string& name) {
    auto all = allNamed(name);
    if (!all.empty()) return all.front();
    if (!plain) throw notThere(name);
    return neighbourOf(name); // or all of them are done
}

void PlayerHand::moveTo(Vec2 point) {
    // Stays one unit inside the canvas. A goal beyond the edge therefore leaves the finger
    // standing there, which follow() notices as being stuck.
    finger = {std::clamp(point.x, -canvasWidth / 2 + 1, canvasWidth / 2 - 1),
              std::clamp(point.y, -canvasHeight / 2 + 1, canvasHeight / 2 - 1)};
    pointer().feed(finger, true);
    step();
}

// Puts the finger down on the first point where the object, or something below it, answers to this
// kind of touch, and leaves it down: whoever calls this must call release() later. If no point
// will do, the reason of the last refusal is thrown.
void PlayerHand::pressOn(const std::string& name, unsigned kind) {
    auto candidates = allNamed(name);
    if (candidates.empty()) throw notThere(name);
    std::string reason = "'" + name + "' is out of sight";
    for (auto& object : candidates) {
        // Who would hear a touch of this object; it may be another object than the one named, and
        // a point counts when the same one hears it.
        Object* answers = listener(object.get(), kind);
        for (const Rect& place : placesOf(*object, true)) {
            for (Vec2 part : {Vec2{.5f, .5f},
                              {.5f, .3f},
                              {.5f, .7f},
                              {.3f, .5f},
                              {.7f, .5f},
                              {.5f, .1f},
                              {.5f, .9f},
                              {.1f, .5f},
                              {.9f, .5f},
                              {.2f, .2f},
                              {.8f, .2f},
                              {.2f, .8f},
                              {.8f, .8f}}) {
                // The parts are fractions of the place, the centre first and the corners last. In
                // a place from (0, 0) to (200, 100) the part (.5, .3) is the point (100, 30).
                Vec2 point = place.low + (place.high - place.low) * part;
                if (!withinCanvas(point)) continue;
                Object* hit = pointer().hitAt(point).object.get();
                Object* hears = listener(hit, kind);
                if (!hears || !(hears == answers || hit->isUnder(*object))) {
                    reason =
                        hit ? "'" + name + "' is covered by '" + hit->name + "'" : "'" + name + "' does not answer to a finger";
                    continue;
                }
                // A locked button ends the search at once, since it was found and reached; further
                // points or candidates are not tried.
                if (auto* button = hears->look<Button>(); button && !button->interactable)
                    throw ScriptFault("'" + name + "' is locked");
                finger = point;
                pointer().feed(point, true);
                step();
                return;
            }
        }
    }
    throw ScriptFault(reason);
}

void PlayerHand::release() {
    pointer().feed(finger, false);
    step(), step();
}

void PlayerHand::tap(const std::string& name) {
    pressOn(name, Behaviour::Press);
    wait(0.06f);
    release();
}

void PlayerHand::pull(const std::string& name, Vec2 way) {
    pressOn(name, Behaviour::Drag | Behaviour::Press);
    Vec2 from = finger;
    // A pull takes three times as long as handSpeed would need, and at least 12 steps: 800 units
    // are 0.5 s at full speed, so 1.5 s here.
    int steps = std::max(12, int(way.length() / handSpeed / stepLength * 3));
    // Each point is reckoned from the start and not from the last one, so rounding doesn't add up,
    // and the last step lands on the full way unless the canvas ends before.
    for (int i = 1; i <= steps; i++) moveTo(from + way * (float(i) / float(steps)));
    wait(0.05f);
    release();
}

// The first collider in effect on the tool or below it, or null. It is looked up anew where it is
// needed, as the game may switch colliders or remove objects between steps.
static Collider* workingEnd(const Object& tool) {
    for (Behaviour* one : behavioursBelow(tool))
        if (auto* collider = dynamic_cast<Collider*>(one); collider && collider->inEffect()) return collider;
    return nullptr;
}

// The point that is brought to a target: the middle of the working end with its offset, or the
// object's own position if it has no collider in effect.
static Vec2 placeOf(const Object& object) {
    Collider* end = workingEnd(object);
    return toCanvas(object, end ? end->object.world() * end->offset : object.worldPosition());
}

// What is still in the hand must have come to its target.
void PlayerHand::checkReached(const Ref<Object>& tool, const Ref<Object>& target) {
    // A tool that has left the hand, or a target that is gone, counts as success: the game has
    // taken the matter over.
    if (!tool || !target || tool != pointer().carried || !target->inScene()) return;
    // Within 30 canvas units is near enough. Farther off, a touch between one of the tool's
    // colliders and one of the target's will do, as large shapes may meet with their centres far
    // apart.
    if (distance(placeOf(*tool), placeOf(*target)) < 30) return;
    for (Behaviour* one : behavioursBelow(*tool))
        if (one->hears & Behaviour::IsCollider && one->inEffect())
            for (auto& other : game().touches.with(static_cast<Collider&>(*one)))
                if (other->object.isUnder(*target)) return;
    // The text is made before the release, since that advances the game and either object may be
    // gone afterwards. The release itself keeps the finger from staying down when an "until"
    // swallows the fault.
    std::string reason = "'" + target->name + "' is out of reach for '" + tool->name + "'";
    release();
    throw ScriptFault(reason);
}

// Moves the finger until the tool, wherever it hangs from the finger, is at the goal; ends early when it is taken
// out of the hand.
void PlayerHand::follow(const Ref<Object>& tool, const std::function<Vec2()>& goal) {
    Vec2 last;
    // Remembered from the start: something that was never carried must not end the way for not
    // being in the hand.
    bool held = tool == pointer().carried;
    if (plain) {
        constexpr float trembles = 25;
        // Draws from a square until the point lies in the circle, so that the aim is off by at
        // most 25 units, in any direction alike.
        do aims = {randomFloat(-trembles, trembles), randomFloat(-trembles, trembles)};
        while (aims.length() > trembles);
    }
    // Gives up after 600 steps, or after 12 in a row in which the finger hardly moved. This keeps
    // a goal that can't be reached, or that runs away, from holding up the script for ever.
    for (int i = 0, stuck = 0; i < 600 && stuck < 12; i++) {
        if (!tool || !tool->inScene() || (held && tool != pointer().carried)) return;
        // A plain hand steers the finger and not the tool, and misses by aims: for a goal of (100,
        // 50) and aims of (10, -5) the finger ends near (110, 45).
        Vec2 apart = placeOf(*tool) - finger, way = goal() - (plain ? finger - aims : placeOf(*tool));
        bool above = std::abs(apart.x) < 10 && apart.length() < 70;
        if (plain && held && !above && (i > 24 || way.length() < 2)) { // it moves as the finger does, and is looked at itself
            // This stays so for the rest of the hand's life, which is one script line; drag() then
            // also checks whether the tool has reached its target.
            plain = false;
            continue;
        }
        float far = way.length(), reach = handSpeed * float(stepLength);
        if (far < 2) return;
        // One step covers at most what handSpeed allows, and the last one just what is left. At
        // this speed 160 units take a tenth of a second.
        moveTo(finger + way * std::min(1.0f, reach / far));
        stuck = distance(finger, last) < 0.5f ? stuck + 1 : 0;
        last = finger;
    }
}

// Presses it and begins to pull. Returns what the finger moves then.
Ref<Object> PlayerHand::take(const std::string& name) {
    pressOn(name, Behaviour::Drag);
    moveTo(finger + Vec2{4, 4}), moveTo(finger + Vec2{4, 4});
    // What the game has put into the hand may be another object than the one that was pressed, so
    // it goes before the name.
    if (pointer().carried) return pointer().carried;
    auto all = allNamed(name); // it may have gone as soon as it was pressed
    if (all.empty()) throw ScriptFault("'" + name + "' was gone before it could be moved");
    return all.front();
}

void PlayerHand::drag(const std::string& name, const std::string& targetName, float hold, const std::vector<std::string>& then) {
    // Looked up before anything is pressed, so that a missing target can't leave the finger down.
    Ref<Object> target = shownTarget(targetName);
    if (!target) return;
    Ref<Object> tool = take(name);
    // Holds target by reference, so setting target below sends the same function to the next goal.
    // Once the target is gone it returns the place that follow() measures from; the way is then
    // zero and follow() ends.
    auto there = [&] {
        if (target && target->inScene()) return placeOf(*target);
        return plain ? finger - aims : placeOf(*tool); // it has gone: no further
    };
    follow(tool, there);
    if (!plain) checkReached(tool, target);
    // Further targets are visited in the same pull, without letting go. One that exists but isn't
    // shown is passed over; a name that is nowhere is a fault, except for a plain hand.
    for (auto& next : then)
        if (auto all = allNamed(next); !all.empty()) { // what it has passed on its way may be done
            target = all.front();
            follow(tool, there);
            if (!plain) checkReached(tool, target);
            else wait(0.3f); // he looks whether it works
        } else if (!plain && !isSomewhere(next)) throw notThere(next);
    // Asked again after the ways, because the tool may have been taken out of the hand on one of
    // them.
    bool held = bool(pointer().carried);
    if (plain && hold > 0) hold += 1; // he sees when it is done
    for (int i = 0; i < int(hold / stepLength); i++) {
        if (held && !pointer().carried) break;
        if (plain && !(target && target->inScene())) break;
        float shakes = plain ? 4 : 1;
        // Goes to and fro about one place: the even steps go left, the odd ones right by as much.
        moveTo(finger + Vec2{i % 2 ? shakes : -shakes, 0}); // no hand is quite still
    }
    wait(0.08f);
    release();
    if (plain) wait(0.4f); // and looks what happens
}

void PlayerHand::rub(const std::string& name, const std::string& targetName, int times) {
    Ref<Object> target = shownTarget(targetName);
    if (!target) return;
    Ref<Object> tool = take(name);
    if (plain) return rubPlainly(target, times);
    bool held = bool(pointer().carried);
    // One round is a way to the target and a way off it. It ends early when either object is gone
    // or a carried tool has left the hand.
    for (int i = 0; i < times && target && target->inScene() && tool && (!held || pointer().carried); i++) {
        follow(tool, [&] { return target ? placeOf(*target) : finger; });
        checkReached(tool, target);
        if (!target || !tool) break;
        Collider *end = workingEnd(*tool), *spot = workingEnd(*target);
        float out = 60;
        if (end && spot) {
            Rect a = end->shape().bounds, b = spot->shape().bounds;
            // Half of both widths together is where the shapes just part, and 20 more leaves a
            // gap. With widths of 100 and 60 canvas units that is 80 + 20 = 100 from centre to
            // centre. The bounds are divided by canvasUnit to get canvas units.
            out = (a.high.x - a.low.x + b.high.x - b.low.x) / 2 / canvasUnit + 20; // its way there counts, too
        }
        Vec2 centre = placeOf(*target);
        // Moves off towards the middle of the canvas, where there is room; the other way the
        // finger might be stopped at the edge before the shapes part.
        Vec2 aside = centre + Vec2{centre.x > 0 ? -out : out, 0};
        follow(tool, [&] { return aside; });
    }
    release();
}

// Calmly to and fro, twice a second, until nothing is left to rub, or he loses patience.
void PlayerHand::rubPlainly(const Ref<Object>& target, int times) {
    bool held = bool(pointer().carried);
    auto there = [&] { return target && target->inScene() && (!held || pointer().carried); };
    follow(pointer().carried, [&] { return there() ? placeOf(*target) : finger - aims; });
    Vec2 middle = finger;
    constexpr float wide = 45, stroke = 0.5f;
    // A stroke is one full swing of the sine: 45 units to the right after 0.125 s, as far to the
    // left after 0.375 s. There are at least 8 strokes, so 4 s, and 20 times take 10 s, unless the
    // target goes before.
    for (float time = 0; time < stroke * float(std::max(times, 8)) && there(); time += float(stepLength))
        moveTo(middle + Vec2{wide * std::sin(2 * std::numbers::pi_v<float> * time / stroke), 0});
    release();
}

void PlayerHand::back() {
    // Press and release each get a step of their own; fed together, the game would not advance
    // while the key is down.
    pointer().feedKey(Key::Back, true);
    step();
    pointer().feedKey(Key::Back, false);
    step();
}

void PlayerHand::monkey(float seconds) {
    auto anywhere = [] {
        return Vec2{randomFloat(-canvasWidth / 2, canvasWidth / 2), randomFloat(-canvasHeight / 2, canvasHeight / 2)};
    };
    // Half the time it aims at something that answers, as a curious child does.
    auto somewhere = [&]() -> Vec2 {
        std::vector<Vec2> places;
        forEachShown([&](Object& object) {
            for (auto& one : object.behaviours)
                if (one->hears & (Behaviour::Press | Behaviour::Drag)) {
                    for (const Rect& place : placesOf(object, true))
                        if (withinCanvas(place.centre())) places.push_back(place.centre());
                    // One behaviour that answers is enough; otherwise an object with several would
                    // be drawn more often than others.
                    break;
                }
            return false;
        });
        // The upper end of randomInt is not included, which the index relies on. With no places
        // the first test keeps it from being drawn from an empty range.
        return places.empty() || randomInt(0, 2) ? anywhere() : places[size_t(randomInt(0, int(places.size())))];
    };
    long end = game().steps + std::lround(seconds / stepLength);
    // Time is looked at between actions, so the last one may run a little past the end.
    while (game().steps < end) {
        // Of 20 numbers, 0 is the back key, 1 to 11 drag to another place, and 12 to 19 just press
        // and let go.
        int what = randomInt(0, 20);
        if (what == 0) {
            back();
        } else {
            finger = somewhere();
            pointer().feed(finger, true);
            step();
            // The goal is drawn once for each drag and approached by 20 units a step, until it is
            // no farther than that.
            if (what < 12)
                for (Vec2 to = somewhere(); distance(finger, to) > 20;)
                    moveTo(finger + (to - finger) * std::min(1.0f, 20 / distance(finger, to)));
            wait(randomFloat(0.02f, 0.3f));
            release();
        }
        wait(randomFloat(0, 0.5f));
    }
}

// ---- The lines of a script

std::string nearest(const std::string& word, const std::vector<std::string>& names) {
    auto unlike = [&](const std::string& name) { // how many letters to change
        // The edit distance, kept in a single row: row[j] is the cost of turning the part of word
        // read so far into the first j letters of name. It starts with the empty word, which needs
        // j insertions.
        std::vector<size_t> row(name.size() + 1);
        for (size_t i = 0; i < row.size(); i++) row[i] = i;
        for (size_t i = 1; i <= word.size(); i++) {
            // corner is the value diagonally above, saved before it is overwritten. The three
            // choices below are to drop a letter, to add one, or to change one, which is free if
            // they differ only in case. "tab" and "tap" come out as 1.
            size_t corner = row[0]++;
            for (size_t j = 1; j < row.size(); j++) {
                size_t changed = corner + (std::tolower(word[i - 1]) != std::tolower(name[j - 1]));
                corner = row[j];
                row[j] = std::min({row[j] + 1, row[j - 1] + 1, changed});
            }
        }
        return row.back();
    };
    auto sorted = names;
    // Stable, so that names equally far off stay in the order in which they were given.
    std::stable_sort(sorted.begin(), sorted.end(),
                     [&](const std::string& a, const std::string& b) { return unlike(a) < unlike(b); });
    std::string phrase;
    for (size_t i = 0; i < sorted.size() && i < 3; i++) phrase += (i ? ", " : "") + sorted[i];
    return phrase;
}

// So many words each action takes; those after the texts are numbers.
struct Takes {
    size_t least, most, texts;
};
// The counts leave out the action itself. "tap" takes one text and up to two numbers: how often,
// and the pause between. Where texts is 99 no word is tested as a number here, and check() looks
// at those actions separately.
static const std::map<std::string, Takes> actions{
    {"set", {2, 2, 2}},    {"scene", {1, 1, 1}},   {"tap", {1, 3, 1}},  {"drag", {2, 99, 99}},
    {"rub", {3, 3, 2}},    {"hold", {3, 3, 2}},    {"pull", {3, 3, 1}}, {"wait", {1, 1, 0}},
    {"monkey", {1, 1, 0}}, {"shot", {1, 1, 1}},    {"back", {0, 0, 0}}, {"do", {1, 1, 1}},
    {"expect", {2, 3, 3}}, {"until", {2, 99, 99}}, {"if", {2, 99, 99}}, {"hands", {1, 1, 1}}};
static const std::vector<std::string> facts{"scene", "shown", "hidden", "stored", "logged"};

static ScriptLine parse(const std::string& text, const std::string& place) {
    ScriptLine line{place, text, {}, {}};
    for (size_t i = 0; i < text.size();) {
        if (std::isspace(static_cast<unsigned char>(text[i]))) {
            i++;
        } else if (text[i] == '#') {
            // A # starts a comment only where a word could begin; inside a word or a quote it is
            // an ordinary character.
            break;
        } else if (text[i] == '"') {
            size_t end = text.find('"', i + 1);
            if (end == text.npos) throw ScriptFault("a quote is not closed");
            line.words.push_back(text.substr(i + 1, end - i - 1));
            i = end + 1;
        } else {
            // The carriage return ends a word, too, so files with Windows line ends read the same.
            size_t end = std::min(text.find_first_of(" \t\r", i), text.size());
            line.words.push_back(text.substr(i, end - i));
            i = end;
        }
    }
    return line;
}

static float number(const std::string& word) {
    size_t used = 0;
    float value = 0;
    try {
        value = std::stof(word, &used);
    } catch (const std::exception&) {
    }
    // stof is content with a number at the front, so "3x" is caught by its length. If it throws,
    // used stays 0, which an empty word would match; hence the test for that. It also accepts
    // "inf" and "nan", which the last test refuses.
    if (used != word.size() || word.empty() || !std::isfinite(value)) throw ScriptFault("'" + word + "' is not a number");
    return value;
}

// until FACT [SECONDS [ACTION...]]: the action is done again and again meanwhile.
static size_t patienceAt(const std::vector<std::string>& words) { return words[1] == "stored" ? 4 : 3; }

// The action at the end of an "if" or "until".
static ScriptLine actionOf(const ScriptLine& line) {
    // In "until shown Door 5 tap Bell" the seconds are word 3 and the action starts at 4; an "if"
    // has no seconds, so its action starts one word earlier. The minimum yields an empty action
    // when the line ends before that.
    size_t from = std::min(patienceAt(line.words) + (line.words[0] == "until"), line.words.size());
    return {line.place, line.text, {line.words.begin() + long(from), line.words.end()}, {}};
}

static float amount(const std::string& word) { // of seconds or times
    float value = number(word);
    if (value < 0 || value > 86400) throw ScriptFault("'" + word + "' is " + (value < 0 ? "less than nothing" : "too much"));
    return value;
}

// Needs at least one word. It calls itself for the action within an "if" or "until", so nested
// ones are checked to the end while reading.
static void check(const ScriptLine& line) {
    auto& words = line.words;
    auto known = [](const std::string& word, const std::vector<std::string>& all) {
        if (std::ranges::count(all, word) == 0)
            throw ScriptFault("'" + word + "' is unknown; the nearest are: " + nearest(word, all));
    };
    const std::string& what = words[0];
    std::vector<std::string> names;
    for (auto& [name, takes] : actions) names.push_back(name);
    known(what, names);
    auto [least, most, texts] = actions.at(what);
    // Only "stored" has a value to compare with; the other facts take a single name.
    if (what == "expect" && words.size() > 1 && words[1] != "stored") most = 2;
    if (words.size() - 1 < least || words.size() - 1 > most)
        throw ScriptFault("'" + what + "' does not take " + std::to_string(words.size() - 1) + " words");
    // The numbers of a pull are a direction and may be negative; all others are seconds or counts,
    // which amount() keeps from 0 to 86400.
    for (size_t i = texts + 1; i < words.size(); i++) what == "pull" ? number(words[i]) : amount(words[i]);
    if (what == "hands") known(words[1], {"plain"});
    bool waits = what == "until", asks = waits || what == "expect" || what == "if";
    if (asks) known(words[1], facts);
    if (waits && words.size() > patienceAt(words)) amount(words[patienceAt(words)]);
    if (waits || what == "if") {
        ScriptLine action = actionOf(line);
        if (!action.words.empty()) check(action);
        else if (!waits) throw ScriptFault("'if' needs something to do");
    }
    // The index of the word that names a scene: 1 in "scene Menu", 2 in "until scene Menu", and 0
    // if there is none.
    size_t name = what == "scene" ? 1 : asks && words[1] == "scene" ? 2 : 0;
    if (name && !sceneExists(words[name]))
        throw ScriptFault("there is no scene '" + words[name] + "'; the nearest are: " + nearest(words[name], sceneNames()));
}

Script::Script(const std::filesystem::path& file, std::string firstScene) : scene(std::move(firstScene)) { lines = read(file); }

// `do FILE` stands for the lines of that file, which lies beside this one.
std::vector<ScriptLine> Script::read(const std::filesystem::path& file, int depth) {
    std::ifstream in;
    if (std::filesystem::is_regular_file(file)) in.open(file); // a pipe would let us wait for ever
    if (!in.is_open()) throw ScriptFault("there is no script '" + file.string() + "'");
    // Counts how deep the files are nested, not which they are: a script that includes itself,
    // directly or by way of others, is stopped here instead of recursing without end.
    if (depth > 5) throw ScriptFault("'" + file.string() + "' does itself");
    std::vector<ScriptLine> lines;
    auto included = [&](const ScriptLine& line) { return read(file.parent_path() / line.words.at(1), depth + 1); };
    std::function<void(ScriptLine&)> addActions = [&](ScriptLine& line) { // they may have some of their own
        if (line.words[0] != "if" && line.words[0] != "until") return;
        ScriptLine action = actionOf(line);
        if (action.words.empty()) return;
        // Must come before the action is copied into line.then, or the copy would lack its own
        // actions.
        addActions(action);
        line.then = action.words[0] == "do" ? included(action) : std::vector{action};
    };
    int count = 0;
    for (std::string text; std::getline(in, text);) {
        // Counts before empty lines are skipped, so the number is that of the line in the file.
        std::string place = file.string() + ":" + std::to_string(++count);
        ScriptLine line;
        try {
            line = parse(text, place);
            if (line.words.empty()) continue;
            check(line);
        } catch (const ScriptFault& fault) {
            throw ScriptFault(place + ": " + fault.what());
        }
        // Stands outside the try, so a fault in a line of the included file keeps the place in
        // that file and doesn't get a second one. The lines are put in here, and run() never meets
        // a "do".
        if (line.words[0] == "do") {
            for (auto& one : included(line)) lines.push_back(one);
            continue;
        }
        addActions(line);
        lines.push_back(line);
    }
    return lines;
}

void Script::play(std::function<void()> advance) {
    // Hands and waiting lines advance the game through this, so a game that ends in the midst of
    // an action is loaded again in the script's current scene and the action goes on.
    step = [this, advance] {
        advance();
        if (!game().finished) return;
        log("The script goes on in '" + scene + "'");
        game().finished = false;
        game().load(scene);
    };
    for (size_t i = 0; i < lines.size(); i++) {
        const ScriptLine& line = lines[i];
        try {
            // The start is put off until a line needs the game, so that a "set" at the top is
            // already stored when the first scene begins.
            if (!begun && line.words[0] != "set" && line.words[0] != "scene" && line.words[0] != "hands")
                begun = true, game().begin(scene);
            // The loop adds one to what comes back, so that has to be the index of the last line
            // that was dealt with.
            i = playFrom(i);
        } catch (const ScriptFault& fault) {
            throw ScriptFault(line.place + ": " + line.text + ": " + fault.what() + " (scene " + game().sceneName + ")");
        }
    }
    // A script of nothing but "set" and "hands", or an empty one, still starts the game and runs
    // one step.
    if (!begun) game().begin(scene), step();
}

static void setStored(const std::string& key, const std::string& value) {
    const char* end = value.data() + value.size();
    int whole = 0;
    float real = 0;
    // The whole word must be a number: "12" is stored as an integer, "1.5" as a float, "12a" as
    // text. An integer too large for an int sets ec and, having no point, is stored as text.
    if (auto read = std::from_chars(value.data(), end, whole); read.ptr == end && read.ec == std::errc()) store().set(key, whole);
    else if (value.find('.') != value.npos && std::from_chars(value.data(), end, real).ptr == end) store().set(key, real);
    else store().set(key, value);
}

// What speaks against a fact; empty when it holds.
static std::string against(const std::vector<std::string>& words) {
    const std::string &fact = words[1], &name = words[2];
    if (fact == "scene") return game().sceneName == name ? "" : "it is " + game().sceneName;
    if (fact == "shown") return findInSight(name) ? "" : "it is not to be seen";
    if (fact == "hidden") return findInSight(name) ? "it can be seen" : "";
    if (fact == "logged") return wasLogged(name) ? "" : "the log says nothing of it";
    // Without a fourth word the fact holds when the stored text is empty.
    std::string value = store().text(name), wanted = words.size() > 3 ? words[3] : "";
    // ">5" compares as numbers, and 5 itself does not hold. Otherwise the texts must be the same,
    // so a wanted "3" does not match "3.0".
    bool holds = wanted.starts_with('>') ? std::atof(value.c_str()) > number(wanted.substr(1)) : value == wanted;
    return holds ? "" : "it is '" + value + "'";
}

void Script::run(const ScriptLine& line) {
    auto& words = line.words;
    const std::string& what = words[0];
    // Made anew for each line, also for those within an "if" or "until", so nothing a hand changes
    // in itself lasts beyond its line.
    PlayerHand hand(step, plain);
    if (what == "set") {
        setStored(words[1], words[2]);
    } else if (what == "scene") {
        scene = words[1];
        // Begins the game if this is the first line to need it, otherwise changes the scene. The
        // flag is set in either case, so play() doesn't begin it again.
        if (std::exchange(begun, true)) game().load(scene);
        else game().begin(scene);
        step(), step();
    } else if (what == "tap") {
        int times = words.size() > 2 ? int(number(words[2])) : 1;
        for (int i = 0; i < times; i++) {
            if (i > 0 && words.size() > 3) hand.wait(number(words[3]));
            hand.tap(words[1]);
        }
    } else if (what == "drag") {
        hand.drag(words[1], words[2], 0, {words.begin() + 3, words.end()});
    } else if (what == "hold") {
        hand.drag(words[1], words[2], number(words[3]));
    } else if (what == "rub") {
        hand.rub(words[1], words[2], int(number(words[3])));
    } else if (what == "pull") {
        hand.pull(words[1], {number(words[2]), number(words[3])});
    } else if (what == "hands") {
        // Holds for all lines that follow; nothing here turns it off again.
        plain = true;
    } else if (what == "wait") {
        hand.wait(number(words[1]));
    } else if (what == "back") {
        hand.back();
    } else if (what == "shot") {
        if (!saveShot(words[1])) throw ScriptFault("the picture could not be written");
    } else if (what == "expect") {
        if (auto reason = against(words); !reason.empty()) throw ScriptFault(reason);
    } else if (what == "if") {
        if (against(words).empty())
            for (auto& one : line.then) run(one);
    } else if (what == "until") {
        size_t at = patienceAt(words);
        float patience = words.size() > at ? number(words[at]) : 10;
        // The limit is in game steps, so the actions use up the same patience. It is looked at
        // between rounds, and a long action may overrun it.
        long end = game().steps + std::lround(patience / stepLength);
        for (std::string reason; !(reason = against(words)).empty();) {
            if (game().steps >= end) throw ScriptFault("after " + std::to_string(int(patience)) + " s " + reason);
            // Comes before the actions, so that time passes even if they fail at once; otherwise
            // the limit would never be reached.
            step();
            try {
                for (auto& one : line.then) run(one);
            } catch (const ScriptFault&) { // it can't be done just now
            }
        }
    } else if (what == "monkey") {
        // Errors from before are subtracted, so that the monkey answers only for those that came
        // up while it played.
        int errors = errorsLogged();
        hand.monkey(number(words[1]));
        if (errorsLogged() > errors) throw ScriptFault("there were errors");
    }
}
