// How all windows show a hero's numbers and icons
#pragma once
#include "game/common/text/attributes.h"
#include "game/common/window/panel.h"
#include "protocol/hero.h"

namespace qnHeroHelper {

// By EAttrType, in whole numbers. Fixed values are rounded half up, shares are rounded up: battles rely on it.
std::map<int, std::int64_t> getHeroAttributeTable(const std::vector<AttrTriple>& attrList, double divisor = 1);
inline std::map<int, std::int64_t> getHeroAttributeTable(const HeroInfo& hero, double divisor = 1) {
    return getHeroAttributeTable(hero.AttrList, divisor);
}

inline void setAttributeString(Label& label, const AttrTriple& attr) { label.setText(getAttrLine(attr)); }

// Each fills the matching part: <heroAttr/>, <heroHeader/>, <heroTags/>. A tap on their icons explains them.
void setHeroAttrTip(Panel row, int attrType);
void setAvatarDescPath(Panel header, int templateId);
void setAvatarTagPath(Panel tags, int templateId);

}

// "Caesar+2" in the colour of the hero's quality, or of another quality step
void setHeroName(Label& label, const HeroBaseInfo& hero, int qualityLevel = 0);
// Lists and windows leave out heroes that are missing from the tables; this logs a warning for them.
bool isKnownHero(int templateId);
