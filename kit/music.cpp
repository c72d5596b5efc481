/*
 * One player keeps the track, its switches and whether music is wanted; settle then brings the
 * audio source into line with them, at once or, while a scene is being built, when it has loaded.
 */
#include "music.h"

namespace {
class Player : public Behaviour {
public:
    AudioSource& source = object.add<AudioSource>([](AudioSource& one) { one.loop = true; });
    std::vector<Switch> switches{{}};
    Sound track;
    bool wanted = false;

    void sceneLoaded() override { settle(); }
    void quitting() override { store().set("ownads", "quit"); } // nothing here reads it
    void settle() {
        // Another track has to stop the source first, or playing() below would keep it from being
        // started. The same track goes on without a break.
        if (!(source.clip == track)) source.stop();
        source.clip = track;
        if (!wanted || !Music::isOn()) source.stop();
        else if (!source.playing()) source.play();
    }
};
} // namespace

void Music::play(const Sound& track, std::vector<Switch> switches) {
    Player& player = *the<Player>();
    player.track = track;
    player.switches = std::move(switches);
    player.wanted = true;
    if (Building::depth == 0) player.settle(); // in a new scene the last who asks is heard, perhaps with what plays already
}

void Music::stop() {
    the<Player>()->wanted = false;
    the<Player>()->settle();
}

void Music::stop(const Sound& track) {
    if (the<Player>()->track == track) stop();
}

// A track with an empty list of switches counts as on.
bool Music::isOn() { return std::ranges::all_of(the<Player>()->switches, &Switch::isOn); }

void Music::turn(bool on) {
    for (auto& one : the<Player>()->switches) one.turn(on);
    the<Player>()->settle();
}

const KeptEntry musicPlayer([] { game().canvas(Layer::Services).child("Music").add<Player>(); });
