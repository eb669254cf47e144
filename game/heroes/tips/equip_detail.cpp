/*
 * Fills a panel with the details of either a real piece or a bare table row. Both overloads
 * prepare a list of attributes for showTemplate(), which draws what the two cases share. A real
 * piece then gets its gem holes from showHoles(), while a row hides that section.
 */
#include "game/heroes/tips/equip_detail.h"

#include "game/common/text/attributes.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/equipment/gem_hole.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"

static void showTemplate(const Panel& detail, const EquipRow& equip, const std::vector<AttrTriple>& attrs) {
    detail.slots("attrs").fill(attrs, [](Panel row, const AttrTriple& attr) {
        qnHeroHelper::setHeroAttrTip(row, attr.Attr);
        // Rounds up, so 840.2 reads 841.
        row.text("value", std::int64_t(std::ceil(attr.Value)));
    });
    detail.show("fate", !equip.fateHero.empty());
    detail.slots("fateHeroes").fill(equip.fateHero, [](Panel place, int hero) {
        place.item("").refreshAward(EResourceType::Hero, hero, 0, {.name = false});
    });
    // Only the first attribute is shown, and front() is reached only if there is one.
    detail.text("fateAttr", equip.fateAttr.empty() ? "" : getAttrLine(equip.fateAttr.front()));
    showLine(detail, "text", equip.desc());
}

static void showHoles(const Panel& detail, const EquipInfo& piece, int heroTid) {
    constexpr std::array Indexes{1, 2, 3, 4, 5};
    detail.show("gems", piece.Quality >= EQuality::Purple && !isLockNoTip(EFuncType::EquipGem));
    detail.slots("holes").fill(Indexes, [&](Panel place, int index) {
        // Holes are found by their Index, not by their position in the list: a piece with holes 2
        // and 4 shows places 1, 3 and 5 shut.
        auto hole = std::ranges::find(piece.GemList, index, &GemHole::Index);
        bool open = hole != piece.GemList.end();
        place.show("socket", open);
        place.show("shut", !open);
        if (open) showSocket(place.panel("socket"), *hole);
        place.show("plus", false);  // gems can't be set here
        // Checking open first keeps the end iterator from being read. A tap on a shut or empty
        // hole does nothing.
        place.onTap("", [tip = GemTip{heroTid, piece, index, true}, filled = open && hole->GemTid] {
            if (filled) showGemTipsWnd(tip);
        });
    });
}

void showEquipDetail(const Panel& detail, const EquipInfo& piece, int heroTid) {
    showTemplate(detail, qnEquipTable[piece.TemplateId], piece.AttrInfo.MAttr);
    showHoles(detail, piece, heroTid);
}

void showEquipDetail(const Panel& detail, const EquipRow& equip) {
    std::vector<AttrTriple> attrs;
    // A row has no level of its own, so its growth is evaluated at 1.
    for (auto& growth : equip.mainAttr) attrs.push_back({growth.attr, growth.add, growth.at(1)});
    showTemplate(detail, equip, attrs);
    detail.show("gems", false);
}
