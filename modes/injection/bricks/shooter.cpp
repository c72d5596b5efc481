/*
 * Turns a drag into a volley of balls and moves the balls until they are home. A press starts
 * aiming if the shooter is ready, each frame of aiming redraws the dotted path, and letting go
 * starts the routine that launches the balls one by one. The same flight step serves dots and
 * balls, so the preview bounces as the balls will. When the last ball is back, the next volley is
 * prepared: gifts run down, the germs move closer and the player gets his turn again.
 */
#include "shooter.h"
#include "main-game.h"

namespace Injection::Bricks {
// A ball must start above home or it would be removed at once. At the flattest angle of 12 degrees
// it starts about 30 above the bolt, and home lies 40 below it.
constexpr float muzzle = 145, home = -640; // how far the balls start from the bolt, and where they are back
constexpr float dotEvery = 46;
constexpr float hasty = 1.4f; // times faster with a rocket

static Vec2 towards(float degrees) {
    float angle = degrees * std::numbers::pi_v<float> / 180;
    return {std::cos(angle), std::sin(angle)};
}

void Shooter::firstFrame() { ballCount->words = std::to_string(count); }

// Three stages keep the player from shooting: balls still to be launched, balls in the air, and
// the germs' move afterwards.
bool Shooter::ready() const {
    return match().state == BrickGame::Playing && !match().decided && !shooting && !waiting && flying.empty();
}

float Shooter::speed() const {
    // The stored factor is held between 0.5 and 3, so balls fly at 725 to 4350 units a second,
    // before the rocket's 1.4.
    return 1450 * std::clamp(store().getFloat("SHOOTING_SPEED", 1), 0.5f, 3.0f) * (fastVolleys > 0 ? hasty : 1);
}

// ---- Aiming

void Shooter::aim() {
    Vec2 way = pointer().position - barrel->position;
    // Whether the dots are shown also decides in released() if there is a shot at all.
    aimDots->show(way.y > 40 && way.length() > muzzle); // who goes back to the shooter has changed his mind
    if (!aimDots->shown()) return;
    float angle = std::clamp(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>, 12.0f, 168.0f);
    direction = towards(angle);
    barrel->rotation = angle - 90;

    // Starts just like a real ball but has no picture; fly() does not touch the picture.
    Ball ghost{barrel->position + direction * muzzle, direction * speed(), {}};
    bool free = true;
    for (auto& dot : aimDots->children) {
        // Whole flight steps are taken until at least dotEvery is covered. If a step were 24 units
        // long, each dot would lie two steps, or 48 units, after the last.
        for (float gone = 0; free && gone < dotEvery; gone += speed() * float(stepLength)) {
            Target* met = fly(ghost, float(stepLength));
            // Once something solid is met, this dot and the later ones stay hidden.
            free = !met || !met->solid;
        }
        dot->show(free);
        dot->position = ghost.position;
    }
}

void Shooter::released() {
    // The exchange ends the aiming even when the shot is called off.
    if (!std::exchange(aiming, false) || !aimDots->shown()) return;
    aimDots->hide();
    hint->hide();
    start<&Shooter::shoot>(direction);
}

// ---- The volley

Routine Shooter::shoot(Vec2 direction) {
    shooting = true;
    loaded->hide();
    volleyTime = 0;
    // However many there are, all of them are on their way soon.
    float pause = std::min(std::clamp(store().getFloat("BALL_SHOOT_RATE", 0.2f), 0.02f, 1.0f), 1.1f / float(count));
    // The number is taken once, so balls won during the volley do not lengthen it. Seven balls
    // leave at most 0.157 seconds apart.
    for (int left = count; left-- > 0;) {
        add(barrel->position + direction * muzzle, direction * speed());
        ballCount->words = left ? std::to_string(left) : "";
        Tween(*barrel, Tween::PunchScale, {0.06f, -0.08f}).in(0.15f);
        playSound("injection/ball-shoot");
        if (left) co_await seconds(pause);
    }
    shooting = false;
}

void Shooter::add(Vec2 position, Vec2 velocity) {
    Object& ball = balls->image("Ball", "injection/bricks/ball").at(position);
    if (strongVolleys > 0) ball.scaled(1.3f).get<Image>().colour = rgb(0xff9a9a);
    flying.push_back({position, velocity, ball});
}

// One way for the balls and for the dots that foretell theirs.
Target* Shooter::fly(Ball& ball, float time) const {
    Vec2 &place = ball.position, &velocity = ball.velocity;
    place += velocity * time;
    // The ball is set back to the wall and its speed is pointed away from that side, so it cannot
    // stick there by turning round twice.
    if (std::abs(place.x) > wall - ballRadius) {
        place.x = std::copysign(wall - ballRadius, place.x);
        velocity.x = -std::copysign(velocity.x, place.x);
    }
    if (place.y > ceiling - ballRadius) {
        place.y = ceiling - ballRadius;
        velocity.y = -std::abs(velocity.y);
    }
    auto [target, gap] = generator->touchedBy(place);
    // Targets that are not solid are reported without a bounce: the ball flies straight on.
    if (!target || !target->solid) return target;
    float depth = ballRadius - gap.length(), fast = velocity.length();
    // The gap points from the target to the ball's middle. If it is zero there is no direction to
    // take from it, so the ball is sent back the way it came.
    Vec2 normal = gap == Vec2{} ? velocity / -fast : gap / gap.length();
    place += normal * depth;
    float into = velocity.x * normal.x + velocity.y * normal.y;
    if (into >= 0) return nullptr; // it only grazes it on its way off
    // Mirrors the speed at the surface: (300, 400) against a normal of (0, -1) gives into = -400
    // and becomes (300, -400).
    velocity += normal * (-2 * into);
    if (std::abs(velocity.y) < 0.12f * fast) velocity.y = std::copysign(0.12f * fast, velocity.y); // never to and fro
    return target;
}

void Shooter::flyAll() {
    constexpr float time = float(stepLength);
    int power = std::clamp(store().getInt("SHOOTING_POWER", 1), 1, 99) * (strongVolleys > 0 ? 2 : 1);
    volleyTime += time;
    // A hit can append to the vector and move its contents, so go by index and do not keep a
    // reference across hit().
    for (size_t i = 0; i < flying.size(); i++) { // gifts add further balls
        // After 12 seconds of flight a pull downwards brings home balls that would bounce on for
        // too long.
        if (volleyTime > 12) flying[i].velocity.y -= 1500 * time;
        Target* met = fly(flying[i], time);
        if (!met) continue;
        if (met->solid && game().now(Clock::Real) > heardAt + 0.06) {
            heardAt = game().now(Clock::Real);
            playSound("injection/ball-hit");
        }
        met->hit(power);
    }
    std::erase_if(flying, [](Ball& ball) {
        bool back = ball.position.y < home;
        if (back) ball.picture->destroy();
        return back;
    });
}

void Shooter::everyFrame() {
    if (aiming) aim();
    if (flying.empty() || game().delta(Clock::Game) == 0) return;
    // One step per frame for the first 4 seconds of flight, two up to 8, then three. Repeating the
    // normal step, rather than lengthening it, keeps the bounces as exact as before.
    int pace = 1 + std::min(2, int(volleyTime / 4)); // nobody likes to wait
    hurry->show(pace > 1);
    for (int i = 0; i < pace; i++) flyAll();
    for (Ball& ball : flying) ball.picture->position = ball.position;
    // Early balls may be home before the last has left, so an empty list alone does not end the
    // volley.
    if (flying.empty() && !shooting) start<&Shooter::nextVolley>();
}

Routine Shooter::nextVolley() {
    hurry->hide();
    waiting = true;
    // A gift sets its counter to 2: the rest of the current volley and the whole next one. Values
    // below zero simply mean no gift.
    strongVolleys--, fastVolleys--;
    burstNow = 0;
    // Leaves waiting set, so ready() stays false once the match is decided.
    if (match().decided) co_return;
    generator->comeCloser();
    co_await seconds(0.45f);
    waiting = false;
    loaded->show();
    ballCount->words = std::to_string(count);
    dangerLine->get<Image>().colour = generator->danger() ? rgb(0xff5a5a) : rgb(0xffffff, 0.35f);
}

void Shooter::touched(Collider& other) {
    if (other.tagged("Block") && other.object.get<Row>().germs() > 0) match().lose();
}

// ---- What happens in a volley

void Shooter::germBurst(Vec2 place) {
    burstNow++;
    // Points grow within a volley: three germs bring 10 + 20 + 30 = 60.
    match().addScore(10 * burstNow);
    playSound("injection/brick-breaks");
    playSound("injection/combo-" + std::to_string(std::min(burstNow, 8)));
    if (burstNow < 3) return;
    if (combo) combo->destroy(); // the next one takes its place
    combo = shout("Combo x" + std::to_string(burstNow), place, 44 + 2.0f * float(std::min(burstNow, 15)));
}

void Shooter::moreBalls() {
    count += 2;
    shout("+2 balls", {0, -200}, 84);
    if (flying.empty()) return;
    // A copy, because add() may move the balls in memory.
    Vec2 from = flying.front().position;
    for (float angle : {70.0f, 110.0f}) add(from, towards(angle) * speed());
}

void Shooter::strongerBalls() {
    strongVolleys = 2;
    shout("Power shot!", {0, -320}, 84);
    for (Ball& ball : flying) ball.picture->scaled(1.3f).get<Image>().colour = rgb(0xff9a9a);
}

void Shooter::fasterBalls() {
    // Balls in flight are sped up only if no rocket is active; otherwise they would get the factor
    // twice. The test must come before the counter is set.
    if (fastVolleys <= 0)
        for (Ball& ball : flying) ball.velocity = ball.velocity * hasty;
    fastVolleys = 2;
    shout("Faster!", {0, -80}, 84);
}
} // namespace Injection::Bricks
