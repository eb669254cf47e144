// What the tutorial says: tip bubbles, dialogues between heroes, and explanations on a first visit.
#include "engine/scene/hole_layer.h"
#include "engine/scene/layout/box.h"
#include "game/common/foundation/metrics.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/hero_avatar.h"
#include "game/entry/login/game_login.h"
#include "game/entry/tutorial/guide_windows.h"

constexpr int OpeningTalk = 1001;
constexpr float WidestSpot = 600, LitSpot = 80, SpotCloses = 26 / 45.f;  // the last in seconds
constexpr float ClearOfAnchor = 220;                                     // from the middle of the bubble
constexpr int Slots = 6, LeftCamp = 1;

// %d stands for the player's own id in the opening, and for somebody else's later on.
static std::string wordsOf(const GuideTalkRow& page) {
    // The comparison adds 0 or 1: player 500 reads 500 in the opening and 501 in any other talk.
    return replaceAll(page.desc(), "%d", std::to_string(g_Self::getPlayerId() + (page.talkId != OpeningTalk)));
}

namespace {
// Shows the pages of a talk, one per tap.
class PagedWnd : public qnBaseWnd {
protected:
    PagedWnd(std::string_view layout) : qnBaseWnd(layout, {.retain = Retain::Lv3, .outside = ""}) {
        onTap("anywhere", [this] {
            // Page 0 means that no page is up yet, so taps while a tip's spotlight is still
            // closing don't skip the first page.
            if (curStep > 0) turnTo(curStep + 1);
        });
    }
    void turnTo(int page) {
        auto& pages = guideTalks[talkId];
        curStep = page;
        // With three pages, the tap on the third asks for page 4 and finishes the talk. A talk
        // without pages finishes at once, before its first page would be accessed.
        if (page > std::ssize(pages)) return finish();
        text("words", wordsOf(*pages[page - 1]));
        showPage(*pages[page - 1]);
    }
    virtual void showPage(const GuideTalkRow& page) = 0;
    virtual void finish() { hide(); }

    int talkId = 0, curStep = 0;  // pages count from 1
};

// A tip in two phases: with an anchor, the spotlight closes in on it first, and only then does the
// bubble show page 1. Without one, the screen is dimmed and the bubble comes immediately. The step
// learns of the end by seeing that the window is no longer shown.
class tzGuideTipWnd : public PagedWnd {
public:
    tzGuideTipWnd() : PagedWnd("entry/guide_tip") { shadow_.touchable = false; }

    void refresh(Node* anchor, int talk, float height) {
        watchNode = anchor;
        talkId = talk;
        // The same window may serve many tips, so page, time and bubble have to start afresh.
        curStep = 0;
        spotTime_ = 0;
        shadow_.visible = anchor;
        show("dim", !anchor);
        show("bubble", false);
        // Needs watchNode, which is therefore set above.
        part("bubbleMiddle").position = {Windows::layer()->rect().center().x, clearOfAnchor(height)};
        // Puts the spotlight in place before the first frame is drawn, or turns to page 1 right
        // away if there is no anchor.
        onFrameUpdate(0);
    }
    void onFrameUpdate(float dt) override {
        spotTime_ += dt;
        // After 13/45 s this is 0.5 and the radius 340, before scaling. If the anchor vanishes
        // meanwhile, the value jumps to 1, so the talk is still shown instead of waiting for a
        // spotlight.
        float closed = watchNode ? std::min(spotTime_ / SpotCloses, 1.f) : 1;
        if (watchNode) shadow_.show(*watchNode, std::lerp(WidestSpot, LitSpot, closed) * g_Layout.scale, 0);
        // The exact comparison works because std::min returns the limit 1 itself.
        if (closed == 1 && curStep == 0) turnTo(1);
    }

private:
    float clearOfAnchor(float height) const {
        if (!watchNode) return height;
        // Brought into the window layer's coordinates, as the height of the bubble is given in
        // them.
        float lit = Windows::layer()->ownPoint(watchNode->screenRect().center()).y;
        if (std::abs(lit - height) >= ClearOfAnchor) return height;
        // With the usual height of 740, an anchor at 700 moves the bubble to 920, and one at 800
        // moves it to 580. Anchors 220 or more away leave it where it was asked for.
        return lit > UsualTipHeight ? lit - ClearOfAnchor : lit + ClearOfAnchor;
    }
    void showPage(const GuideTalkRow& page) override {
        part<qnHeroAvatar>("speaker").refresh(page.avatarId);
        show("bubble");
    }

    HoleLayer& shadow_ = part("shade").add<HoleLayer>();
    Weak<Node> watchNode;
    float spotTime_ = 0;
};

// A scene whose cast is set up once, from the talk's first page; later pages only change the words
// and move the bubble to whoever speaks.
class tzGuideTalkWnd : public PagedWnd {
public:
    tzGuideTalkWnd() : PagedWnd("entry/talk") {
        // Closes the window on whatever page it is, without going through finish, so calBack isn't
        // called.
        onEvent(Event_Update_RoleReady, [this] { hide(); });
    }

    void refresh(int talk, std::function<void()> finished, bool staysForRole) {
        talkId = talk;
        // Callback and roleReady must be set before turnTo, because an empty talk calls finish
        // from there.
        calBack = std::move(finished);
        roleReady = staysForRole;
        picture("land", talk == OpeningTalk ? "backdrop/field_dusk" : "backdrop/field_desert");  // of the first chapter
        auto& pages = guideTalks[talk];
        if (!pages.empty()) {
            place("left", pages.front()->pLeft);
            place("right", pages.front()->pRight);
        }
        turnTo(1);
    }

private:
    qnHeroAvatar& figure(const char* side, int slot) const { return part<qnHeroAvatar>(format("%s%d", side, slot)); }

    void place(const char* side, const std::vector<std::array<int, 2>>& heroes) const {
        // Clears all slots first, or heroes of the previous talk would remain on stage. Slots in
        // the table count from 1 to 6, like the names of the figures.
        for (int slot = 1; slot <= Slots; ++slot) figure(side, slot).visible = false;
        for (auto [hero, slot] : heroes) {
            figure(side, slot).refresh(hero);
            figure(side, slot).visible = true;
        }
    }

    // The bubble goes over the speaker's head, or stays where it is if the speaker isn't there.
    void showPage(const GuideTalkRow& page) override {
        constexpr float OverHead = 345, TailBelow = 8;
        bool left = page.camp == LeftCamp;
        // The figures stand where the first page put them, so the speaker is searched there and
        // not in the lists of the current page.
        auto& first = *guideTalks[talkId].front();
        for (auto [hero, slot] : left ? first.pLeft : first.pRight) {
            if (hero != page.avatarId) continue;
            // The figures may just have been placed, and their positions are valid only after the
            // layout has run.
            arrangeNow(root());
            Point feet = figure(left ? "left" : "right", slot).position;
            Node& bubble = part("bubble");
            // The bubble stays in the middle of the scene and only its tail follows the speaker.
            // With feet at y = 200 and a bubble 100 high, the bubble is centred at 545 and the
            // tail at 487.
            bubble.position = {part("scene").rect().center().x, feet.y + OverHead};
            part("tail").position = {feet.x, bubble.position.y - bubble.size().height / 2 - TailBelow};
            return;
        }
    }

    void finish() override {
        if (!roleReady) hide();
        // The callback is taken out before it is called, so it runs once even if the window stays
        // open for the role and further taps lead here again. It comes after hide, so whatever it
        // opens isn't closed by that.
        fire(std::exchange(calBack, {}));
    }

    std::function<void()> calBack;
    bool roleReady = false;
};

class tzGuideFirstWnd : public qnBaseWnd {
public:
    tzGuideFirstWnd() : qnBaseWnd("entry/season_first") {}
    void refresh(std::string_view ruleType) {
        constexpr int OfSeason = 13079, OfGrade = 13080;
        // Any other type empties the text, so words from an earlier call can't remain.
        if (ruleType == "season" || ruleType == "grade") say("words", ruleType == "season" ? OfSeason : OfGrade);
        else text("words", "");
    }
};
}

void showGuideTipWnd(Node* anchor, int talkId, float height) { openWnd<tzGuideTipWnd>(anchor, talkId, height); }
void showGuideTalkWnd(int talkId, std::function<void()> finished, bool roleReady) {
    openWnd<tzGuideTalkWnd>(talkId, std::move(finished), roleReady);
}
void showGuideFirstWnd(std::string_view ruleType) { openWnd<tzGuideFirstWnd>(ruleType); }

WINDOW(tzGuideTipWnd, [] { showGuideTipWnd(nullptr, 3004); })
WINDOW(tzGuideTalkWnd, [] { showGuideTalkWnd(3001); })
WINDOW(tzGuideFirstWnd, [] { showGuideFirstWnd("grade"); })
