// Places and pictures by chance, so that no two patients are alike, and what shakes and falls.
#pragma once
#include "engine/game.h"

namespace HyperFootCare {

// Wanders softly between -1 and 1.
class Noise {
public:
    explicit Noise(float speed = 1) : speed(speed) {}
    float next();

private:
    Vec2 seed{randomFloat(0, 1), randomFloat(0, 1)};
    float speed;
};

// Shakes its object, which then rests where it was. Radii are in world units.
class CameraShaker : public Behaviour {
public:
    float bigRadius = 3, bigSpeed = 0.5f, smallRadius = 0.5f, smallSpeed = 2;
    float waitTime = 0, ShakeTime = 1;
    bool ToShake = false;

    void ShakeCam();
    void everyFrame() override;

private:
    Routine shake();
    Vec2 initPos;
    Noise noiseBigX, noiseBigY, noiseSmallX, noiseSmallY;
    bool asked = false;
};

// Destroys something a while after it has been switched on.
class DestoryMe : public Behaviour {
public:
    Ref<Object> myObject; // otherwise its own
    float WaitForSeconds = 2;

    void activated() override { later<&DestoryMe::end>(WaitForSeconds); }

private:
    void end() { (myObject ? *myObject : object).destroy(); }
};

// Has come off, was pushed, and falls.
class Falling : public Behaviour {
public:
    Vec2 speed; // canvas units a second
    float spin = 0, gravityScale = 1;

    void created() override { object.name += "Falling"; } // nobody looks for it any more
    void everyFrame() override;
};

// Keeps a picture in view as a whole.
class Boundaries : public Behaviour {
public:
    Ref<Image> Rendera;

    void lateFrame() override {
        Vec2 half = Rendera->size * Rendera->object.world().size() / 2, place = object.worldPosition();
        object.setWorldPosition(withinView(withinView(place + half) - half * 2) + half);
    }
};

// Knows when all on its list are gone.
class CheckMyChildCountActive : public Behaviour {
public:
    std::vector<Ref<Object>> CheckList;
    bool Completed = false;

    void CheckMyChilds() {
        if (std::erase_if(CheckList, [](auto& one) { return !one || !one->inScene(); }) && CheckList.empty()) Completed = true;
    }
};

// Gives out places, each of them once.
class AsigneObjetsPostions : public Behaviour {
public:
    using Pref = std::function<void(Object&)>; // builds one of those that want a place

    std::vector<Ref<Object>> AvaliablePostions; // still free
    bool AssigneScale = true, turns = false;    // they are as large as their place, and turned like it

    void AssigneMe(const Pref& Pref_Objects, int NumberOfObjectsRequired, Object& Myparent_);
    void AssigneMe(Object& moved); // one that is there already

private:
    void put(Object& newcomer);
};

// Fills its own places.
class AssigneMeRandomPostions : public AsigneObjetsPostions {
public:
    Pref Pref_Object;
    int NumberOfObjectsRequired = 0;

    AssigneMeRandomPostions() { turns = true; }
    void firstFrame() override { AssigneMe(Pref_Object, NumberOfObjectsRequired, object); }
};

// Takes places from somebody who gives them to others, too.
class PotionFrom_PickablePoint : public Behaviour {
public:
    Ref<AsigneObjetsPostions> asigneObjetsPostions_;
    AsigneObjetsPostions::Pref Pref_Objects;
    int NumberOfObjectsRequired = 0;

    void firstFrame() override { asigneObjetsPostions_->AssigneMe(Pref_Objects, NumberOfObjectsRequired, object); }
};

// Another picture each time.
class AssigneRandomSprite : public Behaviour {
public:
    std::vector<Picture> sprites;

    void firstFrame() override {
        if (!sprites.empty()) object.get<Image>().show(sprites[size_t(randomInt(0, int(sprites.size())))]);
    }
};

} // namespace HyperFootCare
