// A hero's stars: seven levels light up one by one, and the eighth step is the next star
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/percent.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/common/window/stars.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/growth/detail_wnd.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/tips/tips.h"

// The pause after each level that lights up, with one more before the page is redrawn. Three
// levels in a row therefore take four beats.
constexpr float Beat = 1.f / 6;
constexpr int UsualStars = 5;

namespace {
class tzHeroDetailWnd_Starup : public GrowPage {
public:
    tzHeroDetailWnd_Starup(Panel layer, tzHeroDetailWnd& wnd) : GrowPage(layer, wnd) {
        onTap("starUp", [this] { onStarUpgrade(); });
        onTap("starFast", [this] {
            // The fast way doesn't accept universal fragments, so it passes 0 and the hero's own
            // fragments must cover the price.
            if (affordStep(0)) send(GS_Hero_FastStarUpgrade_Req{base().TemplateId});
        });
    }

private:
    // Computed anew from the hero's present star and level on each call, so nothing here has to be
    // reset after an upgrade.
    StarCost price() const { return getHeroStarNeed(base().Star, base().StarLevel); }
    Panel node(int level) const { return panel(format("node%d", level)); }
    std::int64_t lacking() const {
        // A surplus counts as 0: a price of 30 with 12 owned leaves 18 lacking, with 50 owned
        // none.
        return std::max<std::int64_t>(0, price().frag - getResourceByType(EResourceType::HeroFrag, base().TemplateId));
    }

    // The universal fragments that would replace the missing ones
    std::optional<AwardInfo> standIns() const {
        int rarity = templateOf(*hero_).rarity;
        // Every rarity but SSR is mapped to the SR item here. The next check then turns away R and
        // below, so that only SR heroes make use of it.
        auto& kind = itemsOfType[rarity == ERarityType::SSR ? EItemType::SSRUniversalFrag : EItemType::SRUniversalFrag];
        if (!lacking() || rarity <= ERarityType::R || kind.empty()) return {};
        // The count is what the step lacks, not what the player owns. Whether enough are there is
        // for affordStep to decide.
        return AwardInfo{EResourceType::Item, kind.front()->id, lacking()};
    }
    std::int64_t ownedStandIns() const {
        // Returns the whole stock, which may exceed the need, or 0 where universal fragments don't
        // apply.
        auto items = standIns();
        return items ? getResourceByType(items->Type, items->Id) : 0;
    }

    bool celebrate(const HeroBaseInfo& before) override {
        if (!isChangedBy<GS_Hero_StarUpgrade_Ack, GS_Hero_FastStarUpgrade_Ack>()) return false;
        g_Audio->playSound(AudioDefine::UI_HERO_STAR);
        // A new star comes first, whichever of the two messages brought it, because the level then
        // belongs to the new star and can't be compared with the old one.
        if (base().Star > before.Star) {
            celebrateStar();
        } else if (isChangedBy<GS_Hero_FastStarUpgrade_Ack>()) {
            lightLevelsAfter(before.StarLevel);
            // True is returned only here, where lightLevelsAfter draws the page itself once the
            // last level is lit.
            return true;
        } else if (base().StarLevel > before.StarLevel && base().StarLevel < MaxStarLevel) {
            // A single step from level 2 to 3 sparks node 3. Reaching the last level sparks
            // nothing, because draw then leaves the levels for the step to the next star.
            playEffect(node(base().StarLevel), "spark");
        }
        return false;
    }

    void celebrateStar() {
        g_Audio->playSound(AudioDefine::UI_EQUIP_UPGRADE);
        beginInterlude().wait(Beat).then([this] {
            // The interlude ends before the star window opens and the hero's introduction starts.
            endInterlude();
            showHeroStarWnd(base());
            wnd_.moduleAvatar.introduce();
        });
    }

    void lightLevelsAfter(int reached) {
        Sequence& steps = beginInterlude();
        // Lights only what is new: going from level 2 to 5 lights 3, 4 and 5. Both ends are
        // clamped, so a negative start begins at node 1 and no node beyond the last is asked for.
        for (int level = std::max(reached, 0) + 1; level <= std::min(base().StarLevel, MaxStarLevel); ++level)
            steps.then([this, level] { light(level); }).wait(Beat);
        steps.wait(Beat).then([this] {
            endInterlude();
            // Until now only the nodes have changed. This brings the costs, the buttons and the
            // next node up to date.
            draw();
        });
    }

    void light(int level) const {
        node(level).state("", "reached");
        playEffect(node(level), "spark");
        g_Audio->playSound(AudioDefine::UI_ITEM_GET);
    }

    void draw() override {
        // With all levels reached but a star still to gain, both flags are false and the page
        // offers the star.
        bool highest = isStarMax(base()), levels = !highest && base().StarLevel < MaxStarLevel;
        state("", highest ? "highest" : levels ? "levels" : "star");
        show("starFast", levels && !lacking());
        // At the highest star the target is the present star, so refreshStar finds a gain of 0 and
        // leaves the gain text empty.
        if (levels) refreshLevel();
        else refreshStar(highest ? base().Star : base().Star + 1);
        if (!highest) showCosts(levels);
    }

    void refreshLevel() const {
        double rate = qnHeroRarityTable[templateOf(*hero_).rarity].rate;
        for (int level = 1; level <= MaxStarLevel; ++level) {
            auto [attr, points] = qnHeroStarUpgradeTable(base().Star, level).attr;
            // At level 3, nodes 1 to 3 are reached, node 4 is next, and the rest keep the plain
            // state.
            node(level).state("", level <= base().StarLevel ? "reached" : level == base().StarLevel + 1 ? "next" : "");
            // The fraction is dropped, not rounded: 15 points at a rate of 1.5 show as "+22".
            node(level).text("bonus", "+%d", int(points * rate));
            qnHeroHelper::setHeroAttrTip(node(level), attr);
        }
    }

    void refreshStar(int target) const {
        // The difference between two rates of the table: from 1.25 to 1.5 gives 0.25, shown as a
        // gain of 25 percent.
        double gain =
            qnHeroStarUpgradeTable(target, 0).mainAttrRate - qnHeroStarUpgradeTable(base().Star, 0).mainAttrRate;
        auto values = qnHeroHelper::getHeroAttributeTable(*hero_);
        part<Stars>("bigStars").show(base().Star, UsualStars, "icon/star", "icon/star_grey");  // visible at night
        slots("starAttrs").fill(std::array{EAttrType::AGI, EAttrType::INT, EAttrType::STR}, [&](Panel row, int attr) {
            qnHeroHelper::setHeroAttrTip(row, attr);
            row.text("value", formatMoney(values[attr]));
            row.text("gain", gain != 0 ? "+" + percent(gain * 100) : "");
        });
    }

    void showCosts(bool levels) const {
        showNeed(panel("soulNeed"), {EResourceType::Money, EMoneyType::HeroSoul, price().soul});
        showNeed(panel("fragNeed"), {EResourceType::HeroFrag, base().TemplateId, price().frag});
        if (levels) panel("fragNeed").item("thing").setShowGetWay(base().TemplateId, EGetWayType::Hero);
        // The row appears only if the player owns some universal fragments, even if too few. Where
        // they don't apply, the stock reads as 0 and the row is hidden.
        show("universalNeed", ownedStandIns() > 0);
        if (auto items = standIns()) showNeed(panel("universalNeed"), *items);
    }

    // If not, shows the player where to get what is missing.
    bool affordStep(std::int64_t universal) const {
        // Fragments are checked before souls, and only the first shortage is shown. With 18
        // lacking, 20 universal ones pass and 15 lead to the ways of getting the hero.
        if (lacking() > universal) showHeroGetWay(base().TemplateId);
        else if (!hasEnoughMoney(EMoneyType::HeroSoul, price().soul))
            showGetWayWnd(EResourceType::Money, EMoneyType::HeroSoul, price().soul);
        else return true;
        return false;
    }

    void onStarUpgrade() const {
        if (!affordStep(ownedStandIns())) return;
        int id = base().TemplateId;
        auto items = standIns();
        if (!items) return send(GS_Hero_StarUpgrade_Req{id});
        // "Use %s for the missing fragments?"
        showMessageNewBoxWnd(getStringTable(13131, getAwardName(items->Type, items->Id)), {},
                             [id] { send(GS_Hero_StarUpgrade_Req{.TemplateId = id, .UseUniversal = 1}); });
    }
};
}

std::unique_ptr<GrowPage> createHeroDetailWnd_StarupPanel(Panel layer, tzHeroDetailWnd& wnd) {
    return std::make_unique<tzHeroDetailWnd_Starup>(layer, wnd);
}
