// The encyclopedia: four pages about one hero at a time
#include "engine/scene/edit_box.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/percent.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/child.h"
#include "game/common/window/openers.h"
#include "game/heroes/collection/hero_card.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"
#include "game/heroes/growth/skill_list.h"

// Counted per tab and per visit to a hero, see askedAt_.
constexpr double AskPause = 10;  // seconds between two requests for the same page

// The pointers lead into qnHeroTable, so no rows are copied. Heroes with an equal index keep the
// order of the table.
static std::vector<const HeroRow*> getHeroList() {
    std::vector<const HeroRow*> heroes;
    for (auto& hero : qnHeroTable)
        if (isInHandbook(hero)) heroes.push_back(&hero);
    std::ranges::stable_sort(heroes, {}, &HeroRow::index);
    return heroes;
}

// The skills players choose for the hero, then the recommended ones
static std::vector<SkillLine> getSkillLines(int templateId) {
    std::string recommended = getStringTable(11159);  // "Recommended"
    std::vector<SkillLine> lines;
    for (auto& used : g_Self::kIntroHandler->of(templateId).SkillList) {
        // Pct is a fraction, so 0.25 becomes 25 before it is formatted. An entry with a Count of 0
        // has no share to show and is labelled as recommended.
        std::string share = used.Count ? percent(used.Pct * 100) : recommended;
        // A skill missing from the table is left out with a warning, as the list could not look up
        // its row.
        if (qnHeroSkillTable.getRecord(used.SkillId)) lines.push_back({.skillId = used.SkillId, .share = share});
        else warning("the encyclopedia names an unknown skill: %d", used.SkillId);
    }
    // Recommendations only fill up: a skill already listed is not repeated, and 8 lines from the
    // server leave room for 2 more.
    for (int skill : qnHeroTable[templateId].intro().recommend_skill)
        if (lines.size() < IntroduceRows && !std::ranges::count(lines, skill, &SkillLine::skillId))
            lines.push_back({.skillId = skill, .share = recommended});
    return lines;
}

namespace {
class tzHeroIntroduceWnd : public qnBaseWnd {
public:
    tzHeroIntroduceWnd() : qnBaseWnd("heroes/herointroduce", {.full = true, .outside = "", .begins = true}) {
        // The names follow the order of EIntroduceTab. The page is drawn at once from what is
        // already stored, and drawn again when the answer to ask() sends its event.
        tabs({"info", "skills", "squads", "comments"}, [this](int) {
            ask();
            showPage();
        });
        onEvent(Event_Intro_HeroStar, [this] { showIntroduceScore(panel("info_page"), heroId_); });
        // A newly gained hero may allow rating and the story on the first page, and changes which
        // heroes are grey in the squads.
        onEvent(Event_Update_Hero, [this] {
            showIntroduceOwner(panel("info_page"), heroId_);
            showPage();
        });
        onEvent(Event_Update_IntroHero, [this] { showPage(); });
        onEvent(Event_Update_IntroHeroDescribe, [this] { list("strip").view.refresh(); });
        // The draft is cleared only once the server has answered, and only if the player is still
        // at that hero. Otherwise a text begun for another hero would be lost.
        onEvent(Event_Intro_CommentPosted, [this](int templateId) {
            if (templateId == heroId_) part<EditBox>("input").setText("");
        });
    }

    void refresh(int templateId, EIntroduceTab tab) {
        // Comes before the strip is filled, because showEntry compares each hero with heroId_ to
        // mark the chosen one.
        refreshDetail(templateId, tab);
        auto heroes = getHeroList();
        list("strip").fill(heroes, [this](Panel cell, const HeroRow* hero) { showEntry(cell, *hero); });
        // A hero outside the handbook can be opened too. The strip then has no card to scroll to.
        if (auto place = std::ranges::find(heroes, templateId, &HeroRow::id); place != heroes.end())
            list("strip").scrollTo(int(place - heroes.begin()));
    }

private:
    EIntroduceTab tab() const { return EIntroduceTab(selectedTab()); }

    void showEntry(Panel cell, const HeroRow& hero) {
        Panel card = childOf(cell);
        showHeroTemplateCard(card, hero, hero.id == heroId_, g_Self::kIntroHandler->hasHeroDescribeNotify(hero.id));
        card.onTap("", [this, id = hero.id] {
            refreshDetail(id, tab());
            // Moves the mark from the old card to the new one. The strip keeps its heroes and is
            // not filled again.
            list("strip").view.refresh();
        });
    }

    void refreshDetail(int templateId, EIntroduceTab tab) {
        auto& hero = qnHeroTable[templateId];
        // The exchange stores the new hero and yields the old one, so the draft, the skill list
        // and the scroll positions are reset only on a real change. Opening the same hero again
        // keeps them.
        if (std::exchange(heroId_, templateId) != templateId) {
            part<EditBox>("input").setText("");
            skills_.fill({});
            for (auto page : {"skillList", "squadList", "commentList"}) list(page).view.scrollTo(Point{}, 0);
        }
        // The pauses belong to the hero shown before. Without this, a quick switch from one hero
        // to the next would leave the new hero's page without a request.
        askedAt_.clear();
        send(GS_Intro_HeroStar_Req{templateId});
        qnHeroHelper::setAvatarDescPath(panel("header"), templateId);
        picture("plate", format("image/tz_common/titlebg%d.png", getRarityQuality(hero.rarity)));
        part<qnCombatScene>("scene").load(tzHeroCountryTable[hero.country].sceneid);
        showIntroduceHero(panel("info_page"), templateId);
        // Stays last: choosing the tab runs the callback that asks and draws, and both use heroId_
        // and the emptied askedAt_.
        selectTab(int(tab));
    }

    // Asked at 100, a tab is refused until 110 inclusive and asks again after that. A tab not
    // asked yet has time 0 and passes. The info tab sends nothing here, since refreshDetail has
    // requested its rating.
    void ask() {
        double now = serverNow();
        if (now - askedAt_[tab()] <= AskPause) return;
        askedAt_[tab()] = now;
        if (tab() == EIntroduceTab::Skill) send(GS_Intro_HeroSkill_Req{heroId_});
        if (tab() == EIntroduceTab::Squad) send(GS_Intro_HeroTeam_Req{heroId_});
        if (tab() == EIntroduceTab::Comment) send(GS_Intro_HeroComment_Req{heroId_});
    }

    // The notice for an empty page depends on what was just filled in, so filling and showing it
    // go together.
    void showPage() { show("empty", !fillPage()); }

    // False if there is nothing to show.
    bool fillPage() {
        if (tab() == EIntroduceTab::Squad) return showIntroduceSquads(panel("squads_page"), heroId_);
        if (tab() == EIntroduceTab::Comment) return showIntroduceComments(panel("comments_page"), heroId_);
        // The info page is filled in refreshDetail and is never empty.
        if (tab() != EIntroduceTab::Skill) return true;
        auto lines = getSkillLines(heroId_);
        skills_.fill(lines, true);
        return !lines.empty();
    }

    int heroId_ = 0;
    // Server time of the last request by tab, for the current hero only.
    std::map<EIntroduceTab, double> askedAt_;
    tzHeroSkillList skills_{panel("skills_page")};
};
}

void showHeroIntroduceTab(int templateId, EIntroduceTab tab) {
    // An unknown id opens nothing, which protects the table lookups in refreshDetail.
    if (isKnownHero(templateId)) openWnd<tzHeroIntroduceWnd>(templateId, tab);
}
static const bool opens = showHeroIntroduceWnd.by([](int id) { showHeroIntroduceTab(id, EIntroduceTab::Info); });

WINDOW(tzHeroIntroduceWnd, [] { showHeroIntroduceWnd(1003); })
WINDOW(tzHeroIntroduceWnd__Skills, [] { showHeroIntroduceTab(1003, EIntroduceTab::Skill); })
WINDOW(tzHeroIntroduceWnd__Squads, [] { showHeroIntroduceTab(1003, EIntroduceTab::Squad); })
WINDOW(tzHeroIntroduceWnd__Comments, [] { showHeroIntroduceTab(1003, EIntroduceTab::Comment); })
