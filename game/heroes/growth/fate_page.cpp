// A hero's bonds. Each links the hero to a partner, and grows with the stars of whichever of the two has fewer.
#include "game/common/tables/hero_rules.h"
#include "game/common/text/percent.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/growth/detail_wnd.h"

constexpr int HighestFate = 8;

// As in Star 3:Agility+10%
static std::string bonusLine(const HeroFateRow& fate, int star) {
    // getFateGrowth gives a fraction, while percent takes whole percents: a growth of 0.1 is
    // passed on as 10 and reads 10%.
    return format("%s:%s+%s", getStringTable(10801, star), getItemPropStr(fate.attrType),  // "Star %d"
                  percent(getFateGrowth(star) * 100));
}

// Draws an owned hero from its own data, without the level, and any other from its template,
// greyed and without a name.
static void showFace(tzItem& face, int templateId) {
    auto hero = getHeroByTemplateId(templateId);
    face.grey = !hero;
    if (!hero) return face.refreshAward(EResourceType::Hero, templateId, 0, {.name = false});
    face.refreshHero(hero->HeroBaseInfo);
    face.setItemLevel("");
}

// Used by the rows of the page and by the window, so both layouts need a "raise" button. At star 0
// the bond isn't active yet and the button offers to activate it; at 8 it disappears.
static void showFateButton(Panel panel, const HeroInfo& hero, const HeroFateRow& fate) {
    int star = getFateStar(hero, fate.id);
    panel.show("raise", star < HighestFate);
    panel.say("raise", star ? 11377 : 10166);  // "Raise stars", "Activate"
    panel.part("raise").grey = !g_Self::kHeroHandler->getHeroCanFate(hero, fate.id);
}

namespace {
class tzHeroFateupWnd : public qnBaseWnd {
public:
    tzHeroFateupWnd() : qnBaseWnd("heroes/hero_fateup") {
        onTap("raise", [this] { onStar(); });
        onEvent(Event_Update_Data, [this] { refresh(fate_->id); });
    }

    void refresh(int id) {
        const HeroFateRow& fate = qnFateHeroTable[id];
        fate_ = &fate;
        hero_ = getHeroByTemplateId(fate.hid);
        if (!hero_) return hide();
        showFace(item("hero"), fate.hid);
        showFace(item("partner"), fate.tid);
        // Row index 0 stands for star 1. With the bond at star 3, the rows of index 0 to 2 are
        // marked as reached, and index 3, which shows star 4, isn't.
        slots("steps").fill(kHeroBaseTable->fateHeroGrowth, [&](Panel row, double, int index) {
            row.text("bonus", bonusLine(fate, index + 1));
            row.state("", index < getFateStar(*hero_, fate.id) ? "reached" : "");
        });
        showFateButton(*this, *hero_, fate);
    }

private:
    // Sends the request or tells what is in the way. An active bond at star 3 asks for star 4. For
    // an inactive one, the function lock is checked if the partner is owned; without the partner,
    // the tap does nothing.
    void onStar() const {
        int star = getFateStar(*hero_, fate_->id);
        if (g_Self::kHeroHandler->getHeroCanFate(*hero_, fate_->id)) sendFateActive(*hero_, fate_->id);
        else if (star) g_Bubble.bubbleInfo(10321, star + 1);  // "Opens when the hero has %d stars."
        else if (getHeroByTemplateId(fate_->tid)) isLockAndTip(EFuncType::HeroFate);
    }

    const HeroFateRow* fate_ = nullptr;
    Ref<HeroInfo> hero_;
};

class tzHeroDetailWnd_Fate : public GrowPage {
public:
    using GrowPage::GrowPage;

private:
    void draw() override {
        slots("fates").fill(getHeroFateRecord(base().TemplateId),
                            [this](Panel row, const HeroFateRow* fate, int index) {
                                row.root().id = format("fate%d", index + 1);
                                showFate(row, *fate);
                            });
    }

    // An inactive bond shows what it would give at once.
    void showFate(Panel row, const HeroFateRow& fate) const {
        auto partner = getHeroByTemplateId(fate.tid);
        int star = getFateStar(*hero_, fate.id);
        // A missing partner counts with the star listed for its rarity, so that a bonus can still
        // be previewed.
        int partnerStar = partner ? partner->HeroBaseInfo.Star : qnHeroRarityTable[qnHeroTable[fate.tid].rarity].star;
        row.state("", partner ? "" : "lacking");
        showFace(row.item("partner"), fate.tid);
        row.text("name", qnHeroTable[fate.tid].name);
        // An inactive bond has star 0, so the lower of both heroes' stars is used: 5 and 3 preview
        // the bonus of star 3.
        row.text("bonus", bonusLine(fate, star ? star : std::min(base().Star, partnerStar)));
        row.stars("stars", star);
        row.show("max", star >= HighestFate);
        showFateButton(row, *hero_, fate);
        // The handlers from here on outlive this call. They keep fate by reference, so it must
        // refer to a lasting table row, not to a local copy.
        row.badge("raise", [hero = hero_, &fate] { return g_Self::kHeroHandler->getHeroCanFate(*hero, fate.id); });
        for (auto button : {"raise", "details"}) row.onTap(button, [this, &fate] { onStar(fate); });
        // The partner's stars may be what holds the bond back, hence the jump to its star tab.
        row.onTap("link", [this, &fate] {
            wnd_.goTo(fate.tid);
            wnd_.choose(EGrowTab::Star);
        });
    }

    void onStar(const HeroFateRow& fate) const {
        if (g_Self::kHeroHandler->getHeroCanFate(*hero_, fate.id)) sendFateActive(*hero_, fate.id);
        else openWnd<tzHeroFateupWnd>(fate.id);
    }
};
}

std::unique_ptr<GrowPage> createHeroFateDetailPanel(Panel layer, tzHeroDetailWnd& wnd) {
    return std::make_unique<tzHeroDetailWnd_Fate>(layer, wnd);
}

WINDOW(tzHeroFateupWnd, [] { openWnd<tzHeroFateupWnd>(qnFateHeroTable.begin()->id); })
