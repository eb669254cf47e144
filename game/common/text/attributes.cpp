#include "game/common/text/attributes.h"

#include "game/common/text/language.h"
#include "protocol/enums.h"

std::string getItemPropStr(int attrType) { return getConfigTable("language.heroAttrLang." + std::to_string(attrType)); }

std::string getAttrValueStr(const AttrTriple& attr) {
    const char* sign = attr.Value < 0 ? "" : "+";
    if (attr.Add == EAttrAdditionType::Percent) return format("%s%s%%", sign, attr.Value * 100);
    return format("%s%s", sign, attr.Value);
}

std::string getAttrLine(const AttrTriple& attr) { return getItemPropStr(attr.Attr) + " " + getAttrValueStr(attr); }
