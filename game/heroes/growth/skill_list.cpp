/*
 * Builds lines of skills and headings and draws them as a list in which one skill can be expanded.
 * Filling, a tap or a jump to a skill changes lines_ or open_ and then calls show, which picks the
 * kind of each cell by comparing its skill with open_. A skill's cell gets its common head first
 * and then a small or an open body, and both bodies may replace the count that the head wrote, so
 * this order matters. The open body adds the facts, the wearers, the buttons and the hero who can
 * teach the skill.
 */
#include "game/heroes/growth/skill_list.h"

#include "engine/scene/scroll_notify.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/wearers.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/skill_slot.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/tips/tips.h"

constexpr ItemShow FaceOnly{.name = false, .count = false};
constexpr int NoBook = 13091;  // "No book"

// The book lies in the bag as an ordinary item until it is activated. Only after that does
// getSkillById count it as a skill, which is why the callers ask for both.
static bool isUnread(const HeroSkillRow& skill) { return getResourceByType(EResourceType::Props, skill.propsId) > 0; }

std::string getSkillTagNames(const HeroSkillRow& skill) {
    constexpr const char* Comma = ",\u200B";  // a line may end after it
    std::string names;
    // The comma depends on the names collected so far, not on the position. If the first of three
    // tags has no record, the other two are still joined by a single comma.
    for (int tag : skill.tag)
        if (auto row = heroSkillTags.getRecord(tag)) names += (names.empty() ? "" : Comma) + row->name();
    return names;
}

std::string getSkillCooldown(const HeroSkillRow& skill) { return skill.cd > 0 ? format("CD: %d", skill.cd) : ""; }

void showBuffButton(Panel button, int buff) {
    auto& icon = qnHeroBuffTable[buff].showIcon;
    button.picture("", icon.empty() ? "icon/info" : icon.c_str());
    button.onTap("", [buff] { showTipBuffWnd(buff); });
}

void showSkillFacts(Panel cell, const HeroSkillRow& skill) {
    showWearers(cell.panel("limit"), skill.heroType);
    cell.text("desc", skill.description());
    cell.text("cd", getSkillCooldown(skill));
    cell.text("tags", getSkillTagNames(skill));
    cell.show("buffs", !skill.buffList.empty());
    cell.slots("buffs").fill(skill.buffList, showBuffButton);
}

// The pointers lead into qnHeroSkillTable, and getAllSkillLines relies on that when it compares
// skills by address.
std::vector<const HeroSkillRow*> getOwnedSkills(const SkillFilter& filter) {
    std::vector<const HeroSkillRow*> skills;
    for (auto& skill : qnHeroSkillTable)
        if ((g_Self::kHeroHandler->getSkillById(skill.id) || isUnread(skill)) && filter.isFIt(skill))
            skills.push_back(&skill);
    return skills;
}

std::vector<SkillLine> getAllSkillLines(const SkillFilter& filter) {
    auto owned = getOwnedSkills(filter), others = getSkillList();
    // Only the skills without a book must be released. An owned one is listed even before its
    // release, as long as it passes the filter.
    std::erase_if(others, [&](auto skill) {
        return !g_VersionMgr::isReleased(skill->preShow) || !filter.isFIt(*skill) || std::ranges::count(owned, skill);
    });
    std::vector<SkillLine> lines;
    for (auto [heading, skills] : {std::pair{10438, owned}, {10439, others}}) {  // "Owned", "Not owned"
        // Stable, so skills with the same sortIndex stay in the order in which they were
        // collected.
        std::ranges::stable_sort(skills, {}, &HeroSkillRow::sortIndex);
        // The heading is added even when its group is empty, so the result has both headings
        // whatever the filter leaves.
        lines.push_back({.heading = heading});
        for (auto skill : skills) lines.push_back({skill->id});
    }
    return lines;
}

tzHeroSkillList::tzHeroSkillList(Panel page, SkillListUse given) : use(std::move(given)), page_(page) {
    // New data redraws the cells but does not rebuild lines_. A skill gained meanwhile gets its
    // line with the owner's next fill.
    page_.onEvent(Event_Update_Data, [this] { page_.list("skillList").view.refresh(); });
    // Read once, here, for the arrow that points to an expanded skill ready to be learned. Setting
    // offersInherit on the public member later would bring the teacher into the open cell, but not
    // the arrow.
    if (use.offersInherit)
        scrollNotify(page_.list("skillList").view, "icon/arrow_up",
                     [this](int index) { return lines_[index].skillId == open_ && canLearn(open_); });
}

void tzHeroSkillList::fill(std::vector<SkillLine> lines, bool keepOpen) {
    lines_ = std::move(lines);
    // The open skill survives if the caller wants it or if isUnasked holds. It may be absent from
    // the new lines, and then no cell is expanded.
    if (!keepOpen && !isUnasked()) open_ = 0;
    show();
}

void tzHeroSkillList::viewTableCell(int skillId) {
    open_ = skillId;
    // The list is filled with the skill expanded before it scrolls there. If no line has the
    // skill, the others collapse and the list stays where it is.
    show();
    auto line = std::ranges::find(lines_, skillId, &SkillLine::skillId);
    if (line != lines_.end()) page_.list("skillList").scrollTo(int(line - lines_.begin()));
}

void tzHeroSkillList::show() {
    page_.list("skillList")
        .kinds([this](int index) {
            // Headings must be tested first. Their skillId is 0, and so is open_ while nothing is
            // expanded, so the other order would draw each heading as an open skill.
            return lines_[index].heading ? "heading" : lines_[index].skillId == open_ ? "open" : "small";
        })
        .fill(lines_, [this](Panel cell, const SkillLine& line) {
            if (line.heading) return cell.say("heading", line.heading);
            auto& skill = qnHeroSkillTable[line.skillId];
            cell.root().id = format("skill%d", skill.id);
            showHead(cell, skill);
            if (line.skillId == open_) showOpen(cell, skill);
            else showSmall(cell, skill, line.share);
        });
}

void tzHeroSkillList::showHead(Panel cell, const HeroSkillRow& skill) const {
    showSkillIcon(cell.panel("slot"), skill.id);
    cell.text("name", skill.name);
    cell.quality("name", skill.quality);
    cell.text("kind", getSkillTypeName(skill.type));
    cell.picture("element", getElementIconPath(skill.element));
    cell.show("heroType", !skill.heroType.empty());
    if (!skill.heroType.empty()) cell.picture("heroType", getHeroTypeIconPath(skill.heroType.front()));
    cell.show("rarity", skill.quality > EQuality::Blue);
    cell.picture("rarity", format("image/tz_hero/skillbg%d.png", skill.quality));
    // An unread book is not marked as unusable, because it has to be activated before the question
    // of wearing it comes up.
    cell.show("unusable", use.hero && !isUnread(skill) && !isCanHeroWear(skill, *use.hero));
    // Shows the books in use out of those activated: two heroes wearing a skill with three books
    // give "2/3". A book that is still in the bag counts as none here.
    if (auto book = g_Self::kHeroHandler->getSkillById(skill.id))
        cell.text("count", "%d/%d", getSkillWearers(*g_GameData::HeroList, skill.id).size(), book->Count);
    else cell.say("count", NoBook);
}

void tzHeroSkillList::showSmall(Panel cell, const HeroSkillRow& skill, const std::string& share) {
    cell.text("desc", skill.shortDescription());
    // Replaces the count from showHead, so it has to run after it.
    if (!share.empty()) cell.text("count", share);
    cell.part("slot").touchable = false;
    cell.onTap("view", [this, id = skill.id] {
        open_ = id;
        show();
    });
}

void tzHeroSkillList::showOpen(Panel cell, const HeroSkillRow& skill) const {
    showSkillFacts(cell, skill);
    auto wearers = getSkillWearers(*g_GameData::HeroList, skill.id);
    cell.show("wearers", !wearers.empty());
    cell.slots("wearers").fill(wearers, [](Panel place, const SkillWearer& wearer) {
        place.item("").refreshAward(EResourceType::Hero, wearer.heroTid, 1, FaceOnly);
    });
    showButtons(cell, skill);
    showTeacher(cell, skill);
}

void tzHeroSkillList::showButtons(Panel cell, const HeroSkillRow& skill) const {
    // At most one of the three controls is visible: "activate" for an unread book, "use" if the
    // hero can wear the skill, "reason" if not. Without a hero to choose for, only "activate" can
    // appear.
    bool choosing = use.hero && !isUnread(skill), fits = choosing && isCanHeroWear(skill, *use.hero);
    cell.show("activate", isUnread(skill));
    cell.show("use", fits);
    cell.show("reason", choosing && !fits);
    // Knowing the skill already has its own text. Every other refusal is put down to the hero's
    // type.
    if (choosing && hasSkill(*use.hero, skill.id)) cell.say("reason", 13045);  // "Knows it already"
    else cell.say("reason", 13046);                                            // "Not for this hero's type"

    cell.onTap("use", [this, &skill] { fire(use.use, skill.id); });
    cell.onTap("activate", [&skill] { send(GS_Bag_SkillBookActive_Req{skill.propsId}); });
    for (auto way : {"slot", "getWay"})
        cell.onTap(way, [&skill] { showGetWayWnd(EResourceType::Props, skill.propsId, 0); });
}

// The hero who can still teach the skill, or null; only for lists that offer this.
const SkillInheritRow* tzHeroSkillList::offerFor(int skillId) const {
    // The conditions are asked again on each call, so a cell follows the unlocking of the function
    // and the state of the teacher when it is redrawn.
    if (!use.offersInherit || isLockNoTip(EFuncType::SkillInherit)) return nullptr;
    auto offer = std::ranges::find(heroSkillInherits, skillId, &SkillInheritRow::skillId);
    if (offer == heroSkillInherits.end() || !qnHeroTable[offer->id].released()) return nullptr;
    auto teacher = getHeroByTemplateId(offer->id);
    // A teacher the player doesn't own still makes an offer, so that the cell can lead to the ways
    // of getting that hero. Only an owned hero whose SkillInherit is END is ruled out.
    return teacher && teacher->SkillInherit == ECommonState::END ? nullptr : &*offer;
}

bool tzHeroSkillList::canLearn(int skillId) const {
    auto offer = offerFor(skillId);
    // Stricter than an offer: the teacher may be shown while learning is not possible yet. The
    // arrow, the badges and the count follow this answer.
    return offer && g_Self::kHeroHandler->skillCanActive(offer->id);
}

void tzHeroSkillList::showTeacher(Panel cell, const HeroSkillRow& skill) const {
    constexpr int Stars = 5;
    auto offer = offerFor(skill.id);
    cell.show("inherit", offer);
    if (!offer) return;
    auto teacher = getHeroByTemplateId(offer->id);
    cell.item("teacher").refreshAward(EResourceType::Hero, offer->id, 1, FaceOnly);
    // Stars beyond the fifth are cut off, so a teacher with seven shows five of five. A hero not
    // owned shows none.
    cell.stars("teacherStars", teacher ? std::min(teacher->HeroBaseInfo.Star, Stars) : 0, Stars);
    // Whether the tap opens the hero or the ways to get the hero is settled when the cell is
    // drawn, not at the tap.
    cell.onTap("teacher", [offer, teacher] { teacher ? showHeroDetailWnd(offer->id) : showHeroGetWay(offer->id); });
    cell.onTap("learn", [offer] { showHeroSkillInheritWnd(offer->id); });
    for (auto marked : {"slot", "learn"}) cell.badge(marked, [this, &skill] { return canLearn(skill.id); });
    // Replaces the count from showHead, which has already run for this cell.
    if (canLearn(skill.id)) cell.say("count", NoBook);
}
