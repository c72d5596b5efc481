// What a painter keeps from one picture of the screen to the next.
#include "engine/screen.h"
#include "stage.h"

class Screen : public Stage {
protected:
    ~Screen() override {
        SDL_DestroyRenderer(renderer);
        SDL_FreeSurface(surface);
    }
    Uint32 inTheMiddle(Painter& painter) {
        painter.draw(80, 142);
        SDL_Rect middle{40, 71, 1, 1};
        Uint32 pixel = 0;
        SDL_RenderReadPixels(renderer, &middle, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
        return pixel;
    }
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 80, 142, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
};

TEST_F(Screen, APaintedPictureIsNotTakenForTheOneBeforeIt) {
    Painter lasting(renderer);
    alignas(Coat) char place[sizeof(Coat)]; // the second one lies where the first one lay
    for (auto name : {"kit/button-green", "kit/button-red"}) {
        Image& image = scene().image("Painted", name).scaled(2).get<Image>();
        image.coat = std::shared_ptr<Coat>(new (place) Coat(image, true), std::destroy_at<Coat>);
        Uint32 seen = inTheMiddle(lasting);
        Painter fresh(renderer);
        EXPECT_EQ(seen, inTheMiddle(fresh)) << name;
        image.object.destroy();
        step();
    }
}
