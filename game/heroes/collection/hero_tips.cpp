/*
 * Builds the small windows that explain attributes, abilities, runes and quality steps. The
 * constructors fill what is the same for all heroes, such as icons and names, and `refresh` then
 * writes the values of the hero or ability given to openWnd. Rows of attributes all go through
 * showAttrs, which gives them their numbers. Two of the helpers, showHeroStep and
 * getMowenTotalString, are also open to other windows.
 */
#include "game/heroes/collection/hero_tips.h"

#include "game/common/tables/hero_rules.h"
#include "game/common/text/percent.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/growth/skill_list.h"

using namespace qnHeroHelper;

// The container has one row per attribute, from 1 on.
static void showAttrs(Node& rows, const std::function<void(Panel row, int attr)>& show) {
    // Attributes are matched to rows by position alone, so the rows in the layout must stand in
    // the order of the attribute numbers. The row also gets an id with its number, such as attr3.
    int attr = EAttrType::MinNum;
    for (Node* row : rows.children()) {
        row->id = format("attr%d", attr);
        show(Panel(*row), attr++);
    }
}

static void showHeroValues(Node& rows, const HeroInfo& hero) {
    auto values = getHeroAttributeTable(hero);
    // Indexing the map adds a 0 for an attribute the hero lacks, so its row shows a zero instead
    // of an old value.
    showAttrs(rows, [&](Panel row, int attr) { row.text("value", formatMoney(values[attr])); });
}

// Frame and name follow `qualityLevel`, not the hero's current step, so the same hero can be drawn
// as it is now and as it will be.
void showHeroStep(Panel column, const HeroBaseInfo& hero, int qualityLevel) {
    column.picture("frame", qnColor::getHeroFrameTex(qualityLevel));
    column.picture("icon", getHeroIconPath(hero.AvatarId));
    setHeroName(column.part<Label>("name"), hero, qualityLevel);
}

// Fixed values and shares are summed separately over the main and sub attributes of all worn
// runes. A fixed sum of 120 and a share of 0.125 with one decimal place give "120+12.5%".
std::string getMowenTotalString(const HeroInfo& hero, int attrType, int places) {
    double fixed = 0, share = 0;
    auto add = [&](const AttrTriple& attr) {
        // The conditional picks one of the two variables themselves, so += changes that sum.
        if (attr.Attr == attrType) (attr.Add == EAttrAdditionType::Fixed ? fixed : share) += attr.Value;
    };
    for (auto& worn : hero.MowenList) {
        if (!worn.Mowen || !g_VersionMgr::isOpen_Mowen()) continue;
        add(worn.Mowen->MainAttr);
        for (auto& sub : worn.Mowen->SubAttrList) add(sub.SubAttr);
    }
    std::string raised = percent(share * 100, places);
    // This comes first so that a hero without any bonus, or with runes still closed, gets the
    // fixed "0" and not a percentage.
    if (share == 0) return formatMoney(fixed);
    return fixed == 0 ? raised : formatMoney(fixed) + "+" + raised;
}

namespace {
// One window serves two purposes: `runes` decides whether the rows show the hero's complete
// attributes or only what the runes add. The icons, names and tips are the same for both and are
// set just once.
class tzHeroAttrDetailWnd : public qnBaseWnd {
public:
    tzHeroAttrDetailWnd() : qnBaseWnd("heroes/hero_attr_detail") { showAttrs(part("attrs"), setHeroAttrTip); }
    void refresh(const HeroInfo& hero, bool runes) {
        if (!runes) return showHeroValues(part("attrs"), hero);
        showAttrs(part("attrs"), [&](Panel row, int attr) { row.text("value", getMowenTotalString(hero, attr, 1)); });
    }
};

class tzHeroAttrWnd : public qnBaseWnd {
public:
    tzHeroAttrWnd() : qnBaseWnd("heroes/hero_attr") {
        showAttrs(part("names"), [](Panel row, int attr) {
            row.picture("icon", getAttrIcon(attr));
            row.text("name", getItemPropStr(attr) + ":");
        });
    }
};

class tzHeroAbilitySkillTipWnd : public qnBaseWnd {
public:
    tzHeroAbilitySkillTipWnd() : qnBaseWnd("heroes/ability_tip") {}
    void refresh(const HeroAbilityRow& ability) {
        picture("icon", ability.icon);
        text("name", ability.name);
        text("desc", ability.desc);
        show("buff", ability.showbuff);
        showBuffButton(panel("buff"), ability.showbuff);
    }
};

class tzHeroJinjieGrowWnd : public qnBaseWnd {
public:
    tzHeroJinjieGrowWnd() : qnBaseWnd("heroes/hero_jinjiegrow") { showAttrs(part("attrs"), setHeroAttrTip); }
    void refresh(const HeroInfo& hero) {
        auto& row = templateOf(hero);
        int step = hero.HeroBaseInfo.QualityLevel;
        // The growth is the difference between the rates of two neighbouring steps: from 1.10 to
        // 1.25 it is 0.15, shown as 15%. It is one rate for the hero, so all rows show the same
        // figure. Where the next row brings no higher rate, the gain is hidden.
        double growth = qnHeroQualityTable(row.qualityId, step + 1).mainAttrRate -
                        qnHeroQualityTable(row.qualityId, step).mainAttrRate;
        showHeroValues(part("attrs"), hero);
        showAttrs(part("attrs"), [&](Panel line, int) {
            line.show("gain", growth > 0);
            line.text("growth", percent(growth * 100));
        });
        showHeroStep(panel("now"), hero.HeroBaseInfo, step);
        // The step is capped at the maximum of the hero's rarity, so at the last step both columns
        // show the same.
        showHeroStep(panel("next"), hero.HeroBaseInfo, std::min(step + 1, qnHeroRarityTable[row.rarity].qualityMax));
    }
};
}

void showHeroAttrDetailWnd(const HeroInfo& hero) { openWnd<tzHeroAttrDetailWnd>(hero, false); }
void showHeroMowenAttrWnd(const HeroInfo& hero) { openWnd<tzHeroAttrDetailWnd>(hero, true); }
void showHeroAttrWnd() { openWnd<tzHeroAttrWnd>(); }
void showHeroAbilitySkillTipWnd(const HeroAbilityRow& ability) { openWnd<tzHeroAbilitySkillTipWnd>(ability); }
void showHeroJinjieGrowWnd(const HeroInfo& hero) {
    // The window reads the hero's quality and rarity from the tables, so a hero missing there is
    // turned away before it opens.
    if (isKnownHero(hero.HeroBaseInfo.TemplateId)) openWnd<tzHeroJinjieGrowWnd>(hero);
}

// The sample is the player's first hero, so HeroList must not be empty here.
WINDOW(tzHeroAttrDetailWnd, [] { showHeroAttrDetailWnd(*g_GameData::HeroList->at(0)); })
WINDOW(tzHeroAttrWnd, showHeroAttrWnd)
WINDOW(tzHeroAbilitySkillTipWnd, [] {
    // The ability with the highest showbuff is taken so that the sample shows the buff button, if
    // any ability has one.
    showHeroAbilitySkillTipWnd(*std::ranges::max_element(qnHeroAbilityOtherTable, {}, &HeroAbilityRow::showbuff));
})
WINDOW(tzHeroJinjieGrowWnd, [] { showHeroJinjieGrowWnd(*g_GameData::HeroList->at(0)); })
