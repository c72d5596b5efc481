// What a painter keeps from one picture of the screen to the next.
#include "engine/screen.h"
#include "stage.h"

class Screen : public Stage {
protected:
    // The renderer draws onto the surface and so has to go first. The painters are local to the
    // tests and are gone before this runs.
    ~Screen() override {
        SDL_DestroyRenderer(renderer);
        SDL_FreeSurface(surface);
    }
    Uint32 inTheMiddle(Painter& painter) {
        painter.draw(80, 142);
        return seenAt(40, 71);
    }
    Uint32 seenAt(int x, int y) {
        SDL_Rect place{x, y, 1, 1};
        Uint32 pixel = 0;
        // The last value is the length of a row in bytes: one pixel of 32 bits.
        SDL_RenderReadPixels(renderer, &place, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
        return pixel;
    }
    // Has to stand before the renderer, since members are set up in the order in which they are
    // declared.
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 80, 142, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
};

// A painter that lasts must not recognise a coat by its address alone. The second coat lies
// exactly where the first one lay, and a fresh painter with nothing kept shows what the right
// result is.
TEST_F(Screen, APaintedPictureIsNotTakenForTheOneBeforeIt) {
    Painter lasting(renderer);
    alignas(Coat) char place[sizeof(Coat)]; // the second one lies where the first one lay
    for (auto name : {"kit/button-green", "kit/button-red"}) {
        Image& image = scene().image("Painted", name).scaled(2).get<Image>();
        // The deleter only ends the coat's life and frees nothing, because the memory belongs to
        // the array above.
        image.coat = std::shared_ptr<Coat>(new (place) Coat(image, true), std::destroy_at<Coat>);
        Uint32 seen = inTheMiddle(lasting);
        Painter fresh(renderer);
        EXPECT_EQ(seen, inTheMiddle(fresh)) << name;
        image.object.destroy();
        // The destroyed image leaves at the end of the step. Only then is the place free for the
        // next coat.
        step();
    }
}

TEST_F(Screen, APaintedPictureMayBeMissingOrChange) {
    Image& image = scene().image("Painted", "kit/sparkk").scaled(2).get<Image>();
    // There is no such picture, and painting on it must simply pass without a fault.
    Coat(image, false).paint({}, 50);
    image.show("kit/spark");
    image.coat = std::make_shared<Coat>(image, true);
    // The coat was made for the picture before this one. After the change something other than
    // black must still be seen.
    image.show("kit/panel");
    Painter painter(renderer);
    EXPECT_NE(inTheMiddle(painter) & 0xffffff, 0u);
}

TEST_F(Screen, APictureThatTurnsIsTheSameOnItsSlant) {
    Object& button = scene().image("Button", "kit/button-green").scaled(2);
    pass(3); // the curtain is open
    Painter painter(renderer);
    painter.draw(80, 142);
    SDL_Point places[] = {
        {0, 6}, {0, -8}, {0, 22}, {20, 0}}; // from the middle: its light and its dark side, and what lies beside it
    int seen[4];
    // Green is the second byte from the right. Heights count upwards here but downwards on the
    // surface, hence the minus.
    auto green = [&](SDL_Point at) { return int(seenAt(40 + at.x, 71 - at.y) >> 8 & 255); };
    std::ranges::transform(places, seen, green);
    // Without a clear difference between light and dark, the comparison below would prove nothing.
    ASSERT_GT(seen[0], seen[1] + 60);
    for (float turned : {90, 180, 270, 360}) {
        button.turned(turned);
        painter.draw(80, 142);
        for (int i = 0; i < 4; i++) {
            // A quarter turn takes (x, y) to (-y, x). The added 1 is there because the turning
            // point lies between pixels: {0, 6} goes to {-6, 1}, {-1, -5}, {5, 0} and back to {0,
            // 6}.
            places[i] = {-places[i].y, places[i].x + 1};
            EXPECT_NEAR(green(places[i]), seen[i], 25) << "place " << i << ", turned by " << turned;
        }
    }
}

// The same painter is used throughout, so a picture it has kept in colour must not be reused for
// the grey one, nor the other way round.
TEST_F(Screen, APictureIsGreyInOnePlaceAndHasItsColoursInAnother) {
    Object& button = scene().image("Button", "kit/button-green").scaled(2);
    pass(3);
    Painter painter(renderer);
    auto colourful = [&] {
        Uint32 seen = inTheMiddle(painter);
        auto part = [seen](int shift) { return int(seen >> shift & 255); };
        // The distance between the strongest and the weakest channel, which is close to 0 for any
        // grey.
        return std::max({part(0), part(8), part(16)}) - std::min({part(0), part(8), part(16)});
    };
    EXPECT_GT(colourful(), 60);
    button.get<Image>().grey = true;
    EXPECT_LT(colourful(), 3);
    button.get<Image>().grey = false;
    EXPECT_GT(colourful(), 60);
}

TEST_F(Screen, ATurnedPictureHasSmoothEdgesAlsoWhileItGrowsOrIsSeenThroughAWindow) {
    Object& heart = scene().image("Heart", "kit/heart").turned(30).scaled(8);
    // Far larger than the screen, so looking through it should change nothing.
    Collider& window = scene().child("Window").circle(2000).get<Collider>();
    pass(3); // the curtain is open
    auto greens = [&](Painter& painter) {
        painter.draw(80, 142);
        std::vector<int> all;
        for (int y = 0; y < 142; y++)
            for (int x = 0; x < 80; x++) all.push_back(int(seenAt(x, y) >> 8 & 255));
        return all;
    };
    // One painter for each case, so that none profits from what another has kept.
    Painter fresh(renderer), growing(renderer), through(renderer);
    const std::vector<int> smooth = greens(fresh);
    auto roughness = [&](Painter& painter) {
        int worst = 0;
        std::vector<int> seen = greens(painter);
        for (size_t i = 0; i < seen.size(); i++) worst = std::max(worst, std::abs(seen[i] - smooth[i]));
        return worst;
    };
    // Drawn at two smaller sizes first, so that this painter holds older pictures when size 8 is
    // compared.
    for (float size : {7.0f, 7.5f}) heart.scaled(size), growing.draw(80, 142);
    heart.scaled(8);
    EXPECT_LT(roughness(growing), 60);
    heart.get<Image>().window = window;
    EXPECT_LT(roughness(through), 60);
}
