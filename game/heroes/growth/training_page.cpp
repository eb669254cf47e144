// Training a hero's three main attributes up to their caps, and the breakthrough that raises the caps
#include "game/common/tables/hero_rules.h"
#include "game/common/window/bubble.h"
#include "game/common/window/message_box.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/growth/grow_panel.h"

constexpr int AsksAboveLevel = 5;  // up to this level, items are used without asking

static AwardInfo items(int kind, std::int64_t count) {
    // The id is 0 if the tables have no item of this kind.
    return {EResourceType::Item, itemsOfType[kind].empty() ? 0 : itemsOfType[kind].front()->id, count};
}
static std::int64_t ownedItems() { return getResourceByType(EResourceType::Item, items(EItemType::HeroXiulian, 0).Id); }
static std::int64_t ownedDiamonds() { return getResourceMoneyByType(EMoneyType::Diamond); }

// A point costs an item or, only if there are none left, a diamond.
static AwardInfo priceOf(std::int64_t points) {
    // A single item is enough to show the whole price in items: with 3 owned and 50 points
    // missing, the price reads 50 items, and trainWithItems later spends the 3.
    if (ownedItems()) return items(EItemType::HeroXiulian, points);
    return {EResourceType::Money, EMoneyType::Diamond, points};
}

static void trainWithItems(const HeroInfo& hero, std::int64_t points) {
    // Never asks for more than the player owns: 50 points with 20 items become a request for 20.
    // The caller has made sure that there is at least one item.
    GS_Hero_XiulianUpgrade_Req request{hero.HeroBaseInfo.TemplateId, int(std::min(points, ownedItems()))};
    // Sent at once if the items cover all points or the training level is still low. Otherwise the
    // player is told that 20 of 50 will be used, and nothing is sent without consent.
    if (request.Count == points || hero.Xiulian.Level <= AsksAboveLevel) return send(request);
    // "Training everything takes %d pearls. Use %d pearls now and train as far as they go?"
    showMessageBoxWnd(getStringTable(10327, points, request.Count), [request] { send(request); });
}

static void trainWithDiamonds(int templateId, std::int64_t points, bool all) {
    if (!ownedDiamonds()) return showVipWnd("");
    // Unlike items, diamonds are not spent without a question, even for one point.
    std::string question = getStringTable(all ? 10325 : 10326, points);  // "Spend %d diamonds to train ...?"
    if (ownedDiamonds() < points)
        question = getStringTable(10324, points, ownedDiamonds());  // "... as far as they go?"
    showMessageBoxWnd(question, [=] {
        // The balance is read again, since it may have changed while the question was open. With
        // 30 points and 12 diamonds the count is 12, and it doesn't fall below 1. The points must
        // be at least 1, because clamp needs a lower bound no greater than the upper.
        int count = int(std::clamp<std::int64_t>(ownedDiamonds(), 1, points));
        send(GS_Hero_XiulianUpgrade_Req{.TemplateId = templateId, .Count = count, .UseDiamond = 1});
    });
}

namespace {
class tzHeroDetailWnd_Xiliang : public GrowPage {
public:
    tzHeroDetailWnd_Xiliang(Panel layer, tzHeroDetailWnd& wnd) : GrowPage(layer, wnd) {
        onTap("trainOne", [this] { onUpgrade(false); });
        onTap("trainAll", [this] { onUpgrade(true); });
        onTap("breakThrough", [this] { onTupo(); });
    }

private:
    int level() const { return hero_->Xiulian.Level; }
    // Stops at the last level, so that nextRow and the cap of the next level can still be looked
    // up there.
    int nextLevel() const { return std::min(level() + 1, MAX_ROLE_LEVEL); }
    const HeroXiulianRow& nextRow() const { return qnHeroXiulianUpgradeTable(templateOf(*hero_).rarity, nextLevel()); }

    void draw() override {
        // Decides what the page offers: training while points are missing up to the caps, and the
        // breakthrough once there are none. The gains in the caps appear in all rows together, not
        // as each attribute fills up.
        std::int64_t missing = getXiulianMissing(*hero_);
        text("trainingLevel", "Lv.%d", level());
        slots("trained").fill(hero_->Xiulian.AttrList,
                              [&](Panel row, const AttrTriple& attr) { showAttribute(row, attr, !missing); });
        if (missing) refreshXilian(missing);
        else refreshTupo();
        for (auto button : {"trainOne", "trainAll", "breakThrough"})
            badge(button, [hero = hero_] { return g_Self::kHeroHandler->getHeroCanXiLian(*hero); });
    }

    void showAttribute(Panel row, const AttrTriple& attr, bool full) const {
        int cap = getXiulianCap(templateOf(*hero_), level(), attr.Attr);
        qnHeroHelper::setHeroAttrTip(row, attr.Attr);
        row.text("points", "%d/%d", std::int64_t(attr.Value), cap);
        row.bar("bar", attr.Value, cap);
        // What the breakthrough adds to this attribute: a cap of 120 now and 150 at the next level
        // give "+30".
        row.text("capGain", full ? format("+%d", getXiulianCap(templateOf(*hero_), nextLevel(), attr.Attr) - cap) : "");
    }

    void refreshXilian(std::int64_t missing) const {
        state("", "train");
        cost("trainOne", priceOf(1));
        cost("trainAll", priceOf(missing));
    }

    void refreshTupo() const {
        bool highest = level() >= MAX_ROLE_LEVEL;
        // The highest level is tested first, because nextRow then still returns the last row and
        // its hero level no longer matters. Below that, a hero at level 40 who needs 45 is
        // "early".
        state("", highest ? "highest" : base().Level < nextRow().heroLvl ? "early" : "full");
        if (highest) say("trainingLimit", 10323);             // "All breakthroughs done"
        else say("trainingLimit", 10314, nextRow().heroLvl);  // "Needs hero Lv.%d"
        cost("breakThrough", items(EItemType::HeroTupo, nextRow().cost));
    }

    void onUpgrade(bool all) const {
        std::int64_t points = all ? getXiulianMissing(*hero_) : 1;
        // Items or diamonds are chosen by the stock at the moment of the tap, by the same rule as
        // the price shown.
        if (ownedItems()) trainWithItems(*hero_, points);
        else trainWithDiamonds(base().TemplateId, points, all);
    }

    void onTupo() const {
        // The hero's level is checked before the items, so the player isn't asked for items that
        // couldn't be used yet.
        if (base().Level < nextRow().heroLvl) return g_Bubble.bubbleInfo(10328);  // "The hero's level is too low."
        if (afford(items(EItemType::HeroTupo, nextRow().cost))) send(GS_Hero_XiulianTupo_Req{base().TemplateId});
    }
};
}

std::unique_ptr<GrowPage> createHeroDetailXiliangPanel(Panel layer, tzHeroDetailWnd& wnd) {
    return std::make_unique<tzHeroDetailWnd_Xiliang>(layer, wnd);
}
