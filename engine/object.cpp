#include "object.h"
#include "game.h"
#include "picture.h"

Object* Object::Adding::current = nullptr;

Object::Object(std::string name, Object* parent) : name(std::move(name)), parent(parent) {}

Object::~Object() {
    behaviours.clear();
    children.clear();
}

Object& Object::child(std::string name) {
    children.push_back(std::make_unique<Object>(std::move(name), this));
    settle(*children.back());
    return *children.back();
}

Object& Object::picture(const Picture& picture) {
    add<Image>([&](Image& image) { image.show(picture); });
    return *this;
}

Object& Object::plain(Colour colour, Vec2 size) {
    add<Image>([&](Image& image) { image.plain = true, image.colour = colour, image.size = size; });
    return *this;
}

Object& Object::image(std::string name, const Picture& picture) { return child(std::move(name)).picture(picture); }

Object& Object::text(std::string name, std::string words, float size, Colour colour) {
    Object& made = child(std::move(name));
    made.add<Text>([&](Text& text) { text.words = std::move(words), text.letters = size, text.colour = colour; });
    return made;
}

Object& Object::box(float width, float height, Vec2 offset) {
    add<Collider>([&](Collider& collider) { collider.size = {width, height}, collider.offset = offset; });
    return *this;
}

Object& Object::circle(float radius, Vec2 offset) {
    add<Collider>([&](Collider& collider) { collider.radius = radius, collider.offset = offset; });
    return *this;
}

void Object::adopt(std::unique_ptr<Behaviour> behaviour) {
    behaviours.push_back(std::move(behaviour));
    settle(*this);
}

Object& Object::show(bool on) {
    if (std::exchange(active, on) != on) settle(*this);
    return *this;
}

void forEachBelow(Object& top, const std::function<void(Object&)>& visit) {
    visit(top);
    for (auto& child : top.children) forEachBelow(*child, visit);
}

void Object::destroy() {
    forEachBelow(*this, [](Object& object) {
        *object.there = false;
        for (auto& behaviour : object.behaviours) behaviour->destroy();
    });
    game().someoneWent();
}

bool Object::isUnder(const Object& other) const {
    for (const Object* at = this; at; at = at->parent)
        if (at == &other) return true;
    return false;
}

Object* Object::find(std::string_view path) const {
    auto slash = path.find('/');
    auto first = path.substr(0, slash);
    for (auto& child : children) {
        if (child->gone()) continue;
        if (child->name == first) {
            if (slash == path.npos) return child.get();
            if (Object* found = child->find(path.substr(slash + 1))) return found;
        }
    }
    for (auto& child : children)
        if (Object* found = child->find(path)) return found;
    return nullptr;
}

Object& Object::operator[](std::string_view path) const {
    if (Object* found = find(path)) return *found;
    throw NothingThere("there is no '" + std::string(path) + "' under '" + name + "'");
}

Object& Object::childAt(size_t index) const {
    if (index < children.size()) return *children[index];
    throw NothingThere("'" + name + "' has no child " + std::to_string(index));
}

void Object::moveTo(Object& newParent) {
    if (&newParent == parent || newParent.isUnder(*this)) return;
    Transform place = newParent.world().inverse() * world();
    bool mirrored = scale.x < 0;
    auto& siblings = parent->children;
    auto self = std::find_if(siblings.begin(), siblings.end(), [this](auto& one) { return one.get() == this; });
    auto moved = std::move(*self);
    siblings.erase(self);
    parent = &newParent;
    newParent.children.push_back(std::move(moved));

    // Of the two ways to write a mirrored placing, the one that the object had is kept.
    float width = std::hypot(place.a, place.b), sign = mirrored ? -1 : 1;
    position = {place.tx, place.ty};
    scale = {sign * width, width > 0 ? sign * place.determinant() / width : scale.y};
    if (width > 0) rotation = std::atan2(sign * place.b, sign * place.a) * 180 / std::numbers::pi_v<float>;
    settle(*this);
}

size_t Object::index() const {
    for (size_t i = 0; parent && i < parent->children.size(); i++)
        if (parent->children[i].get() == this) return i;
    return 0;
}

void Object::toIndex(size_t to) {
    if (!parent) return;
    auto& siblings = parent->children;
    size_t from = index();
    to = std::min(to, siblings.size() - 1);
    if (from < to) std::rotate(siblings.begin() + from, siblings.begin() + from + 1, siblings.begin() + to + 1);
    else std::rotate(siblings.begin() + to, siblings.begin() + from, siblings.begin() + from + 1);
    game().changed();
}

Transform Object::world() const { return parent ? parent->world() * local() : local(); }

void Object::setWorldPosition(Vec2 place) { position = parent ? parent->world().inverse() * place : place; }

void Object::stopTweens() { game().tweens.stop(*this); }

Object& spawn(Object& parent, std::string name, const std::function<void(Object&)>& build) {
    Building quiet;
    Object& made = parent.child(std::move(name));
    auto finish = [&] {
        quiet.end();
        settle(made);
        if (Building::depth == 0)
            for (auto& other : std::exchange(Building::changed, {}))
                if (other && !other->isUnder(made)) settle(*other);
    };
    try {
        build(made);
    } catch (...) { // half of it is no use to anybody
        made.destroy();
        finish();
        throw;
    }
    finish();
    return made;
}

// Brings the handlers in line with what is shown, after any change below `top`: who went out of effect is told
// first, then who is new, then who came into effect.
void settle(Object& top) {
    if (Building::depth > 0) return Building::changed.push_back(top);
    game().changed();
    std::vector<Behaviour*> all;
    std::function<void(Object&, bool)> refresh = [&](Object& object, bool parentLive) {
        object.live = parentLive && object.active;
        for (auto& behaviour : object.behaviours) all.push_back(behaviour.get());
        for (auto& child : object.children) refresh(*child, object.live);
    };
    refresh(top, top.parent ? top.parent->live : true);

    for (Behaviour* one : all) {
        if (!one->object.live && !one->lastsHidden) one->stopRoutines();
        if (one->isActivated && !one->inEffect()) {
            one->isActivated = false;
            guarded(*one, [&] { one->deactivated(); });
        }
    }
    for (Behaviour* one : all)
        if (!one->isCreated && one->object.live && !one->gone()) {
            one->isCreated = true;
            guarded(*one, [&] { one->created(); });
        }
    for (Behaviour* one : all)
        if (!one->isActivated && one->isCreated && one->inEffect()) {
            one->isActivated = true;
            guarded(*one, [&] { one->activated(); });
        }
}

static bool searchBelow(Object& object, const std::function<bool(Object&)>& visit) {
    if (!object.inScene() || object.gone()) return false;
    if (visit(object)) return true;
    for (size_t i = 0; i < object.children.size(); i++)
        if (searchBelow(*object.children[i], visit)) return true;
    return false;
}
void forEachShown(const std::function<bool(Object&)>& visit) {
    for (Object* root : game().roots())
        if (searchBelow(*root, visit)) return;
}

static Ref<Object> findWhere(const std::function<bool(Object&)>& fits) {
    Ref<Object> found;
    forEachShown([&](Object& object) {
        if (fits(object)) found = object;
        return bool(found);
    });
    return found;
}

Ref<Object> findObject(std::string_view name) {
    return findWhere([&](Object& object) { return object.name == name; });
}

Ref<Object> findTagged(std::string_view tag) {
    return findWhere([&](Object& object) { return object.tag == tag; });
}
