/*
 * Builds an attribute's label from its translated name and its signed amount.
 */
#include "game/common/text/attributes.h"

#include "game/common/text/language.h"
#include "game/common/text/percent.h"
#include "protocol/enums.h"

std::string getItemPropStr(int attrType) { return getConfigTable("language.heroAttrLang." + std::to_string(attrType)); }

std::string getAttrValueStr(const AttrTriple& attr) {
    // A negative number brings its own minus; percentages are held as fractions, 0.075 for 7.5%.
    return (attr.Value < 0 ? "" : "+") +
           (attr.Add == EAttrAdditionType::Percent ? percent(attr.Value * 100) : decimal(attr.Value));
}

std::string getAttrLine(const AttrTriple& attr) { return getItemPropStr(attr.Attr) + " " + getAttrValueStr(attr); }
