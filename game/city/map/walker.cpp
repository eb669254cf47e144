/*
 * Lets figures stroll through the city: the elf, some of the player's own heroes, a friend and a
 * stranger. Each figure is a small state machine: SetState() only notes a wish, and the next
 * onTick() enters it. A walk goes corner by corner along a random route, then the figure fades
 * out, changes its face while hidden and comes back on another walk. The elf and the players
 * override how they talk, react to a touch and are picked. tzCityHeroMgr creates them all and
 * knows which heroes are still free.
 */
#include "game/city/map/walker.h"

#include "engine/base/random.h"
#include "game/city/map/city_map.h"
#include "game/common/foundation/any_of.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/offers/activity/activity_handler.h"
#include "game/social/friends/friend_handler.h"
#include "protocol/activity.h"
#include "protocol/friends.h"
#include "protocol/hero.h"

namespace {

// Street corners, measured from the map's upper left corner, and the routes through them. Every second route is the
// reverse of the one before.
constexpr Point Corners[] = {{343, 641},  {422, 763},  {490, 811},   {626, 898},   {483, 865},   {743, 1250},
                             {247, 972},  {336, 1008}, {1106, 1273}, {1021, 1321}, {886, 1241},  {921, 1221},
                             {694, 1082}, {786, 1036}, {752, 1004},  {1030, 640},  {1061, 715},  {893, 804},
                             {1074, 904}, {1000, 952}, {1108, 1018}, {1164, 975},  {1407, 1179}, {1417, 644}};
const std::vector<int> Routes[] = {{1, 2, 3, 4, 15, 14, 13, 12, 11, 6, 8, 7},
                                   {7, 8, 6, 11, 12, 13, 14, 15, 4, 3, 2, 1},
                                   {9, 10, 11, 12, 13, 14, 15},
                                   {15, 14, 13, 12, 11, 10, 9},
                                   {16, 17, 18, 19, 20, 21, 22},
                                   {22, 21, 20, 19, 18, 17, 16},
                                   {23, 20, 19, 24},
                                   {24, 19, 20, 23}};
constexpr float Speed = 50;
constexpr float RailWidth = 102;  // of the main screen's entries on each side
constexpr std::size_t MoveHeroMax = 3;

// Routes count corners from 1, and the table's y runs downwards while the map's runs upwards.
// Corner 1 is at (343, Side - 641).
Point corner(int number) { return {Corners[number - 1].x, tzMainMap::Side - Corners[number - 1].y}; }
bool isCityAlone() { return Windows::alone("tzMainWnd"); }
float awhile() { return float(random(3, 15)); }

}

// The bubble is a child of the map, not of the figure, so it doesn't move along by itself;
// onTick() has to place it. Hero 0 means no face yet, and the figure stays invisible until it
// first enters IdleWalk.
tzCityHero::tzCityHero(tzCityHeroMgr& manager, int heroId, Size tapArea)
    : heroId(heroId),
      tipTalk(manager.map.adopt(std::make_unique<tzTipTalk>(), 6000)),
      manager_(manager),
      avatar_(add<qnHeroAvatar>()),
      tapArea_(tapArea) {
    avatar_.scale = {0.55f, 0.55f};
    tipTalk.margin = RailWidth;
    visible = false;
    if (heroId) wear(heroId);
}

void tzCityHero::wear(int heroOrAvatarId) { avatar_.refresh(heroOrAvatarId); }

// Waiting for the next tick matters because enter() stops the "walk" action, and many calls come
// from inside that very action. Asking for the present state changes nothing, so a second tap
// doesn't prolong a stand. Of several wishes before a tick the last one counts.
void tzCityHero::SetState(CityHeroState state) {
    if (state != state_) next_ = state;
}

// How far a bubble above that head must rise so that it doesn't cover any name plate
static float clearanceOf(const tzMainMap& map, Point head, Rect bubble) {
    constexpr float Gap = 12;
    float middle = head.x + bubble.center().x;
    float lift = 0;
    // The plate that needs the most room decides. A plate 40 high whose building is 30 above the
    // head asks for 30 + 20 + 12 = 62.
    for (auto& [id, building] : map.mapNodeMgr.nodelist) {
        Size plate = building->spriteBg->size();
        float above = building->position.y - head.y;
        bool covers = std::abs(building->position.x - middle) < (bubble.width + plate.width) / 2 + Gap &&
                      above > -plate.height && above < bubble.height + plate.height / 2;
        if (covers && building->visible) lift = std::max(lift, above + plate.height / 2 + Gap);
    }
    return lift;
}

void tzCityHero::onTick(float dt) {
    // Stands before the visibility check, since a hidden figure comes back only by entering
    // IdleWalk. The wish is cleared before enter() runs, so that one made during enter() is kept
    // for the next tick.
    if (next_) enter(std::exchange(next_, CityHeroState_Invalid));
    if (!visible) return;
    // A figure lower on the map gets a higher order and so covers those behind it.
    if (int order = 2000 - int(position.y); order != Node::order()) setOrder(order);
    constexpr float RiseSpeed = 400;
    Point overHead = position + Point{0, avatar_.height()};
    // Measured from the head and not from the lifted bubble; otherwise the lift would undo its own
    // cause and the bubble would bob up and down.
    float lift = tipTalk.visible ? clearanceOf(manager_.map, overHead, tipTalk.bubble()) : 0;
    talkLift_ += std::clamp(lift - talkLift_, -RiseSpeed * dt, RiseSpeed * dt);
    tipTalk.position = overHead + Point{0, talkLift_};
    // Cancels the map's zoom: at zoom 0.5 the bubble is scaled by 2 and keeps its size on the
    // screen.
    tipTalk.scale = Point{1, 1} * (1 / manager_.map.zoom());
}

void tzCityHero::enter(CityHeroState state) {
    state_ = state;
    // The steps of every state run under this one name, so the old state's pending steps end here
    // and can't change the new one.
    stop("walk");
    avatar_.setAnimation(ANIMATION_SEQUENCE_IDLE, true);
    if (state == CityHeroState_IdleWalk) {
        // Only a figure that has finished its route gets a new one and is moved to its start. One
        // that merely stood still goes on from where it is.
        if (!route_) {
            route_ = &anyOf(Routes);
            reached_ = 0;
            position = corner(route_->front());
            opacity = 0;
            run(fadeTo(0.5f, 1), "fade");
        }
        visible = true;
        walk();
    } else if (state == CityHeroState_Stand) {
        run(sequence(delay(3), call([this] { SetState(CityHeroState_IdleWalk); })), "walk");
    } else {
        tipTalk.resetBubbleState();
        // The face changes after the figure is hidden, so nobody sees the swap. The wait of 3 to
        // 15 seconds keeps the figures from returning at once.
        run(sequence(fadeTo(0.4f, 0), show(false), call([this] { changeFace(); }), delay(awhile()),
                     call([this] { SetState(CityHeroState_IdleWalk); })),
            "walk");
    }
}

// Decides at each corner: talk, rest or walk on.
void tzCityHero::walk() {
    // About 13 in 100 corners bring a talk, which doesn't stop the figure, and about 18 in 100 a
    // rest. After a rest the choice is made afresh, so rests can follow each other.
    int mood = random(1, 300);
    if (mood >= 160 && mood < 200 && !tipTalk.talking() && isCityAlone()) tipTalkIntroduce();
    if (random(1, 50) < 10) {
        avatar_.setAnimation(ANIMATION_SEQUENCE_IDLE, true);
        return run(sequence(delay(awhile()), call([this] { walk(); })), "walk");
    }
    // reached_ is the index of the last corner reached, so the next one must exist before it is
    // read below.
    if (reached_ + 1 >= route_->size()) return leave();
    Point goal = corner((*route_)[reached_ + 1]);
    avatar_.setAnimation(ANIMATION_SEQUENCE_RUN, true);
    if (auto* skeleton = avatar_.anim->skeleton) skeleton->mirrored = goal.x >= position.x;
    // Time is distance by speed: from corner 1 to corner 2 it is about 145, hence 2.9 seconds. The
    // lower limit keeps a move from taking no time when the figure already stands at its goal.
    run(sequence(moveTo(std::max(0.1f, (goal - position).length() / Speed), goal), call([this] {
                     if (++reached_ + 1 < route_->size()) walk();
                     else leave();
                 })),
        "walk");
}

void tzCityHero::leave() {
    route_ = nullptr;
    SetState(CityHeroState_Disappear);
}

bool tzCityHero::pickTest(Point onMap) const {
    Rect area{position.x - tapArea_.width / 3, position.y, tapArea_.width, tapArea_.height};
    // A figure that is fading out is still visible but can't be tapped; a tap would break off its
    // disappearance.
    return visible && state_ != CityHeroState_Disappear && area.contains(onMap);
}

void tzCityHero::doClickAction() {
    SetState(CityHeroState_Stand);
    onTouch();
}

void tzCityHero::onTouch() {
    if (isCityAlone()) tipTalk.refreshTouchTalk(heroId, ETalkType::Click);
}

void tzCityHero::tipTalkIntroduce() { tipTalk.refresh(heroId, ETalkType::Introduce); }

void tzCityHero::changeFace() {
    // Heroes already walking are not free, this figure's own included, so the face really changes.
    // With none free it stays.
    auto free = manager_.freeHeroes();
    if (!free.empty()) wear(heroId = anyOf(free));
}

tzCityElf::tzCityElf(tzCityHeroMgr& manager) : tzCityHero(manager, 1, {90, 90}) {}

// The gift above the elf can be tapped, too.
bool tzCityElf::pickTest(Point onMap) const {
    if (!visible || !tipTalk.offersGift()) return tzCityHero::pickTest(onMap);
    // With a gift the area grows from 90 by 90 to 190 by 160.
    Rect area{position.x - tapArea_.width / 3, position.y, tapArea_.width + 100, tapArea_.height + 70};
    return area.contains(onMap);
}

// When the elf's gift expires; 0: no gift
static double giftEnd() {
    if (!g_Self::exists()) return 0;
    auto& gift = g_GameData::ActivityInfo->BubbleGift;
    // Missing, closed and expired gifts all come out as 0, so callers need to compare only one
    // number.
    double end = gift && gift->IsOpen && gift->GoodsItem ? double(gift->GoodsItem->EndTm) : 0;
    return end > serverNow() ? end : 0;
}

void tzCityElf::onTick(float dt) {
    tzCityHero::onTick(dt);
    double end = giftEnd();
    // offered_ is the end of the gift on show. When the gift expires or another takes its place,
    // the old bubble goes first, and a new one is offered only while the elf is walking.
    if (end != offered_ && tipTalk.offersGift()) tipTalk.resetBubbleState();
    if (end && !tipTalk.offersGift() && getCurrStateId() == CityHeroState_IdleWalk)
        tipTalk.refreshBubbleGift(offered_ = end);
}

void tzCityElf::onTouch() {
    // Comes before the check for other windows, so the gift opens in any case.
    if (tipTalk.offersGift()) return showActivityBubbleGiftWnd();
    if (isCityAlone()) tipTalk.refreshElfTouchTalk(heroId, ETalkType::Click);
}

void tzCityElf::tipTalkIntroduce() { tipTalk.refreshElfTalk(ETalkType::Introduce); }

tzCityPlayer::tzCityPlayer(tzCityHeroMgr& manager, bool isFriend, const RoleBaseInfo& info)
    : tzCityHero(manager, 0), isFriend(isFriend), name_(add<Label>()) {
    Color color = isFriend ? paletteColor("q2+20") : White;
    name_.setStyle({.size = 22, .color = color, .outline = paletteColor("outline"), .outlineWidth = 2, .plain = true});
    refresh(info);
}

void tzCityPlayer::refresh(const RoleBaseInfo& info) {
    rolebaseInfo = info;
    name_.setText(info.RoleName);
    // The avatar comes first, because the name is placed by its height.
    wear(info.AvatarId);
    name_.position = {0, avatar_.height() + 16};
}

// Not under a speech bubble or a building's plate, across another name, or behind the entries at the screen's sides.
bool tzCityPlayer::canBeRead() const {
    if (tipTalk.visible) return false;
    auto nameOnMap = [](const tzCityPlayer& player) {
        return (player.toParent() * player.name_.toParent()).box(player.name_.rect());
    };
    auto covers = [name = nameOnMap(*this)](const Rect& other) {
        Rect shared = name.intersect(other);
        return shared.width > 0 && shared.height > 0;
    };
    const tzMainMap& map = manager_.map;
    // The sides are checked in screen units, hence the zoom. A name 200 wide at zoom 0.5 reaches
    // 50 to each side, so with its middle at 140 it begins at 90, behind the entries.
    float middle = map.getObjectOffsetOfSv(*this).x, half = name_.size().width / 2 * map.zoom();
    if (middle - half < RailWidth || middle + half > map.size().width - RailWidth) return false;
    // Only the stranger gives way. If both did, two crossing names would vanish together.
    const tzCityPlayer* other = isFriend ? nullptr : manager_.playerHeroF;
    if (other && other->visible && covers(nameOnMap(*other))) return false;
    return std::ranges::none_of(map.mapNodeMgr.nodelist, [&](auto& entry) {
        const Node &building = *entry.second, &plate = *entry.second->spriteBg;
        bool isShown = building.visible && plate.visible;
        // Both boxes are brought from their own node through its parent, so that they are compared
        // in the same coordinates.
        return isShown && covers((building.toParent() * plate.toParent()).box(plate.rect()));
    });
}

void tzCityPlayer::onTick(float dt) {
    tzCityHero::onTick(dt);
    constexpr float FadeTime = 0.25f;
    float goal = canBeRead() ? 1.f : 0.f;
    name_.opacity += std::clamp(goal - name_.opacity, -dt / FadeTime, dt / FadeTime);
}

void tzCityPlayer::onTouch() { showPlayerCard(rolebaseInfo.RoleId); }
void tzCityPlayer::tipTalkIntroduce() { tipTalk.refreshSlogan(qnSloganTable[rolebaseInfo.SloganId].desc); }

void tzCityPlayer::changeFace() {
    // A copy, since the present player is struck from it and the game's own list must stay whole.
    auto others = isFriend ? *g_GameData::FriendsList : *g_GameData::FriendsRecommendList;
    std::erase_if(others, [this](auto& other) { return other.RoleBaseInfo.RoleId == rolebaseInfo.RoleId; });
    if (others.size() > 1) refresh(anyOf(others).RoleBaseInfo);
}

tzCityHeroMgr::tzCityHeroMgr(tzMainMap& map) : map(map) {
    bubbleGiftHero = let<tzCityElf>();
    refreshMoveHeroList();
}

// The map keeps the figure; the list holds only a pointer to it.
template <class T, class... Args>
T* tzCityHeroMgr::let(Args... args) {
    T& figure = map.add<T>(*this, args...);
    cityHeroList.push_back(&figure);
    return &figure;
}

// Adds only what is missing, so it can be called again when friends, strangers or heroes have
// arrived.
void tzCityHeroMgr::refreshMoveHeroList() {
    auto &friends = *g_GameData::FriendsList, &strangers = *g_GameData::FriendsRecommendList;
    if (!playerHeroF && !friends.empty()) playerHeroF = let<tzCityPlayer>(true, friends[0].RoleBaseInfo);
    if (!playerHeroR && !strangers.empty()) playerHeroR = let<tzCityPlayer>(false, strangers[0].RoleBaseInfo);
    // The elf and the players don't count towards the limit. With all three and two heroes the
    // list has 5 entries, 5 - 3 = 2, and one more hero may join.
    std::size_t others = 1 + !!playerHeroF + !!playerHeroR;
    for (int hero : freeHeroes())
        if (cityHeroList.size() - others < MoveHeroMax) let<tzCityHero>(hero);
}

std::vector<int> tzCityHeroMgr::freeHeroes() const {
    std::vector<int> free;
    for (auto& hero : *g_GameData::HeroList) {
        int id = hero->HeroBaseInfo.TemplateId;
        // Compares with every figure, so the elf's id 1 counts as taken, too.
        if (std::ranges::find(cityHeroList, id, &tzCityHero::heroId) == cityHeroList.end()) free.push_back(id);
    }
    return free;
}
