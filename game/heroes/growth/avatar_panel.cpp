/*
 * Shows one hero's figure, name, level and power, and animates what has changed since the last
 * refresh. refreshDetail leads the way: it compares the incoming hero with the stored one, stores
 * the new one, and only then calls the drawing methods, which read hero_. The taps and the speech
 * read hero_ too, so a hero must have been passed in before they run. When the same hero returns
 * with other attributes, the differences rise as popups in place of the speech bubble.
 */
#include "game/heroes/growth/avatar_panel.h"

#include "engine/base/random.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/costs.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"
#include "game/common/window/tip_talk.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/growth/openers.h"

// An upgrade reply has to be listed here for its refresh to get the sound and the flash.
static bool isGrowing() {
    return isChangedBy<GS_Hero_LevelUpgrade_Ack, GS_Hero_QualityUpgrade_Ack, GS_Hero_StarUpgrade_Ack,
                       GS_Hero_FastStarUpgrade_Ack, GS_Hero_XiulianUpgrade_Ack, GS_Hero_XiulianTupo_Ack>();
}

// Each popup starts later and rises for longer than the one before.
static void rise(Node& popup, int number) {
    // Popup 1 waits 0.15 s and rises for 1.2 s; popup 3 waits 0.45 s and rises for 1.6 s.
    float wait = 0.15f * float(number), time = 1 + 0.2f * float(number), height = float(random(60, 80));
    // Hidden at once, or the popup would stand visible at its old place during the wait.
    popup.opacity = 0;
    auto lift = [height](Node& node, float part) {
        // Measured from the home position, so repeated runs don't drift upwards. Halfway through,
        // a popup has covered about 57% of its height and still has an opacity of 0.75.
        node.position.y = node.home.value_or(Point{}).y + height * std::pow(part, 0.8f);
        node.opacity = 1 - part * part;
    };
    popup.run(sequence(delay(wait), tween(time, lift)), "rise");
}

tzHeroDetailWnd_Avatar::tzHeroDetailWnd_Avatar(Panel layer) : Panel(layer) {
    onTap("introduce", [this] { showHeroIntroduceWnd(heroTid()); });
    onTap("share", [this] { showHeroShare(heroTid()); });
    onTap("inherit", [this] { showHeroSkillInheritWnd(heroTid()); });
    onTap("touch", [this] {
        speak();
        playAnimation();
    });
}

void tzHeroDetailWnd_Avatar::refreshDetail(const Ref<HeroInfo>& hero) {
    // The comparison needs the old hero, so it has to come before hero_ is overwritten; otherwise
    // no gain would ever be found.
    if (isSameHero(hero, hero_)) {
        showChanges(*hero_, *hero);
    } else {
        show("changes", false);
        part<tzTipTalk>("talk").resetBubbleState();
    }
    hero_ = hero;
    if (isGrowing()) {
        g_Audio->playSound(AudioDefine::UI_HERO_UPGRADE);
        playEffect(*this, "flash");
    }
    showHero();
    showControls();
    playAnimation();
}

void tzHeroDetailWnd_Avatar::showChanges(const HeroInfo& before, const HeroInfo& now) const {
    auto old = qnHeroHelper::getHeroAttributeTable(before), values = qnHeroHelper::getHeroAttributeTable(now);
    int count = 0;
    for (int attr : {EAttrType::AGI, EAttrType::INT, EAttrType::STR}) {
        std::int64_t gain = values[attr] - old[attr];
        if (!gain) continue;
        // The count grows only for attributes that changed, so popups fill up from change1 without
        // gaps. With AGI unchanged, INT up 12 and STR down 5, change1 shows +12 and change2 shows
        // -5.
        Label& popup = part<Label>(format("change%d", ++count));
        TextStyle style = popup.style();
        style.color = gain > 0 ? FONT_COLOR_GREEN : FONT_COLOR_RED;
        popup.setStyle(style);
        // A loss brings its own minus sign from the number; only a gain needs the plus added.
        popup.setText(format(gain > 0 ? "%s +%d" : "%s%d", getItemPropStr(attr), gain));
        rise(popup, count);
    }
    // Without a change the speech bubble is left alone.
    if (!count) return;
    show("changes");
    part<tzTipTalk>("talk").resetBubbleState();  // they rise where the speech bubble would be
}

void tzHeroDetailWnd_Avatar::showHero() const {
    auto& base = hero_->HeroBaseInfo;
    Panel header = panel("header");
    qnHeroHelper::setAvatarDescPath(header, base.TemplateId);
    setHeroName(header.part<Label>("name"), base);
    text("heroLevel", "Lv.%d", base.Level);
    stars("heroStars", base.Star);
    text("fightValue", base.FV);
    auto& figure = part<qnHeroAvatar>("figure");
    // An AvatarId of 0 means no separate figure, so the hero's template is used.
    figure.refresh(base.AvatarId ? base.AvatarId : base.TemplateId);
    if (figure.anim->skeleton) figure.anim->skeleton->mirrored = true;
}

void tzHeroDetailWnd_Avatar::showControls() const {
    show("introduce", templateOf(*hero_).rarity >= ERarityType::SR);
    badge("introduce", [id = heroTid()] { return g_Self::kIntroHandler->hasHeroDescribeNotify(id); });

    auto offer = heroSkillInherits.getRecord(heroTid());
    bool ready = hero_->SkillInherit == ECommonState::YES;
    show("inherit", offer && !isLockNoTip(EFuncType::SkillInherit));
    panel("inherit").picture("icon",
                             ready ? "image/tz_button/button_inherit_ok.png" : "image/tz_button/button_inherit.png");
    // `ready` and `offer` are copied at this refresh, while ownsAll is asked each time the badge
    // runs the function. The offer is tested before its cost list is read.
    badge("inherit", [=] { return ready && offer && ownsAll(offer->costList); });
}

void tzHeroDetailWnd_Avatar::playAnimation() const {
    auto& figure = part<qnHeroAvatar>("figure");
    // Refreshes and taps can come while the figure is still acting; they don't interrupt it.
    if (!figure.acting()) figure.playRandomAnimation();
}

void tzHeroDetailWnd_Avatar::speak() const {
    // The two talk types serve as ends of a numeric range, so the order of their values matters.
    part<tzTipTalk>("talk").refreshTouchTalk(heroTid(), random(ETalkType::Introduce, ETalkType::Click));
}

void tzHeroDetailWnd_Avatar::introduce() const { part<tzTipTalk>("talk").refresh(heroTid(), ETalkType::Introduce); }
