// How every window shows a hero's numbers and marks.
#pragma once
#include "game/common/text/attributes.h"
#include "game/common/window/panel.h"
#include "protocol/hero.h"

namespace qnHeroHelper {

// By EAttrType, in whole numbers. Fixed values round half up and shares round up: battles rely on it.
std::map<int, std::int64_t> getHeroAttributeTable(const std::vector<AttrTriple>& attrList, double divisor = 1);
inline std::map<int, std::int64_t> getHeroAttributeTable(const HeroInfo& hero, double divisor = 1) {
    return getHeroAttributeTable(hero.AttrList, divisor);
}

inline void setAttributeString(Label& label, const AttrTriple& attr) { label.setText(getAttrLine(attr)); }

// Each fills the part of that name: <heroAttr/>, <heroHeader/> and <heroTags/>. Their signs explain themselves at a tap.
void setHeroAttrTip(Panel row, int attrType);
void setAvatarDescPath(Panel header, int templateId);
void setAvatarTagPath(Panel tags, int templateId);

}

// "Caesar+2" in the colour of his quality, or of another step of it.
void setHeroName(Label& label, const HeroBaseInfo& hero, int qualityLevel = 0);
// A list or window that can't tell what a hero looks like leaves him out; this says so in the log.
bool isKnownHero(int templateId);
