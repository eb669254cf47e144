// A hero with enough stars can write its skill into a book for others, but only once.
#include "game/common/foundation/holdings.h"
#include "game/common/window/base_wnd.h"
#include "game/heroes/collection/hero_messages.h"
#include "game/heroes/collection/hero_wnd.h"
#include "game/heroes/collection/skill_slot.h"
#include "game/heroes/growth/growth_parts.h"
#include "game/heroes/growth/openers.h"
#include "game/heroes/growth/skill_list.h"

namespace {
class tzHeroSkillInheritWnd : public qnBaseWnd {
public:
    tzHeroSkillInheritWnd() : qnBaseWnd("heroes/hero_inherit", {.retain = Retain::Lv3}) {
        money({EMoneyType::HeroSoul, EMoneyType::Gold});
        // Draws the same offer again, so that gained stars or a finished lesson show while the
        // window is open.
        onEvent(Event_Update_Data, [this] { refresh(*offer_); });
    }

    void refresh(const SkillInheritRow& offer) {
        // Kept as a pointer for learn() and for later updates, so the offer must be a lasting
        // table row.
        offer_ = &offer;
        auto& skill = qnHeroSkillTable[offer.skillId];
        showSkillIcon(panel("slot"), skill.id);
        text("name", skill.name);
        quality("name", skill.quality);
        showSkillFacts(*this, skill);

        auto hero = getHeroByTemplateId(offer.id);
        // Three stages: too early or not owned, ripe, and taught. As taught requires ripe, hero
        // isn't null when its SkillInherit is read.
        bool ripe = hero && hero->HeroBaseInfo.Star >= offer.star;
        bool taught = ripe && hero->SkillInherit == ECommonState::END;
        state("content", taught ? "taught" : ripe ? "" : "early");
        say("learn", taught ? 11582 : 13117);       // "See skill", "Learn"
        const int tooEarly = hero ? 11828 : 10437;  // "You haven't got that far yet.", "You don't own this hero yet."
        // A hero that isn't ripe only gets the message for its case. Otherwise the same button
        // learns the skill, or opens the skills once it is taught.
        onTap("learn", ripe ? 0 : tooEarly, [=, this] { taught ? showHeroWndTab(EHeroWndTab::Skills) : learn(); });
        if (taught) say("tip", 13115);  // "Your hero has learned this skill."
        else                            // "Needs: Caesar Star 5"
            say("tip", 19413, getStringTable(13114),
                qnHeroTable[offer.id].name() + " " + getStringTable(10801, offer.star));
        showNeeds(slots("needs"), offer.costList, true);
    }

private:
    void learn() {
        // If the costs can't be met, the window stays open and nothing is sent. Once the request
        // is sent, it closes without waiting for the answer.
        if (!affordAll(offer_->costList)) return;
        send(GS_Hero_SkillInherit_Req{offer_->id});
        hide();
    }

    const SkillInheritRow* offer_ = nullptr;
};
}

void showHeroSkillInheritWnd(int templateId) {
    // A hero without a row in this table opens no window.
    if (auto offer = heroSkillInherits.getRecord(templateId)) openWnd<tzHeroSkillInheritWnd>(*offer);
    else warning("hero %d has no skill to teach", templateId);
}
WINDOW(tzHeroSkillInheritWnd, [] { showHeroSkillInheritWnd(heroSkillInherits.begin()->id); })
