// Promoting a hero through the steps of quality, from colour to colour
#include "game/common/tables/hero_rules.h"
#include "game/common/window/item.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/hero_tips.h"
#include "game/heroes/growth/detail_wnd.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/tips/tips.h"

namespace {
class tzHeroDetailWnd_Jinjie : public GrowPage {
public:
    tzHeroDetailWnd_Jinjie(Panel layer, tzHeroDetailWnd& wnd) : GrowPage(layer, wnd) {
        onTap("promote", [this] { promote(); });
        onTap("qualityInfo", [this] { showHeroJinjieGrowWnd(*hero_); });
    }

private:
    // There must be a next step: draw returns at the last one before it asks for this row.
    const HeroQualityRow& nextStep() const {
        return qnHeroQualityTable(templateOf(*hero_).qualityId, base().QualityLevel + 1);
    }

    bool celebrate(const HeroBaseInfo& before) override {
        constexpr float AfterFlash = 1.f / 3;
        // Only a promotion that reaches a new colour is celebrated, and only if the server's
        // answer caused this refresh. Steps within a colour are just redrawn.
        bool promoted = isChangedBy<GS_Hero_QualityUpgrade_Ack>() && base().QualityLevel > before.QualityLevel;
        if (promoted && changeColor(base().QualityLevel))
            beginInterlude().wait(AfterFlash).then([this] {
                showShowHeroJinjieWnd(base().TemplateId);
                endInterlude();
                wnd_.moduleAvatar.introduce();
            });
        // False lets refresh draw at once, so the page already shows the new step while the
        // interlude waits.
        return false;
    }

    void draw() override {
        int step = base().QualityLevel, last = qnHeroRarityTable[templateOf(*hero_).rarity].qualityMax;
        showHeroStep(panel("now"), base(), step);
        // At the last step, both panels show that same step.
        showHeroStep(panel("next"), base(), std::min(step + 1, last));
        if (step >= last) {
            state("", "highest");
            return say("qualityLimit", 10299);  // "Highest quality reached"
        }
        state("", base().Level < nextStep().heroLvl ? "early" : "");
        say("qualityLimit", 10329, nextStep().heroLvl);  // "Needs Lv.%d"
        showNeeds(slots("qualityNeeds"), nextStep().costList);
        showComingSkill();
    }

    // The last skill that the next colour unlocks
    void showComingSkill() const {
        auto& opensAt = templateOf(*hero_).skillLvl;
        // At quality 3, band is 4. If slots 3 and 4 both open there, the loop goes on after slot 3
        // and keeps slot 4.
        int band = base().Quality + 1;
        std::optional<int> coming;
        for (int index = 1; index <= std::ssize(opensAt); ++index) {
            auto slot = std::ranges::find(hero_->SkillList, index, &HeroSkillInfo::Index);
            // opensAt counts from 0 and slots count from 1. Its entry is turned into a colour
            // before it is compared with band.
            if (slot != hero_->SkillList.end() && exchangeHeroQuality(opensAt[index - 1]).quality == band)
                coming = slot->SkillId;
        }
        show("coming", coming.has_value());
        if (!coming) return;
        // Skill 0 marks a slot with no skill in it. That is why coming is an optional: empty means
        // that no slot opens at all.
        if (*coming) item("comingSkill").refreshSkill(*coming);
        else item("comingSkill").refreshOther("ui/plus", "");       // a free slot
        say("comingText", 10312, qnColor::getItemColorDesc(band));  // "Opens when the hero reaches %s quality."
        quality("comingText", band);
    }

    void promote() const {
        // The level comes first: while it is too low, the costs aren't even looked at.
        if (base().Level < nextStep().heroLvl) return g_Bubble.bubbleInfo(10328);  // "The hero's level is too low."
        if (affordAll(nextStep().costList)) send(GS_Hero_QualityUpgrade_Req{base().TemplateId});
    }
};
}

std::unique_ptr<GrowPage> createHeroDetailJinjiePanel(Panel layer, tzHeroDetailWnd& wnd) {
    return std::make_unique<tzHeroDetailWnd_Jinjie>(layer, wnd);
}
