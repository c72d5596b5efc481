/*
 * Stacks a patient from layers of pictures and changes his face by exchanging eyes, mouth and
 * brows. Lasting feelings go through feel or recovers into mood, while feelFor only shows a face
 * until a timer returns to mood. The whole face is set in look; blinking and talking exchange
 * single parts in between and put them back from the face that is shown. The free functions find
 * the patient and pass on to him what happens in the scene.
 */
#include "patient.h"
#include "kit.h"
#include "sounds.h"

// Numbers out of range are clamped: 0 gives "baby" and 9 gives "teen".
std::string patientName(int number) { return oneOf({"baby", "boy", "girl", "man", "woman", "grandpa", "lady", "teen"}, number); }

Patient& addPatient(Object& parent, const std::string& who) {
    Object& figure = parent.child("Patient");
    auto layer = [&](const char* name, bool shown = true) {
        std::string picture = "patients/" + who + "/" + name;
        // A figure has no layer where a picture is missing. Patient::layer therefore searches with
        // find and passes over what isn't there.
        if (pictureExists(picture)) figure.image(name, picture).show(shown);
    };
    for (const char* name : {"hair-back", "body", "head"}) layer(name);
    for (const char* name : {"sick", "cheeks"}) layer(name, false);
    for (const char* name : {"eyes", "mouth", "brows", "hair"}) layer(name);
    layer("sweat", false);
    return figure.add<Patient>([&](Patient& patient) { patient.who = who; });
}

Object& addRoundPicture(Object& parent, const std::string& name, Vec2 place, const std::function<Object&(Object&)>& content) {
    auto round = [](Object& on, const std::string& name, const char* picture) -> Object& {
        Image& made = on.image(name, picture).get<Image>();
        made.size = {110, 110};
        return made.object;
    };
    Object& window = round(parent, name, "kit/portrait").at(place).scaled(1.75f);
    Collider& glass = window.child("Glass").at(0, 2).circle(47).get<Collider>();
    seenThrough(content(window), glass);
    round(window, "Rim", "kit/portrait-rim"); // what is cut off has smooth edges
    return window;
}

Patient& addFace(Object& parent, const std::string& who, Vec2 place) {
    return addRoundPicture(parent, "Portrait", place,
                           [&](Object& window) -> Object& {
                               Patient& patient = addPatient(window, who);
                               const float size = who == "girl" ? 0.21f : 0.25f; // with her buns
                               // Brings the mouth to (0, -20) in the window, whoever it is: a
                               // mouth at (0, 100) and a size of 0.25 put the figure at (0, -45).
                               return patient.object.scaled(size).at(Vec2{0, -20} - patient.point("mouth") * size);
                           })["Patient"]
        .get<Patient>();
}

static Patient* patientInSight() {
    auto patient = the<Patient>();
    return patient && patient->object.inScene() ? patient.get() : nullptr;
}

void patientFeels(Patient::Face face, float seconds) {
    if (auto* patient = patientInSight()) return patient->feelFor(face, seconds);
    // A close-up of his face has closed eyes for it.
    Object *eyes = game().scene->find("Eyes"), *closed = game().scene->find("EyesClosed");
    if (face != Patient::Pain || !eyes || !closed) return;
    eyes->dissolve(0).in(0.05f), closed->dissolve(1).in(0.05f);
    // Both pictures change places again after the given seconds, so the eyes open as the closed
    // ones fade.
    eyes->dissolve(1).after(seconds).in(0.1f), closed->dissolve(0).after(seconds).in(0.1f);
}
void patientRecovers(float part) {
    // Up to 0.3 nothing changes; 0.5 makes him at least Sad, and from 0.7 on he is at least Brave.
    if (auto* patient = patientInSight(); patient && part > 0.3f) patient->recovers(part < 0.7f ? Patient::Sad : Patient::Brave);
}
void patientFeels(Patient::Face face) {
    if (auto* patient = patientInSight()) patient->feel(face);
}
// Goes through everybody instead of asking for one patient, since a figure and a portrait can be
// there at once.
static void allPatients(void (Patient::*tell)()) {
    for (Behaviour* one : game().everybody())
        if (auto* patient = dynamic_cast<Patient*>(one)) (patient->*tell)();
}
void patientSleeps() { allPatients(&Patient::sleeps); }
void patientWakes() { allPatients(&Patient::wakes); }
void patientSpeaks(Mood mood) {
    auto* patient = patientInSight();
    if (!patient || patient->asleep) return;
    // Who is none of these four, such as "teen" or "scout", speaks with the voice of a kid.
    bool man = patient->who == "man" || patient->who == "grandpa", woman = patient->who == "woman" || patient->who == "lady";
    playVoice(man ? Voice::Man : woman ? Voice::Woman : Voice::Kid, mood);
}

Vec2 Patient::point(const std::string& name) const {
    // Points other than the mouth are read from the picture that the body has now, so a change of
    // pose can move them.
    return object[name == "mouth" ? "head" : "body"].get<Image>().picture.point(name);
}

void Patient::show(const std::string& part, const std::string& picture) {
    object[part].get<Image>().picture = "patients/" + who + "/" + picture;
}

void Patient::layer(const std::string& name, bool on) {
    if (Object* part = object.find(name)) part->show(on);
}

void Patient::pose(const std::string& name) {
    if (pictureExists("patients/" + who + "/" + name)) show("body", name); // a baby only sits
}

struct FaceParts {
    const char *eyes, *mouth, *brows;
    bool cheeks = false, sweat = false;
};
static const FaceParts& faceOf(Patient::Face face) {
    // The rows follow the order of Patient::Face, which is the index. A new face needs its row at
    // the same position.
    static const FaceParts faces[] = {{"eyes", "mouth", "brows"},
                                      {"eyes", "mouth", "brows", true},
                                      {"eyes", "mouth-sad", "brows-sad"},
                                      {"eyes-closed", "mouth-pain", "brows-sad"},
                                      {"eyes", "mouth-open", "brows"},
                                      {"eyes-half", "mouth-sad", "brows-sad", false, true},
                                      {"eyes", "mouth-brave", "brows-sad"},
                                      {"eyes", "mouth-happy", "brows", true},
                                      {"eyes-closed", "mouth", "brows"},
                                      {"eyes", "mouth-sad", "brows-frown"},
                                      {"eyes", "mouth-doubtful", "brows-doubtful"}};
    return faces[face];
}

void Patient::look(Face next) {
    shown = next;
    // Otherwise the timer of an earlier feelFor would end this new face too soon.
    cancel<&Patient::lookAsHeFeels>();
    FaceParts face = faceOf(shown);
    // Sleep wins over what is asked for: `shown` remembers the request, but the sleeping face is
    // drawn.
    if (asleep) face = faceOf(Asleep);
    layer("sick", mood == Ill && !asleep && !face.cheeks); // not while he smiles
    show("eyes", face.eyes);
    show("mouth", face.mouth);
    show("brows", face.brows);
    layer("cheeks", face.cheeks);
    layer("sweat", face.sweat);
}

void Patient::sleeps() {
    asleep = true;
    feel(Asleep);
}

void Patient::wakes() {
    // This comes before feel, because look would draw the sleeping face as long as it is set.
    asleep = false;
    feel(Relieved);
}

// From ill to well; other moods come and go.
static size_t wellness(Patient::Face face) {
    constexpr Patient::Face ways[] = {Patient::Ill, Patient::Sad, Patient::Brave};
    // Ill gives 0, Sad 1 and Brave 2. A face that isn't in the list gives 3, the distance to the
    // end, and so never counts as worse than these.
    return size_t(std::ranges::find(ways, face) - ways);
}

void Patient::recovers(Face face) {
    // The floor only rises: Sad after Brave changes nothing.
    if (wellness(face) > wellness(atLeast)) atLeast = face;
    // A mood outside the ladder, such as Calm, counts as 3 and stays; the new floor is still kept
    // for later.
    if (wellness(mood) >= wellness(atLeast)) return;
    bool passing = shown != mood; // what he shows for a moment goes by itself
    mood = atLeast;
    // During a feelFor only mood is changed here, and its timer will show it.
    if (!passing) look(mood);
}

void Patient::feel(Face next) {
    // From here on Happy and Calm pass unchanged, until Ill or Sad becomes his mood again.
    if (next == Relieved) unwell = false;
    if (unwell && next == Happy) next = Brave; // better, but not yet well
    // If he is unwell and his floor is Sad, then Calm and Ill both end as Sad, while Brave and
    // Pain are taken as they are.
    mood = wellness(next) < wellness(atLeast) || (unwell && next == Calm) ? atLeast : next;
    if (mood == Ill || mood == Sad) unwell = true, atLeast = mood;
    look(mood);
}

void Patient::feelFor(Face next, float seconds) {
    // The order matters: look cancels a waiting return, so the new timer has to be set after it.
    look(next);
    later<&Patient::lookAsHeFeels>(seconds);
}

void Patient::blinks(bool on) {
    blinking = on;
    // A blink plans the next one, so without this a second call would start a second chain.
    // Deactivating cancels the chain but leaves `blinking`, from which activated starts it again.
    cancel<&Patient::blink>();
    if (on) later<&Patient::blink>(randomFloat(1, 3));
}

void Patient::blink() {
    closeEyes("eyes-closed");
    // The next blink is planned even if the eyes were left alone this time, so that blinking goes
    // on after pain or sleep.
    later<&Patient::blink>(randomFloat(2, 5));
}

void Patient::closeEyes(const std::string& lids) {
    if (!looksAtUs()) return;
    show("eyes", lids);
    later<&Patient::openEyes>(0.12f);
}

void Patient::openEyes() {
    // Asked once more, as pain or sleep may have begun while the lids were down, and then they
    // must stay closed.
    if (looksAtUs()) show("eyes", shown == Ill ? "eyes-half" : "eyes");
}

void Patient::talk(bool on) {
    cancel<&Patient::moveMouth>();
    // Stopping puts back the mouth of the shown face, since the last movement may have left it
    // open.
    if (on) repeat<&Patient::moveMouth>(0, 0.14f);
    else show("mouth", faceOf(shown).mouth);
}

void Patient::moveMouth() {
    FaceParts face = faceOf(shown);
    if (face.cheeks) face.mouth = "mouth"; // who is glad laughs as he speaks
    show("mouth", randomInt(0, 2) ? face.mouth : face.cheeks ? "mouth-happy" : "mouth-talking");
}
