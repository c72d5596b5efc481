/*
 * Builds the rows of germs, moves them towards the shooter and finds what a ball touches. Rows
 * keep their place within the field while the whole field slides down, so the field's position
 * must be added to a row's height before it is compared with line. A hit on a germ goes to the
 * score, and a burst is also reported to the shooter. Burst targets are only disabled, and
 * counting and touching pass over them until comeCloser() removes their row.
 */
#include "main-game.h"
#include "shooter.h"
#include "kit/kit.h"

namespace Injection::Bricks {
constexpr float highestRow = 488;
constexpr int firstRows = 4;

// ---- Germs

void Germ::showStrength() {
    constexpr Colour colours[] = {rgb(0x8be27f), rgb(0x72d3f5), rgb(0xffcf57), rgb(0xff9ec0), rgb(0xff8468)};
    // Strength 1 has the first colour, 2 and 3 share the second, and from 8 upwards it is the
    // last.
    object.get<Image>().colour = colours[std::min(strength / 2, 4)];
    object["Number"].get<Text>().words = std::to_string(strength);
}

void Germ::hit(int power) {
    if (strength <= 0) return;
    // Only the strength that was left is paid for: power 5 on strength 3 gives 30 points, not 50.
    int lost = std::min(power, strength);
    strength -= lost;
    match().addScore(lost * 10);
    if (strength > 0) {
        showStrength();
        Tween(object, Tween::PunchScale, {0.14f, 0.14f}).in(0.25f);
        return;
    }
    burst();
    object.lookUpwards<GermField>()->shooter->germBurst(object.worldPosition() / canvasUnit);
}

void Germ::burst() {
    // Disabled at once so that balls no longer meet it, while the object stays on for its pieces
    // to fly.
    disable();
    Image& body = object.get<Image>();
    object.child("Pieces").add<Particles>([&](Particles& pieces) {
        pieces.pictures = {body.picture};
        pieces.colour = body.colour;
        pieces.burst = 9, pieces.life = 0.6f, pieces.speed = 480, pieces.pull = {0, -900}, pieces.spin = 300;
        pieces.particleSize = 0.32f, pieces.endSize = 0.05f;
    });
    body.disable();
    object["Face"].hide();
    object["Number"].hide();
}

void Booster::hit(int) {
    if (!enabled) return;
    disable();
    object.grow(1.7f).in(0.25f).ease(Ease::OutQuad);
    object.fade(0).in(0.25f);
    playSound("injection/booster");
    collected();
}

// ---- Rows

int Row::germs() const {
    // Boosters are not solid, so a row with nothing but a gift counts as empty.
    return int(
        std::count_if(targets.begin(), targets.end(), [](auto& target) { return target && target->solid && target->enabled; }));
}

void Row::smash() {
    shout("Smash!", {0, -200}, 84);
    Tween(*match().field, Tween::Shake, {14, 14}).in(0.4f);
    // Empty places and boosters fail the cast, and a germ at strength 0 is turned away by hit().
    for (auto& target : targets)
        if (auto* germ = dynamic_cast<Germ*>(target.get())) germ->hit(germ->strength);
}

// The first game is the same for everybody; later ones follow from what was reached before.
void GermField::firstFrame() {
    luck.seed(unsigned(store().getInt("PTS")) + 1);
    // Counts down so that the lowest row comes first, at 488 - 336 = 152, which keeps rows sorted
    // from the bottom up.
    for (int i = firstRows; i-- > 0;) addRow(highestRow - cell * float(i));
}

void GermField::addHighestRow() { addRow(rows.back()->object.position.y + cell); }

void GermField::addRow(float y) {
    auto upTo = [&](int most) { return int(luck() % unsigned(most + 1)); };
    int weakest = std::clamp(store().getInt("MIN_BLOCK_NUMBER", 1), 1, 99),
        strongest = std::clamp(store().getInt("MAX_BLOCK_NUMBER", 10), weakest, 99);
    // Each row is one level stronger until the limit: from 1 to 10, the tenth row is the first to
    // reach 10.
    int level = std::min(weakest + made, strongest);
    int gift = made % 2 ? upTo(columns - 1) : -1;
    made++;
    Row& row = spawn(object, "Row", [&](Object& place) {
                   place.at(0, y).tagged("Block").box(cell * columns, cell - 20);
                   Row& fresh = place.add<Row>();
                   for (int i = 0; i < columns; i++) {
                       // Two draws in ten leave the place empty, but never the place of the gift.
                       if (i != gift && upTo(9) < 2) continue;
                       Target& target =
                           i == gift ? addBooster(fresh) : addGerm(place, std::max(weakest, level - upTo(level / 3)));
                       target.object.at(cell * (float(i) - (columns - 1) / 2.0f), 0);
                       fresh.targets[size_t(i)] = target;
                   }
               }).get<Row>();
    rows.push_back(row);
}

Target& GermField::addGerm(Object& row, int strength) const {
    Object& germ = row.image("Germ", "injection/bricks/germ-brick");
    germ.image("Face", "injection/bricks/germ-brick-face");
    // Adding the Germ runs showStrength(), which writes into Number, so this text has to exist
    // before.
    germ.text("Number", "", 42, rgb(0x2c2350)).at(0, -21).get<Text>().weight = 700;
    return germ.add<Germ>([&](Germ& one) { one.strength = strength; });
}

Target& GermField::addBooster(Row& row) {
    const struct {
        const char *name, *picture;
        Action effect;
    } gifts[] = {
        {"BallMultiply", "ball-multiply", calling<&Shooter::moreBalls>(*shooter)},
        {"BallPower", "ball-power", calling<&Shooter::strongerBalls>(*shooter)},
        {"BallMultiply", "ball-multiply", calling<&Shooter::moreBalls>(*shooter)},
        {"BlockSmash", "block-smash", calling<&Row::smash>(row)},
        {"BallSpeed", "ball-speed", calling<&Shooter::fasterBalls>(*shooter)},
    };
    // addRow() has already raised made: the first gift row gives 2 / 2 - 1 = 0, the second 4 / 2 -
    // 1 = 1, and the sixth starts the list again.
    auto& gift = gifts[size_t(made / 2 - 1) % std::size(gifts)];
    Object& bubble = row.object.image(gift.name, std::string("injection/bricks/") + gift.picture);
    addPulse(bubble, 1.1f);
    return bubble.add<Booster>([&](Booster& one) { one.collected += gift.effect; });
}

void GermField::comeCloser() {
    // Reckoned from the present position, so a call during the 0.4 seconds of a slide would lose
    // the even steps of one cell.
    float next = object.position.y - cell;
    std::erase_if(rows, [&](auto& row) {
        bool left = row->object.position.y + next < line && row->germs() == 0;
        if (left) row->object.destroy();
        return left;
    });
    object.moveY(next).in(0.4f).ease(Ease::OutBack);
}

// Looks one step ahead: germs may stand as low as -358 + 112 = -246, and below that the next step
// would take them past the line.
bool GermField::danger() const {
    return std::any_of(rows.begin(), rows.end(),
                       [&](auto& row) { return row->germs() > 0 && row->object.position.y + object.position.y - cell < line; });
}

GermField::Touch GermField::touchedBy(Vec2 ball) const {
    Touch nearest{nullptr, {ballRadius, 0}};
    ball = ball - object.position;
    for (auto& row : rows) {
        // This leaves room for a reach of up to 56; a wider target would be missed at its edge.
        if (std::abs(ball.y - row->object.position.y) > cell / 2 + ballRadius) continue;
        for (auto& one : row->targets) {
            if (!one || !one->enabled) continue;
            Vec2 way = ball - row->object.position - one->object.position;
            float reach = one->reach;
            // The gap runs from the nearest point of the square: a way of (60, 10) with reach 46
            // leaves (14, 0), shorter than the radius of 18, so they touch. It is zero when the
            // ball's middle is inside.
            Vec2 gap = way - Vec2{std::clamp(way.x, -reach, reach), std::clamp(way.y, -reach, reach)};
            if (gap.length() < nearest.gap.length()) nearest = {one.get(), gap};
        }
    }
    return nearest;
}

void EndlessLining::lateFrame() {
    if (match().state != BrickGame::Playing) return;
    // Once the reference is a full length above, this piece jumps two lengths and lies directly on
    // top of it.
    Vec2 place = object.worldPosition();
    if (reference->worldPosition().y >= place.y + groundHorizontalLength)
        object.setWorldPosition({place.x, place.y + 2 * groundHorizontalLength});
}
} // namespace Injection::Bricks
