#include "patient.h"

std::string patientName(int number) {
    static const char* const names[] = {"baby", "boy", "girl", "man", "woman", "grandpa", "lady", "teen"};
    return names[std::clamp(number, 1, 8) - 1];
}

Patient& addPatient(Object& parent, const std::string& who) {
    Object& figure = parent.child("Patient");
    auto layer = [&](const char* name, bool shown = true) {
        std::string picture = "patients/" + who + "/" + name;
        if (pictureExists(picture)) figure.image(name, picture).show(shown);
    };
    for (const char* name : {"hair-back", "body", "head"}) layer(name);
    for (const char* name : {"sick", "cheeks"}) layer(name, false);
    for (const char* name : {"eyes", "mouth", "brows", "hair"}) layer(name);
    for (const char* name : {"tears", "sweat"}) layer(name, false);
    return figure.add<Patient>([&](Patient& patient) { patient.who = who; });
}

// Where a patient's mouth lies in his frame.
static Vec2 mouthOf(const std::string& who) {
    if (who == "baby") return {-6, -18};
    if (who == "boy") return {9, 234};
    if (who == "girl") return {0, 194};
    return who == "man" ? Vec2{11, 107} : Vec2{13, 112};
}

Patient& addFace(Object& parent, const std::string& who, Vec2 place) {
    Object& window = parent.image("Face", "kit/round-blue").at(place).scaled(1.75f);
    window.get<Image>().takesHits = false;
    Patient& patient = addPatient(window, who);
    constexpr float size = 0.27f;
    patient.object.scaled(size).at(Vec2{0, -22} - mouthOf(who) * size);
    patient.layer("body", false);
    return patient;
}

void patientFeels(Patient::Face face, float seconds) {
    if (auto patient = findFirst<Patient>()) patient->feelFor(face, seconds);
}

void Patient::show(const std::string& part, const std::string& picture) {
    Image& image = object[part].get<Image>();
    image.picture = "patients/" + who + "/" + picture;
    Object* sick = object.find("sick");
    bool greenLids = picture == "eyes-closed" && sick && sick->shown();
    image.colour = greenLids ? rgb(0xe0f7d1) : white;
}

void Patient::layer(const std::string& name, bool on) {
    if (Object* part = object.find(name)) part->show(on);
}

void Patient::feel(Face next) {
    static const struct {
        const char *eyes, *mouth, *brows;
        bool cheeks, tears;
    } faces[] = {{"eyes", "mouth", "brows", false, false},
                 {"eyes", "mouth-happy", "brows", true, false},
                 {"eyes", "mouth-sad", "brows-sad", false, false},
                 {"eyes-closed", "mouth-pain", "brows-sad", false, true},
                 {"eyes", "mouth-open", "brows", false, false}};
    face = next;
    cancel<&Patient::calm>();
    show("eyes", faces[face].eyes);
    show("mouth", faces[face].mouth);
    show("brows", faces[face].brows);
    layer("cheeks", faces[face].cheeks);
    layer("tears", faces[face].tears);
}

void Patient::feelFor(Face next, float seconds) {
    feel(next);
    later<&Patient::calm>(seconds);
}

void Patient::blink() {
    if (face != Pain) {
        show("eyes", "eyes-closed");
        later<&Patient::openEyes>(0.12f);
    }
    later<&Patient::blink>(randomFloat(2, 5));
}

void Patient::openEyes() {
    if (face != Pain) show("eyes", "eyes");
}

void Patient::talk(bool on) {
    cancel<&Patient::moveMouth>();
    if (on) repeat<&Patient::moveMouth>(0, 0.14f);
    else feel(face);
}

void Patient::moveMouth() {
    static const char* const mouths[] = {"mouth", "mouth-open", "mouth-happy"};
    show("mouth", mouths[randomInt(0, 3)]);
}
