// The tooltip for heroes' icons and everything counted: moneys, items, props, boxes, gems, fragments and flags
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/money.h"
#include "game/common/window/quality.h"
#include "game/heroes/bag/box_preview.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/tips/tip_parts.h"

namespace {
// Draws the tooltip for a type and id, or for one particular hero. Both refresh() overloads meet
// in open(), which stores what is to be shown, and draw() then picks the method for its type.
// These methods work from the stored values, so the two update events can simply call draw()
// again. The constants at the end connect the window with showAwardTip and showHeroTip.
class tzTipCommonWnd : public qnBaseWnd {
public:
    tzTipCommonWnd() : qnBaseWnd("heroes/tips", TipOptions) {
        onTap("close", [this] { hide(); });
        onTap("getWay", [this] { onGetWay(); });
        onTap("introduce", [this] { showHeroIntroduceWnd(templateId); });
        // The owned amounts can change while the tooltip is open, so it is drawn afresh.
        for (Event<>* event : {&Event_Update_Money, &Event_Update_Data}) onEvent(*event, [this] { draw(); });
    }

    // The empty optional also removes a hero left from an earlier call.
    void refresh(int type, int id) { open(type, id, std::nullopt); }
    void refresh(const HeroBaseInfo& hero) { open(EResourceType::Hero, hero.TemplateId, hero); }

    void onTapOutside() override { hide(); }
    void onBackspace() override {
        if (madeForHero_.value_or(false)) hide();
    }

private:
    void open(int type, int id, std::optional<HeroBaseInfo> hero) {
        // Only the first call decides. A window first opened for a gem and used again for a hero
        // still ignores the back key.
        if (!madeForHero_) madeForHero_ = hero.has_value();
        awardType = type;
        templateId = id;
        hero_ = std::move(hero);
        draw();
    }

    // First hides everything except the head, so that nothing of the previous thing remains if this one is unknown.
    void draw() {
        for (auto id :
             {"kind", "owned", "cap", "marks", "attrs", "buff", "text", "skills", "box", "introduce", "getWay"})
            show(id, false);
        showAwardHead(*this, awardType, templateId);
        // Money leaves before the record check, so it is drawn whether or not getResourceRecord()
        // finds something.
        if (awardType == EResourceType::Money) return showMoney();
        // The cases below index their tables directly and rely on this check for a known id.
        if (!getResourceRecord(awardType, templateId)) return;
        // A type without a case here keeps just its head. A whole piece of equipment is treated
        // like its fragments.
        switch (awardType) {
            case EResourceType::Item:
            case EResourceType::Props: return showMaterial();
            case EResourceType::Box: return showBox(qnBoxTable[templateId]);
            case EResourceType::Flag: return showFlag(qnFlagTable[templateId]);
            case EResourceType::Gem: return showGem(qnGemTable[templateId]);
            case EResourceType::Hero: return showHero(qnHeroTable[templateId]);
            case EResourceType::HeroFrag: return showHeroFragment(qnHeroTable[templateId]);
            case EResourceType::Equip:
            case EResourceType::EquipFrag: return showEquipFragment(qnEquipTable[templateId]);
        }
    }

    std::int64_t owned() const { return getResourceByType(awardType, templateId); }

    // Also the base for showMoney(), which passes its own kind and then changes single lines.
    void showMaterial(int kind = 10059) {  // "Material"
        showLine(*this, "kind", getStringTable(kind));
        showLine(*this, "owned", getOwnedText(owned()));
        showLine(*this, "text", getAwardDesc(awardType, templateId));
        show("getWay");
    }

    void showMoney() {
        // Has to come first, since the lines below overwrite the "owned" line it sets.
        showMaterial(10056);  // "Currency"
        const VipRow& vip = qnVipTable[g_Self::getVipLevel()];
        // "Limit:"
        auto showCap = [this](int cap) { showLine(*this, "cap", getStringTable(10440) + std::to_string(cap)); };
        // Experience is shown without an amount.
        if (templateId == EMoneyType::RoleExp) showLine(*this, "owned", "");
        if (templateId == EMoneyType::Dice) showCap(vip.diceMax);
        if (templateId == EMoneyType::Tili) {
            // Two different limits apply here: the amount is set against MAX_TILI_RECOVER, while
            // the cap depends on the VIP level.
            showLine(*this, "owned", getOwnedText(owned(), MAX_TILI_RECOVER));
            showCap(vip.tiliMax);
        }
    }

    void showBox(const BoxRow& box) {
        showLine(*this, "kind", getBoxTypeName(box.type));
        showLine(*this, "owned",
                 box.type == EBoxType::ComposeBox ? getOwnedText(owned(), box.boxCost) : getOwnedText(owned()));
        showLine(*this, "text", box.desc());
        show("box");
        showBoxPreview(panel("box"), box.id);
    }

    void showFlag(const FlagRow& flag) {
        // Replaces the general head, because the quality of a flag depends on its stars; it is
        // shown with the stars it starts with.
        showTipHead(*this, flag.name(), flagStarRecords[flag.initStar].quality);
        showLine(*this, "text", flag.getSkillLabel(flag.initStar));
        show("getWay");
    }

    void showGem(const GemRow& gem) {
        showLine(*this, "owned", getOwnedText(owned()));
        show("attrs");
        showGemAttrs(slots("attrs"), gem.attr);
        show("buff", gem.buffId);
        // A buffId of 0 means no buff, and its description isn't asked for.
        if (gem.buffId) text("buffText", getBuffDesc(gem.buffId));
        showLine(*this, "text", gem.desc());
    }

    void showHero(const HeroRow& hero) {
        qnHeroHelper::setAvatarDescPath(*this, hero.id);
        // An owned hero is coloured by the quality level reached, a mere template by its rarity.
        // The icon and name of the owned hero follow after the head, so that they replace the
        // template's.
        showTipHead(*this, hero.name(),
                    hero_ ? qnColor::getHeroBand(hero_->QualityLevel) : getRarityQuality(hero.rarity));
        if (hero_) {
            item("icon").refreshHero(*hero_);
            setHeroName(part<Label>("name"), *hero_);
        }
        showLine(*this, "text", hero.intro().desc0());
        // Takes entries 1 and 2 of skillId and leaves out entry 0.
        std::array<int, 2> skills{hero.skillId[1], hero.skillId[2]};
        slots("skills").fill(skills, [](Panel place, int skill) {
            place.show("", qnHeroSkillTable.getRecord(skill));
            // The line above hides the place when the skill has no row, and refreshSkill() is then
            // skipped.
            if (place.root().visible) place.item("").refreshSkill(skill);
        });
        for (auto id : {"marks", "skills", "getWay"}) show(id);
        show("introduce", hero.rarity >= ERarityType::SR);
    }

    void showHeroFragment(const HeroRow& hero) {
        // The same need serves the count and the sentence: with 12 of 30, getOwnedText(12, 30) and
        // "30 fragments call ...".
        int need = getHeroComposeNeed(hero.id).frag;
        showTipHead(*this, hero.name(), getRarityQuality(hero.rarity));
        showLine(*this, "owned", getOwnedText(owned(), need));
        showLine(*this, "text", getStringTable(10580, need, hero.name()));  // "%d fragments call %s to your side."
    }

    void showEquipFragment(const EquipRow& equip) {
        int need = qnEquipQualityTable[equip.quality].composeFragNum;
        showTipHead(*this, equip.name(), equip.quality);
        // Counts fragments explicitly instead of calling owned(), which would count whole pieces
        // when awardType is Equip.
        showLine(*this, "owned", getOwnedText(getResourceByType(EResourceType::EquipFrag, equip.id), need));
        showLine(*this, "text", getStringTable(10581, need, equip.name()));  // "%d fragments make %s."
    }

    void onGetWay() const {
        if (awardType == EResourceType::Hero) showHeroGetWay(templateId);
        else showGetWayWnd(awardType, templateId, 0);
    }

    int awardType = -1, templateId = -1;
    std::optional<HeroBaseInfo> hero_;  // a hero somebody owns, not just a template
    std::optional<bool> madeForHero_;   // whether it was first opened for a hero; only then does the back key close it
};
}

// Initialising this constant registers the opener, so it happens with the other statics, before
// anyone can ask for a tooltip through it.
static const bool opensAward = showAwardTip.by([](int type, int id) { openWnd<tzTipCommonWnd>(type, id); });
static const bool opensHero = showHeroTip.by([](HeroBaseInfo hero) { openWnd<tzTipCommonWnd>(hero); });

// The sample takes the last box, so the table must not be empty.
WINDOW(tzTipCommonWnd, [] { showAwardTip(EResourceType::Box, qnBoxTable.records().back().id); })
