/*
 * Turns the state of one battle unit into scene nodes: a figure, a pulsing shadow, ground marks,
 * bars, three buff anchors and a skill icon. The constructor builds them once, and update then
 * copies place, look, speed and focus from the unit, without writing anything back. Popups, fades
 * and queued runes are started by separate calls. The skill icon hangs on another node, so it has
 * to be moved and removed by hand.
 */
#include "game/battle/field/hero_view.h"

#include "engine/base/clock.h"
#include "game/battle/field/seen_at.h"
#include "game/battle/rules/battle.h"
#include "game/common/foundation/shadow.h"
#include "game/common/tables/skill_tables.h"

constexpr float UsualScale = 0.65f, BossScale = 0.845f;
constexpr int Under = -1, Before = 1, Over = 2;  // drawing orders
constexpr Size SkillIconSize{44, 44};
constexpr double RuneTurn = 1;  // real seconds

static qnUIAnimation& addLoop(Node& parent, const std::string& skeleton) {
    auto& loop = parent.add<qnUIAnimation>();
    loop.refreshBone(skeleton);
    loop.setAnimation("animation", true);
    return loop;
}

HeroView::HeroView(const qnHero& hero, Node& bubbles)
    : hero(hero),
      anim(add<qnHeroAnimation>(hero.getAvatarId())),
      shadow_(add()),
      ground_(add()),
      focus_(addLoop(ground_, "effect/spine/ui_miaozhun/ui_miaozhun")),
      hud_(add<qnHeroHud>(hero)),
      skillIcon_(&bubbles.add<Sprite>()) {
    id = format("%s%d", hero.isLeft() ? "left" : "right", hero.slot);
    anim.scale = Point{1, 1} * getAnimScale();
    hud_.position.y = getHudHpHeight();
    hud_.setOrder(Over);

    shadow_.setOrder(Under);
    shadow_.opacity = 0.5f;
    shadow_.add<Sprite>("image/tz_combat/yingzi.png").run(forever(sequence(scaleTo(1, 0.9f), scaleTo(1, 1))));
    ground_.setOrder(Under);
    focus_.id = "focusMark";
    focus_.scale = {1.1f, 0.5f};  // it lies on the ground
    if (hero.hasBossState()) addLoop(ground_, "effect/spine/bosscycle");

    // The figure's scale must be set before this, as each anchor copies it. All three anchors must
    // exist before update runs, since it follows every pointer in the array.
    addAnchor(BUFF_POS_HEAD, Over);
    addAnchor(BUFF_POS_FRONT, Before);
    addAnchor(BUFF_POS_GROUND, Under);
    buffAnchor(BUFF_POS_HEAD).position.y = getHudHpHeight() + 25;

    skillIcon_->setSize(SkillIconSize);
    skillIcon_->anchor = {0.5f, 0};
    skillIcon_->visible = false;
    update();
}

void HeroView::addAnchor(BuffPos where, int order) {
    auto anchor = std::make_unique<qnHeroBuff>(hero, where == BUFF_POS_FRONT && hero.isLeft());
    anchor->scale = anim.scale;
    anchors_[where - BUFF_POS_HEAD] = &adopt(std::move(anchor), order);
}

void HeroView::onExit() {
    // The icon is a child of the bubbles node and would otherwise stay there after this view has
    // left.
    if (skillIcon_) skillIcon_->remove();
}

void HeroView::update() {
    position = seenAt(hero.position());
    visible = hero.look.visible;
    anim.skeleton.opacity = float(hero.look.opacity) / 255;
    anim.skeleton.mirrored = hero.isLeft() != hero.look.turned;
    // The bars and effects keep moving, and whoever is revived in the middle of a big skill still gets up.
    anim.speed = hero.isFrozen() && !hero.isReviving() ? 0 : 1;
    anim.moving = hero.isMoving();

    hud_.visible = hero.look.hudVisible;
    // A fade works on the figure's own opacity and so takes the bars and ground marks along, while
    // the look's opacity above dims only the skeleton.
    hud_.opacity = ground_.opacity = anim.opacity;
    hud_.update();
    for (qnHeroBuff* anchor : anchors_) anchor->update();
    shadow_.visible = buffAnchor(BUFF_POS_GROUND).curSequenceName().empty() && !hero.isDie();
    focus_.visible = hero.battle.focus.target == &hero;
    skillIcon_->position = position + Point{0, getHudHpHeight() + 30};
}

void HeroView::arrange() { castShadow(shadow_, anim.skeleton); }

// The big bosses are already drawn large: zoomed, they would hide their neighbours and stick out over the field's edge.
float HeroView::getAnimScale() const {
    // An ordinary fighter gets 0.65 * 1.46 = 0.949 and a smaller boss 0.845 * 1.46 = 1.234; from
    // FirstBoss on, the scale stays at 0.845.
    if (!hero.hasBossState()) return UsualScale * FigureZoom;
    return hero.getAvatarId() >= HeroAvatarRow::FirstBoss ? BossScale : BossScale * FigureZoom;
}

float HeroView::getHudHpHeight() const { return float(hero.avatarRecord.hudOffsetY) * getAnimScale() + 4; }
// Numbers start at face height and rise past the bars. Any higher, they would seem to belong to the fighter above.
float HeroView::getCombatBubbleNumHeight() const { return getHudHpHeight() - (skillIcon_->visible ? 40 : 60); }
// The icon starts 30 above the bars and is 44 high, so the text begins at 74, right on top of it.
float HeroView::getCombatBubbleTextHeight() const { return getHudHpHeight() + (skillIcon_->visible ? 74 : 33); }

void HeroView::popupPassiveSkillBubble(int skillId, float wait) {
    const HeroSkillRow* skill = qnHeroSkillTable.getRecord(skillId);
    if (!skill) return;
    skillIcon_->setPicture(skill->icon);
    // The icon counts as visible during the wait, though still transparent, so numbers and text
    // make room for it at once.
    skillIcon_->visible = true;
    skillIcon_->opacity = 0;
    skillIcon_->run(sequence(delay(wait), fadeTo(0.125f, 1), delay(0.85f), fadeTo(0.125f, 0), show(false)), "popup");
}

void HeroView::fade(bool in, float seconds) { anim.run(fadeTo(seconds, in ? 1 : 0), "fade"); }

std::unique_ptr<Node> HeroView::takeFigure() {
    auto figure = anim.detach();
    // Outside the view the figure no longer gets its place from the parent, and a freeze may have
    // left its speed at 0.
    figure->position = position;
    figure->speed = 1;
    return figure;
}

void HeroView::queueRune(int buffId) {
    const HeroBuffRow* rune = qnHeroBuffTable.getRecord(buffId);
    int effectId = rune ? int(rune->param1) : 0;
    // Duplicates are refused only while they wait; an effect already taken may be queued again.
    if (effectId && !std::ranges::count(runes_, effectId)) runes_.push_back(effectId);
}

int HeroView::takeRuneEffect() {
    if (runes_.empty() || getGlobalTime() - lastRuneTime_ < RuneTurn) return 0;
    lastRuneTime_ = getGlobalTime();
    int effectId = runes_.front();
    runes_.pop_front();
    return effectId;
}
