/*
 * Fills the elements that several tooltips share, by writing to parts with fixed names in the
 * panel passed in, so a layout must contain those names. The functions keep no state of their own.
 * showAwardHead() looks up name and quality and leaves the rest to showTipHead(); a caller wanting
 * another name or style must set it afterwards.
 */
#include "game/heroes/tips/tip_parts.h"

#include "game/common/foundation/animation.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/heroes/collection/hero_helper.h"

void showTipHead(const Panel& tip, std::string_view name, int quality) {
    // Only the picture is limited to the range from 1: quality 0 uses head_q1, while the name
    // below receives the unchanged value.
    tip.picture("head", format("tip/head_q%d", std::clamp(quality, 1, EQuality::Max)));
    tip.text("name", name);
    tip.quality("name", quality);
}

void showAwardHead(const Panel& tip, int type, int id) {
    tip.item("icon").refreshAward(type, id, 0, {.name = false, .count = false});
    showTipHead(tip, getAwardName(type, id), getAwardQuality(type, id));
}

void showLine(const Panel& tip, std::string_view id, std::string_view text) {
    tip.text(id, text);
    tip.show(id, !text.empty());
}

std::string getOwnedText(std::int64_t owned) { return getStringTable(10436) + std::to_string(owned); }  // "Owned:"
std::string getOwnedText(std::int64_t owned, std::int64_t need) { return format("%s/%d", getOwnedText(owned), need); }

void showGemAttrs(const PanelSlots& rows, const std::vector<AttrTriple>& attrs) {
    rows.fill(attrs, [](Panel row, const AttrTriple& attr) {
        qnHeroHelper::setHeroAttrTip(row, attr.Attr);
        // Rounds up for both kinds, so 4.2 counts as 5 even when shown as a percentage.
        const double value = std::ceil(attr.Value);
        row.text("value", attr.Add == EAttrAdditionType::Fixed ? decimal(value) : percent(value));
    });
}

std::vector<int> getOwnSkills(int heroId) {
    std::vector<int> skills;
    // Keeps the order of the table, and skips ids without a skill record.
    for (int id : qnHeroTable[heroId].skillId)
        if (auto skill = qnHeroSkillTable.getRecord(id); skill && skill->type != HeroSkillRow::NormalAttack)
            skills.push_back(id);
    return skills;
}

void showLock(const Panel& tip, bool locked) {
    tip.show("locked", locked);
    // The picture stands for what a tap will do, so a locked subject shows the unlocking sign.
    tip.picture("lockSign", locked ? "image/tz_button/button_unlock.png" : "image/tz_button/button_lock.png");
}

void onLastTap(qnBaseWnd& tip, std::string_view button, std::function<void()> action) {
    tip.onTap(button, [&tip, action = std::move(action)] {
        // Runs before hide(), while the tooltip is still open and holds the data that the action
        // reads.
        action();
        tip.hide();
    });
}

void playFigure(const Panel& place, std::string_view id, std::string_view once, std::string_view loop) {
    auto& figure = place.part<qnUIAnimation>(id);
    if (loop.empty()) figure.setAnimation(once);
    else figure.playAnimationOnce(once, loop);
}
