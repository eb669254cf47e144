/*
 * Turns hero data and table rows into the texts, icons, stars and colours that windows show. The
 * functions that fill a panel look up what they need by attribute or template id and use `explain`
 * to attach a text to the icons that can be tapped. Rounding of attributes is kept apart from the
 * drawing, so that a window can fetch the numbers and place them itself.
 */
#include "game/heroes/collection/hero_helper.h"

#include "engine/base/text.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"

// The tap comes long after this function has returned, so the handler holds its own copy of the
// text and a pointer to the button, not references to the parameters.
static void explain(Panel panel, std::string_view button, std::string text) {
    panel.onTap(button, [node = &panel.part(button), text] { showTextTip(text, node); });
}

namespace qnHeroHelper {

// With a divisor of 4, a value of 13 is 3.25, which becomes 3 if it is fixed and 4 if it is a
// share. The table has one number per attribute: if the list names an attribute twice, the later
// entry replaces the earlier one.
std::map<int, std::int64_t> getHeroAttributeTable(const std::vector<AttrTriple>& attrList, double divisor) {
    std::map<int, std::int64_t> table;
    for (auto& [attr, add, value] : attrList)
        table[attr] =
            add == EAttrAdditionType::Fixed ? roundHalfUp(value / divisor) : std::int64_t(std::ceil(value / divisor));
    return table;
}

void setHeroAttrTip(Panel row, int attrType) {
    row.picture("icon", getAttrIcon(attrType));
    row.text("name", getItemPropStr(attrType));
    explain(row, "", getAttrDesc(attrType));
}

void setAvatarDescPath(Panel header, int templateId) {
    constexpr int TypeTexts = 11617, ElementTexts = 13101;  // the texts of the types and elements follow these
    auto hero = qnHeroTable.getRecord(templateId);
    // For an unknown hero the header keeps whatever it showed before.
    if (!hero) return;
    auto& country = tzHeroCountryTable[hero->country];
    header.text("name", hero->name);
    header.quality("name", getRarityQuality(hero->rarity));
    header.picture("rarity", getHeroRarityPath(templateId));
    header.picture("country", country.icon);
    header.picture("arms", getHeroArmsIconPath(hero->armsType, hero->armsLevel));
    header.picture("element", getElementIconPath(hero->elementType));
    explain(header, "country", country.name);
    explain(header, "arms", getStringTable(TypeTexts + hero->armsType));
    // Text 13101 is itself the pattern, and the element names come right after it: element 2 puts
    // text 13103 into text 13101.
    explain(header, "element",
            getStringTable(13101, getStringTable(ElementTexts + hero->elementType)));  // "Element: %s"
}

void setAvatarTagPath(Panel tags, int templateId) {
    static constexpr int FirstCaption = 11651, Best = 3;
    auto& worth = qnHeroTable[templateId].intro().heroTag;
    // `index` starts at 0, so the third row gets the picture hero/worth3 and text 11653. Values
    // above 3 are drawn as 3 full stars.
    tags.slots("").fill(worth, [](Panel row, int stars, int index) {
        row.picture("icon", format("hero/worth%d", index + 1));
        row.stars("stars", std::min(stars, Best), Best);
        explain(row, "", getStringTable(FirstCaption + index));
    });
}

}

// A `qualityLevel` of 0 means the hero's own. If that is 0 as well, the plain Quality gives the
// colour and no step is shown. Otherwise exchangeHeroQuality splits the level into a colour and a
// step, and only a step other than 0 is added to the name.
void setHeroName(Label& label, const HeroBaseInfo& hero, int qualityLevel) {
    if (!qualityLevel) qualityLevel = hero.QualityLevel;
    auto [quality, step] = qualityLevel ? exchangeHeroQuality(qualityLevel) : HeroQuality{hero.Quality, 0};
    std::string name = qnHeroTable[hero.TemplateId].name;
    label.setText(step ? format("%s+%d", name, step) : name);
    setColorName(label, quality);
}

bool isKnownHero(int templateId) {
    bool known = qnHeroTable.getRecord(templateId);
    if (!known) warning("error hero template id: %d", templateId);
    return known;
}
