/*
 * Runs the life of the figures on the streets as a chain of delayed steps. comeOut() lets the
 * subclass pick whom to show and puts the figure at a building; onCorner() then decides between
 * walking, resting and hiding. walk() moves along one street and calls onCorner() again on
 * arrival, and hide() gives the hero or invader up and plans the next comeOut(). Each step has to
 * plan its successor, or the walker would stand still for good.
 */
#include "game/homeland/map/walkers.h"

#include "engine/base/random.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/homeland/map/ground.h"
#include "game/homeland/state/home_handler.h"
#include "protocol/homeland_force.h"

constexpr float FigureScale = 0.55f, Speed = 50, RestTime = 4.5f;
constexpr int ShortestWalk = 10, LongestWalk = 20;                     // cells
constexpr int HideChance = 500, TalkChance = 100, ThreatChance = 200;  // in a thousand

static float aWhile() { return random(30, 60); }
static bool isInvaded() { return home->getForceState() == EForceState::UnderWay; }

HomeWalker::HomeWalker(HomeMapView& map) : map_(map), avatar_(add<qnHeroAvatar>()) {
    avatar_.scale = {FigureScale, FigureScale};
    visible = false;
    // comeOut() calls the virtual pick(), which does not exist yet while the base class is being
    // built, so it is put off until the subclass is complete.
    later(0, [this] { comeOut(); });
}

void HomeWalker::onTick(float) {
    if (int depth = HomeOrder::standingAt(position.y); depth != order()) setOrder(depth);
}

void HomeWalker::later(float seconds, std::function<void()> next) {
    run(sequence(delay(seconds), call(std::move(next))), "life");
}

void HomeWalker::comeOut() {
    // pick() is not called while there are no buildings, so no hero or invader is taken by a
    // walker that cannot appear. The next attempt comes after 30 to 60 seconds.
    if (map_.buildlist.empty() || !pick()) return later(aWhile(), [this] { comeOut(); });
    corner_ = anyOf(map_.buildlist)->ground().at;
    position = pointChangePosition(corner_);
    visible = true;
    later(random(1, 5), [this] { onCorner(false); });
}

void HomeWalker::walk(int cells) {
    std::vector<Footprint> buildings = map_.grounds();
    if (map_.mainBuild) buildings.push_back(map_.mainBuild->ground());
    auto street = chooseStreet(corner_, heading_, cells, buildings);
    // A walker that is boxed in disappears, and may come out at another building later.
    if (!street) return hide();

    heading_ = street->heading;
    // From here on corner_ is the corner ahead, while position still travels towards it.
    corner_ = street->end;
    avatar_.scale.x = street->leadsRight() ? -FigureScale : FigureScale;
    avatar_.playMoveAnimation();
    Point end = pointChangePosition(corner_);
    // A street 500 long takes 10 seconds. The lower limit keeps a very short one from taking no
    // time at all.
    float time = std::max(0.1f, (end - position).length() / Speed);
    run(sequence(moveTo(time, end), call([this] { onCorner(true); })), "life");
}

void HomeWalker::restAndWalk(int cells) {
    later(RestTime, [=, this] { walk(cells); });
}

void HomeWalker::hide() {
    visible = false;
    heading_ = Heading::None;
    forget();
    later(aWhile(), [this] { comeOut(); });
}

// ---- Heroes

tzHomeHero::tzHomeHero(HomeMapView& map)
    : HomeWalker(map),
      effectHanzhu(addEffect(avatar_, "homeland/effect/hanzhu", {}, "animation")),
      tipTalk(map.adopt(std::make_unique<tzTipTalk>(), HomeOrder::Controls)) {
    id = "resident";
}

bool tzHomeHero::pick() {
    effectHanzhu.visible = isInvaded();
    // This walker is in the list as well, but its own heroId is 0 when it picks, so it blocks
    // nobody. A hero who is already out is left out and does not appear twice.
    auto walking = all<tzHomeHero>();
    std::vector<int> atHome;
    for (auto& house : homeland().MapInfo.HouseList)
        for (int hero : house.HeroList)
            if (qnHeroTable.getRecord(hero) && !std::ranges::count(walking, hero, &tzHomeHero::heroId))
                atHome.push_back(hero);
    if (atHome.empty()) return false;
    heroId = anyOf(atHome);
    avatar_.refresh(heroId);
    return true;
}

bool tzHomeHero::isOutOfSight() const {
    constexpr Insets Margin{.left = 100, .top = 300, .right = 100, .bottom = 100};
    Point at = map_.getContentOffset() + position * map_.zoom();
    Size view = map_.size();
    return at.x < -Margin.left || at.x > view.width + Margin.right || at.y < -Margin.bottom ||
           at.y > view.height + Margin.top;
}

void tzHomeHero::onCorner(bool arrived) {
    effectHanzhu.visible = isInvaded();
    int cells = random(ShortestWalk, LongestWalk);
    // Half of the arrivals may end the walk, but only out of the player's sight, so that a hero
    // does not vanish before their eyes.
    if (arrived && isSucceedRate(HideChance) && isOutOfSight()) return hide();
    // Of the arrivals that are left, one in ten leads to a talk. A hero who has just come out goes
    // straight on.
    if (!arrived || !isSucceedRate(TalkChance)) return walk(cells);

    avatar_.playIdleAnimation();
    // The bubble belongs to the map and not to the walker, so it has to be brought to the hero's
    // head each time.
    tipTalk.position = position + Point{0, avatar_.height()};
    tipTalk.refresh(heroId, ETalkType::Introduce);
    restAndWalk(cells);
}

void tzHomeHero::forget() {
    // Setting it to 0 leaves the hero free for other walkers to pick.
    heroId = 0;
    tipTalk.resetBubbleState();
}

// ---- Invaders

tzHomeEnemy::tzHomeEnemy(HomeMapView& map, bool isBoss)
    : HomeWalker(map),
      isBoss_(isBoss),
      challenge_(add<Button>(isBoss ? "image/tz_homeland/bubble_boss.png" : "image/tz_homeland/bubble_fight.png")) {
    id = isBoss ? "boss" : "invader";
    if (isBoss) body_ = {-50, 0, 100, 200};
    challenge_.id = "challenge";
    challenge_.anchor = {0.5f, 0};
    challenge_.onTap = [this] { challenge(); };
}

void tzHomeEnemy::onTick(float dt) {
    HomeWalker::onTick(dt);
    // The button follows the figure's height, which can change when another avatar is picked.
    challenge_.position.y = avatar_.height();
}

void tzHomeEnemy::challenge() const {
    if (!isBoss_) send(GS_HomelandForce_FightPreview_Req{roleId});
    else if (homeland().ForceInfo.EnemyList.empty()) send(GS_HomelandForce_BossFightPreview_Req{});
    else g_Bubble.bubbleInfo(13199);  // "Defeat the other invaders first."
}

bool tzHomeEnemy::pick() {
    if (!isInvaded()) return false;
    if (!isBoss_) return pickInvader();
    int boss = getBossTemplateId(homeland().ForceInfo.BossId);
    if (boss > 0) avatar_.refresh(boss);
    return boss > 0;
}

bool tzHomeEnemy::pickInvader() {
    auto walking = all<tzHomeEnemy>();
    std::vector<HomeInvader> waiting;
    for (auto& invader : homeland().ForceInfo.EnemyList)
        if (!std::ranges::count(walking, invader.RoleId, &tzHomeEnemy::roleId)) waiting.push_back(invader);
    if (waiting.empty()) return false;
    HomeInvader invader = anyOf(waiting);
    roleId = invader.RoleId;
    avatar_.refresh(invader.AvatarId);
    return true;
}

void tzHomeEnemy::onCorner(bool arrived) {
    // The list is looked at on corners only, so a beaten invader still walks to the end of its
    // street before it hides. The boss is not on that list and stays until the invasion is over.
    bool isBeaten = !isBoss_ && !entryOf(homeland().ForceInfo.EnemyList, &HomeInvader::RoleId, roleId);
    if (!isInvaded() || isBeaten) return hide();
    // One arrival in five ends in a threatening pose and a rest.
    if (!arrived || !isSucceedRate(ThreatChance)) return walk(LongestWalk);
    avatar_.playAnimationOnce(isBoss_ ? "skill1" : ANIMATION_SEQUENCE_PHYATTACK);
    restAndWalk(LongestWalk);
}
