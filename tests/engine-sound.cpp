// What the loudspeaker does, with a device that nobody hears.
#include "stage.h"
#include <SDL.h>
#include <SDL_mixer.h>

// Plays a looping clip into a device that throws the sound away, and checks that stopping it frees
// its mixer channel, paused or not.
class Loudspeaker : public Stage {
protected:
    Loudspeaker() {
        // SDL reads these when the device is opened, so they must be set before openSound.
        for (auto [setting, value] :
             {std::pair{"SDL_AUDIODRIVER", "disk"}, {"SDL_DISKAUDIOFILE", "/dev/null"}, {"SDL_DISKAUDIODELAY", "1"}})
            setenv(setting, value, 1);
        openSound();
    }
    ~Loudspeaker() override { closeSound(); }
};

TEST_F(Loudspeaker, APausedLoopGivesItsChannelBack) {
    auto& drill =
        scene().child("Drill").add<AudioSource>([](AudioSource& source) { source.clip = "button-tap", source.loop = true; });
    for (bool pauses : {false, true}) {
        drill.play();
        ASSERT_EQ(Mix_Playing(-1), 1);
        if (pauses) drill.pause();
        drill.stop();
        SDL_Delay(200);
        // Mix_Playing counts a paused channel as playing too, so zero means that it was really
        // given back.
        EXPECT_EQ(Mix_Playing(-1), 0);
    }
}
