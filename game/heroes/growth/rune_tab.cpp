/*
 * Shows the runes a hero wears in a circle, and next to it a list of runes to choose from, by
 * kind. A touch on a place in the circle is reported to the tab; choosing a kind lists the runes
 * that pass the filter and marks the place of that kind. refresh drops the filter list and then
 * calls update, which redraws and keeps the filter. Both set the hero that the handlers and the
 * list read, so one of them must run first.
 */
#include "game/heroes/growth/rune_tab.h"

#include "game/common/tables/hero_rules.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/hero_tips.h"
#include "game/heroes/runes/mowen_handler.h"
#include "game/heroes/runes/mowen_item.h"

static Ref<MowenInfo> wornRune(const HeroInfo& hero, int mowenType) {
    return g_Self::kHeroHandler->getHeroMowenByPos(hero.HeroBaseInfo.TemplateId, mowenType);
}

static auto unwornRunes(const HeroInfo& hero, int mowenType) {
    return g_Self::kMowenHandler->getUnHeroMowenList(mowenType, templateOf(hero).heroType);
}

tzHeroMowenComm::tzHeroMowenComm(Panel circle, std::function<void(int)> onTouch) : Panel(circle) {
    for (int type = EMowenType::Type1; type <= EMowenType::Type6; ++type) {
        slot(type).text("kind", changeRoman(type));
        // The rune is looked up at the touch, from the current hero_, so these handlers need no
        // renewal when the hero changes.
        slot(type).onTap("", [this, type, onTouch] {
            if (auto rune = wornRune(*hero_, type)) showMowenTipsWnd({.rune = rune});
            onTouch(type);
        });
    }
    onTap("runesOff", [this] { send(GS_Hero_MowenTakeoff_Req{hero_->HeroBaseInfo.TemplateId}); });
    onTap("runeAttrs", [this] { showHeroMowenAttrWnd(*hero_); });
}

void tzHeroMowenComm::refresh(const Ref<HeroInfo>& hero) {
    hero_ = hero;
    picture("runeHero", templateOf(*hero).icon);
    quality("runeHeroFrame", hero->HeroBaseInfo.Quality);
    for (int type = EMowenType::Type1; type <= EMowenType::Type6; ++type) showSlot(type);
    showSums();
    showSuitBonuses(slots("suitBadges"), g_Self::kMowenHandler->caclHeroMowenSuit(*hero));
}

void tzHeroMowenComm::refreshSelect(int mowenType) const {
    for (int type = EMowenType::Type1; type <= EMowenType::Type6; ++type) slot(type).show("chosen", type == mowenType);
}

void tzHeroMowenComm::showSlot(int mowenType) const {
    Panel place = slot(mowenType);
    auto rune = wornRune(*hero_, mowenType);
    // An empty place shows "add" if an unworn rune is found for it, otherwise its numeral. The
    // search is skipped when a rune is worn.
    bool couldWear = !rune && !unwornRunes(*hero_, mowenType).empty();
    int excellent = rune ? countExcellent(*rune) : 0;
    place.show("icon", bool(rune));
    if (rune) place.picture("icon", qnMowenTable[rune->TemplateId].icon);
    place.show("kind", !rune && !couldWear);
    place.show("add", couldWear);
    place.show("new", rune && rune->New);
    // A worn rune is asked about its own dot; an empty place has one if it could be filled.
    place.show("dot", rune ? g_Self::kMowenHandler->getMowenRed(*rune) : couldWear);
    place.text("level", rune ? getMowenLevelString(*rune) : "");
    place.show("excellence", excellent);
    place.text("excellent", "X%d", excellent);
}

void tzHeroMowenComm::showSums() const {
    // The set lists an attribute once, however many runes raise it, and sorts by number.
    std::set<int> raised;
    for (int type = EMowenType::Type1; type <= EMowenType::Type6; ++type)
        if (auto rune = wornRune(*hero_, type)) {
            raised.insert(rune->MainAttr.Attr);
            for (auto& sub : rune->SubAttrList) raised.insert(sub.SubAttr.Attr);
        }
    // Numbers outside the known attributes are dropped, so no row is made for them.
    std::erase_if(raised, [](int attr) { return attr < EAttrType::MinNum || attr > EAttrType::MaxNum; });
    show("sums", !raised.empty());
    slots("sums").fill(std::vector(raised.begin(), raised.end()), [this](Panel row, int attr) {
        qnHeroHelper::setHeroAttrTip(row, attr);
        row.text("value", getMowenTotalString(*hero_, attr, 2));
    });
}

// Members are built in the order of their declaration, so choice_ must be declared before kinds_,
// which is made from it.
tzHeroDetailWnd_Mowen::tzHeroDetailWnd_Mowen(Panel layer)
    : choice_(layer.panel("runeChoice")),
      kinds_(choice_.tabRow("kind", [this](int) { refreshSelectList(); })),
      circle_(layer.panel("runeCircle"), [this](int mowenType) { onTouch(mowenType); }) {
    for (int type = EMowenType::Type1; type <= EMowenType::Type6; ++type)
        kinds_.text(format("kind%d", type), changeRoman(type));
    choice_.onTap("runeFilter", [this] {
        showMowenFilterWnd(filter_, [this](const MowenFilter& chosen) {
            filter_ = chosen;
            refreshSelectList();
        });
    });
}

void tzHeroDetailWnd_Mowen::refresh(const Ref<HeroInfo>& hero) {
    filter_.filterList.clear();
    update(hero);
}

void tzHeroDetailWnd_Mowen::update(const Ref<HeroInfo>& hero) {
    hero_ = hero;
    circle_.refresh(hero);
    kinds_.selectTab("");
    for (int type = EMowenType::Type1; type <= EMowenType::Type6; ++type)
        kinds_.newTag(format("kind%d", type),
                      [hero, type] { return std::ranges::any_of(unwornRunes(*hero, type), &MowenInfo::New); });
}

void tzHeroDetailWnd_Mowen::refreshSelectList() {
    int heroTid = hero_->HeroBaseInfo.TemplateId;
    auto runes = g_Self::kMowenHandler->getBagMowenList(curSubTab(), heroTid);
    std::erase_if(runes, [this](auto& rune) { return !filter_.isFIt(*rune); });
    circle_.refreshSelect(curSubTab());
    choice_.show("noRunes", runes.empty());
    choice_.picture("runeFilter", getFilterPicture(filter_.isSet()));
    choice_.list("runeList").fill(runes, [heroTid](Panel cell, const Ref<MowenInfo>& rune, int index) {
        cell.root().id = format("choice%d", index + 1);
        showMowenChangeItem(cell, rune, heroTid);
    });
    // The list jumps to the top only when the hero or the kind has changed. From hero 7, kind 2 to
    // kind 3 it does; a new filter or an update that leaves the pair the same doesn't move it.
    std::pair now{heroTid, curSubTab()};
    if (std::exchange(listed_, now) != now) choice_.list("runeList").scrollTo(0);
}
