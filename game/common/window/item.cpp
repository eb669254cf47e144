/*
 * Fills the cell that shows a thing, and the rows of such cells in a window. Every refresh passes
 * through clear(), which sets the frame and icon and hides the optional parts, and then turns on
 * what it needs; a part is created on first use and kept for later fills. The refreshes also store
 * what a tap should do, and action() chooses among these. PanelSlots supplies the places of a row,
 * creating more if the layout allows it, and can make them pop up one after another.
 */
#include "game/common/window/item.h"

#include "engine/scene/last_tap.h"
#include "engine/scene/layout/reader.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/panel.h"
#include "game/common/window/quality.h"

namespace {

constexpr float Whole = 90, Loose = 78;  // size of a portrait, which fills its frame, and of a thing inside it
constexpr Size Cell{104, 108};
constexpr float NameHeight = 52;
constexpr float LeastNumber = 20;  // on the screen, however small the cell

LayoutTag<tzItem> tag{"item", {{"tip", &tzItem::needTip}}, {.like = "button"}};

// One for each text size, as some languages have smaller texts.
const TextStyle& numberStyle() {
    // A map doesn't move its entries, so a reference returned earlier stays valid when another
    // size is added.
    static std::map<int, TextStyle> styles;
    auto [style, isNew] = styles.try_emplace(g_FontSizeAdd);
    if (isNew) layoutStyles().text("number", style->second);
    return style->second;
}

}

// The icon is the one part made here, so spriteIcon is never null, while the other parts are null
// until a fill needs them.
tzItem::tzItem() : Button(qnColor::getOtherFrameTex(1)), spriteIcon(&add<Sprite>()) {
    spriteIcon->position = {Cell.width / 2, Cell.height / 2 + 2};
}

// Every fill starts here, so that nothing of the last one remains.
void tzItem::clear(const std::string& frame, std::string_view icon, float iconSize) {
    setPicture(frame);
    spriteIcon->setPicture(icon);
    // Fits the longer side: a picture of 156 by 120 in a size of 78 gets 0.5. The 1 prevents a
    // division by zero when there is no picture.
    float scale = iconSize / std::max({1.f, spriteIcon->size().width, spriteIcon->size().height});
    spriteIcon->scale = {scale, scale};
    // A new optional part must be added to this list, or it would stay visible when the cell is
    // filled with something else.
    for (Node* part : std::initializer_list<Node*>{lbNum, lbName, lbLv, spriteRarity, spriteHeroType, spriteFrag,
                                                   nodeStar, scrollEffect})
        if (part) part->visible = false;
    // fadeOut() ends by hiding this.
    inside().visible = true;
    // Because of this, a refresh sets its tap action after clear(), and setShowGetWay() has to be
    // called after the refresh, not before.
    explain_ = getWay_ = nullptr;
    stale = true;
}

// A name makes the cell taller, so that nothing below has to leave room for it.
Size tzItem::measure() const { return {Cell.width, Cell.height + (lbName && lbName->visible ? NameHeight : 0)}; }
// The square lies above the name. With a name the height is 108 + 52 = 160 and the square starts
// at 52; without one it starts at 0.
Rect tzItem::body() const { return {0, size().height - Cell.height, Cell.width, Cell.height}; }

// Style, place, anchor and room count only when the label is created. Later calls change the text
// alone, and an empty text hides the label.
void tzItem::write(Label*& label, std::string_view text, Point place, Point anchor, Size room) {
    if (!label) {
        TextStyle style = numberStyle();
        const float atRest = layout ? layout->place.scale[1] : scale.y;  // the cell may just be popping up
        // A style of size 24 in a cell scaled by 0.5 would appear as 12. The factor 20 / 12 makes
        // it 40, which appears as 20. Larger texts keep their size.
        const float larger = std::max(1.f, LeastNumber / (style.size * atRest));
        style.size *= larger;
        label = &add<Label>("", style);
        label->anchor = anchor;
        label->position = place;
        label->setRoom({room.width, room.height * larger});
    }
    label->setText(text);
    label->visible = !text.empty();
}

// Unlike write(), this sets the place on each call, since the type mark of a hero moves depending
// on whether a rarity is shown.
void tzItem::mark(Sprite*& sprite, std::string_view picture, Point place, float scale) {
    if (!sprite) sprite = &add<Sprite>();
    sprite->setPicture(picture);
    sprite->scale = {scale, scale};
    sprite->position = place;
    sprite->visible = true;
}

void tzItem::setItemNumber(std::string_view text) { write(lbNum, text, {98, 8}, {1, 0}, {92, 32}); }
void tzItem::setItemLevel(std::string_view text) { write(lbLv, text, {98, 101}, {1, 1}, {60, 32}); }

void tzItem::showStars(int lit, int all) {
    if (!nodeStar) {
        nodeStar = &add<Stars>();
        nodeStar->position = {Cell.width / 2, 20};
        nodeStar->scale = {0.5f, 0.5f};
    }
    nodeStar->show(lit, all);
    nodeStar->visible = true;
}

void tzItem::refreshAward(int type, int id, const FormatValue& count, ItemShow show) {
    bool hero = type == EResourceType::Hero,
         fragment = type == EResourceType::HeroFrag || type == EResourceType::EquipFrag;
    clear(qnColor::getOtherFrameTex(getAwardQuality(type, id)), getAwardIconPath(type, id),
          hero || type == EResourceType::HeroFrag ? Whole : Loose);
    if (fragment) mark(spriteFrag, "image/tz_frame/frag_equip.png", {86, 90}, 0.5f);
    if (show.count && !hero) setItemNumber(formatMoney(count));
    if (show.name) {
        // Anchored by its top edge at 0, so the name hangs below the square, in the height that
        // measure() adds.
        write(lbName, getAwardName(type, id), {Cell.width / 2, 0}, {0.5f, 1}, {112, NameHeight});
        // write() created the label in the number style, perhaps enlarged. Setting the style on
        // each fill replaces that and follows the current g_FontSizeAdd: 2 gives size 22.
        TextStyle style = numberStyle();
        style.size = 20 + float(g_FontSizeAdd);
        style.align = TextStyle::Center;
        lbName->setStyle(style);
        lbName->setWrap(true);
    }
    if (show.rarity && (hero || type == EResourceType::HeroFrag))
        mark(spriteRarity, getHeroRarityPath(id), {22, 94}, 0.6f);
    if (show.effect && needScroll(type, id)) shine();
    // An award is only a type and an id, so a piece of equipment can't open the window of
    // refreshEquip(), which needs a whole EquipTip.
    explain_ = [=] {
        if (type == EResourceType::Equip) showEquipFragTipsWnd(id);
        else if (type == EResourceType::Mowen) showMowenTipsWnd({.templateId = id});
        else showAwardTip(type, id);
    };
}

void tzItem::refreshHero(const HeroBaseInfo& hero, bool rarity, bool type) {
    // AvatarId changes only the portrait. Rarity and type still come from TemplateId.
    int look = hero.AvatarId ? hero.AvatarId : hero.TemplateId;
    clear(hero.QualityLevel ? qnColor::getHeroFrameTex(hero.QualityLevel) : qnColor::getOtherFrameTex(hero.Quality),
          getHeroIconPath(look), Whole);
    setItemLevel(std::to_string(hero.Level));
    showStars(hero.Star);
    float top = 94;
    // The rarity takes 94 and leaves 66 for the type mark. Without a rarity, the type mark gets 94
    // itself.
    if (rarity) mark(spriteRarity, getHeroRarityPath(hero.TemplateId), {22, std::exchange(top, 66)}, 0.6f);
    auto& row = qnHeroTable[hero.TemplateId];
    if (type && row.armsType) mark(spriteHeroType, getHeroArmsIconPath(row.armsType, row.armsLevel), {18, top}, 0.5f);
    explain_ = [hero] { showHeroTip(hero); };
}

void tzItem::refreshBalanceHero(const HeroInfo& hero, double factor) {
    refreshHero(hero.HeroBaseInfo);
    // Replaces the explanation that refreshHero() has just set, so the order matters.
    explain_ = [=] { showTipHeroWnd(hero, false, factor); };
}

// Level 0 takes the frame from the hero's rarity, other levels from the row for that level. No
// explanation is set, so a tap does nothing unless the caller adds an action.
void tzItem::refreshNpc(const HeroRow& hero, int level) {
    int step = level ? qnNpcShowTable[level].qualityLvl : qnHeroRarityTable[hero.rarity].qualityLvl;
    clear(qnColor::getHeroFrameTex(step), hero.icon, Whole);
}

void tzItem::refreshHeroFrag(int type, int id, bool stars, bool name) {
    refreshAward(type, id, "", {.name = name, .count = false});
    if (auto hero = stars ? qnHeroTable.getRecord(id) : nullptr) showStars(hero->star);
    // Has to follow refreshAward(), whose clear() would empty it again. It also takes precedence
    // over the explanation set there.
    setShowGetWay(id, EGetWayType::Hero);
}

void tzItem::refreshEquip(const EquipTip& tip) {
    const EquipInfo& equip = tip.equip;
    clear(qnColor::getOtherFrameTex(equip.Quality), getEquipIconPath(equip.TemplateId), Loose);
    setItemLevel(std::to_string(equip.Level));
    if (equip.Star > 0 && equip.Quality >= EQuality::Purple) {
        // Creates the row of stars if needed and makes it visible, which showEquip() relies on.
        showStars(0);
        nodeStar->showEquip(equip.Star);
    }
    explain_ = [tip] { showEquipTipsWnd(tip); };
}

// An unknown skill gets the frame of quality 1 and no explanation.
void tzItem::refreshSkill(int skillId) {
    auto skill = qnHeroSkillTable.getRecord(skillId);
    clear(qnColor::getSkillFrameByQuality(skill ? skill->quality : 1), getSkillIconPath(skillId), Whole);
    if (skill) explain_ = [skillId] { showTipSkillCommWnd({skillId}); };
}

void tzItem::refreshOther(std::string_view icon, std::string_view text) {
    clear(qnColor::getOtherFrameTex(EQuality::Golden), icon, Loose);
    setItemNumber(text);
}

// For a hero, `need` is ignored. Otherwise `need` replaces `id` altogether, and without it `id` is
// taken as that of an Item with an amount of 0.
void tzItem::setShowGetWay(int id, int getWayType, std::optional<AwardInfo> need) {
    getWay_ = [=] {
        if (getWayType == EGetWayType::Hero) showHeroGetWay(id);
        else if (need) showGetWayWnd(need->Type, need->Id, need->Count);
        else showGetWayWnd(EResourceType::Item, id, 0);
    };
}

// A cell without an action leaves touches to its container, such as a row that can be selected.
bool tzItem::onTouchBegan(const Touch& touch) { return action() && Button::onTouchBegan(touch); }

// The caller's onTap comes first, then the way to get more, then the explanation. needTip switches
// off only the last.
std::function<void()> tzItem::action() {
    if (onTap) return onTap;
    if (getWay_) return getWay_;
    return needTip ? explain_ : nullptr;
}

void tzItem::fadeOut(float seconds) {
    opacity = 1;
    // A second call drops the fade under way and starts again from full opacity. fadeOut(0.5f)
    // hides the cell after 1.4 seconds.
    stopActions();
    run(sequence(delay(0.9f), fadeTo(seconds, 0), call([this] { inside().visible = false; })));
}

bool tzItem::needScroll(int type, int id) {
    auto record = getResourceRecord(type, id);
    // Things without a record get -1. Types that the switch doesn't name, such as Props or Flag,
    // don't shine.
    int quality = record ? record->quality : -1;
    switch (type) {
        case EResourceType::Hero:
        case EResourceType::HeroFrag: return true;
        case EResourceType::Money: return id == EMoneyType::Diamond || id == EMoneyType::BarGeneral;
        case EResourceType::EquipFrag: return quality > EQuality::Golden;
        case EResourceType::Equip: return quality > EQuality::Purple;
        case EResourceType::Item:
        case EResourceType::Box:
        case EResourceType::Gem: return quality >= EQuality::Golden;
    }
    return false;
}

// A light runs round the frame, with a pulsing aura behind it.
void tzItem::shine() {
    // Built once. Later fills only hide it and show it again.
    if (!scrollEffect) {
        scrollEffect = &add();
        scrollEffect->setSize(Cell);
        scrollEffect->position = {Cell.width / 2, Cell.height / 2};
        scrollEffect->setOrder(-1);
        auto& aura = scrollEffect->add<Sprite>("ui/focus");
        aura.setSize({Cell.width + 44, Cell.height + 40});
        aura.position = scrollEffect->position;
        aura.run(forever(sequence(fadeTo(0.7f, 0.45f, Ease::Sine), fadeTo(0.7f, 1, Ease::Sine))));
        for (int i = 0; i < 2; ++i) {
            auto& spark = scrollEffect->add<Sprite>("effect/spark");
            spark.blend = Canvas::Add;
            spark.setSize({52, 52});
            Point corners[] = {{4, 8}, {4, 104}, {100, 104}, {100, 8}};
            spark.position = corners[i * 2];
            std::vector<Act> way;
            // Spark 0 visits corners 1, 2, 3, 0 and spark 1 visits 3, 0, 1, 2, so they stay
            // opposite each other. Each ends where it began, so the loop repeats without a jump.
            for (int k = 1; k <= 4; ++k) way.push_back(moveTo(0.45f, corners[(i * 2 + k) % 4]));
            spark.run(forever(all(std::move(way), true)));
        }
    }
    scrollEffect->visible = true;
}

tzItem& Panel::item(std::string_view id) const { return part<tzItem>(id); }

// Returns at most `count` places and hides the rest for later fills. With 8 places and a count of
// 3, it returns 3 and hides 5.
std::vector<Node*> PanelSlots::take(std::size_t count) const {
    auto list = places.children();
    std::erase_if(list, [](Node* node) { return !node->layout; });  // nodes added by code aren't slots
    auto& element = places.layout;
    // Only a container with a repeat of 1 and a single child can grow, by copies of that child.
    // Any other keeps its places, so the list may be shorter than `count`.
    while (element && element->repeat == 1 && element->children.size() == 1 && list.size() < count)
        list.push_back(&places.adopt(makeLayout(element->children[0])));
    for (std::size_t i = 0; i < list.size(); ++i) {
        noteRefill(*list[i]);
        Panel(*list[i]).reset();
        list[i]->visible = i < count;
    }
    // Cut only after the loop, which has to reach the surplus places to hide them.
    list.resize(std::min(list.size(), count));
    return list;
}

void PanelSlots::fill(const AwardList& awards) const { fill(awards, ItemShow{.name = false}); }
void PanelSlots::fill(const AwardList& awards, const ItemShow& show) const {
    fill(awards, [&](Panel place, const AwardInfo& award) { place.item("").refreshAward(award, show); });
}

// Call it after the fill, as hidden places are skipped. The wait grows before each place: with
// `each` 0.1 and `wait` 0.2, they start at 0.3, 0.4 and so on.
void PanelSlots::appear(float each, float wait) const {
    for (Node* place : places.children()) {
        if (!place->layout || !place->visible) continue;
        // Taken from the layout, because the current scale may be that of an earlier jump still
        // under way.
        Point full{place->layout->place.scale[0], place->layout->place.scale[1]};
        auto* flash = place->findAs<Sprite>("flash");
        if (!flash) {
            flash = &place->add<Sprite>("effect/glow");
            flash->id = "flash";
            flash->blend = Canvas::Add;
            flash->setOrder(1);
        }
        flash->visible = false;
        flash->opacity = 1;
        flash->scale = {0.6f, 0.6f};
        place->opacity = 0;
        place->scale = full * 0.3f;
        wait += each;
        // The centre is read when the delay ends, as the place may not have been laid out yet when
        // this is called.
        flash->run(sequence(delay(wait), call([place, flash] { flash->position = place->rect().center(); }), ::show(),
                            together(scaleTo(0.35f, 1.6f, Ease::Out), fadeTo(0.35f, 0)), ::show(false)),
                   "flash");
        // Stretches up, squashes, then settles at the full scale, in 0.36 seconds altogether.
        auto jump = sequence(scaleTo(0.14f, {full.x * 0.95f, full.y * 1.3f}, Ease::Out),
                             scaleTo(0.1f, {full.x * 1.15f, full.y * 0.88f}), scaleTo(0.12f, full, Ease::BackOut));
        place->run(sequence(delay(wait), together(fadeTo(0.08f, 1), std::move(jump))), "appear");
    }
}
