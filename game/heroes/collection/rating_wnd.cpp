// The player gives an owned hero up to five stars, once a day.
#include "game/common/foundation/message.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"

// True means the caller must stop; the player has then been told already. The waiting time is
// taken from the server's clock, and zero or less means the pause is over.
bool isTooSoonAndTip(std::int64_t lastTime) {
    double wait = secondsUntil(lastTime + IntroPause);
    if (wait > 0) g_Bubble.bubbleInfo(11217, SprintfHHMMSSNo24(wait));  // "You can do this again in %s."
    return wait > 0;
}

namespace {
class tzHeroIntroduceScoreWnd : public qnBaseWnd {
public:
    tzHeroIntroduceScoreWnd() : qnBaseWnd("heroes/herointroduce_score", {.begins = true}) {
        onTap("confirm", [this] { onConfirm(); });
        // The window waits for the server's answer before it thanks the player and closes.
        // Confirming alone leaves it open.
        onEvent(Event_Intro_HeroStarSet, [this] {
            g_Bubble.bubbleInfo(11195);  // "Thank you for your rating!"
            hide();
        });
    }
    void refresh(int templateId) {
        heroId_ = templateId;
        item("hero").refreshAward(EResourceType::Hero, templateId, 1, {.name = false});
        // Starts from the player's earlier rating, or from full stars while no rating of this hero
        // is stored.
        choose(rating() ? rating()->SelfIntroStar.Star : MaxRating);
    }

private:
    // Read from the handler at each use, so an answer that arrives while the window is open counts
    // when the player confirms.
    const std::optional<IntroHeroStar>& rating() const { return g_Self::kIntroHandler->of(heroId_).IntroHeroStar; }

    // A tap on the last lit star turns it off.
    void choose(int stars) {
        // Set before the fill, which compares every star with it to choose the lit or the grey
        // picture.
        stars_ = stars;
        slots("stars").fill(std::array{1, 2, 3, 4, 5}, [this](Panel button, int star) {
            button.root().id = format("star%d", star);
            button.picture("",
                           format("image/tz_herointroduce/herointroduce_star%s.png", star <= stars_ ? "" : "_gray"));
            // With 3 stars lit, a tap on the third leaves 2 and a tap on the fifth lights all 5.
            // Each tap redraws the row through choose.
            button.onTap("", [this, star] { choose(star == stars_ ? star - 1 : star); });
        });
    }

    void onConfirm() {
        // Without a stored rating there is no earlier time to compare, and the request goes out.
        if (rating() && isTooSoonAndTip(rating()->SelfIntroStar.StarTm)) return;
        send(GS_Intro_HeroStarSet_Req{heroId_, stars_});
    }

    int heroId_ = 0, stars_ = MaxRating;
};
}

void showHeroIntroduceScoreWnd(int templateId) { openWnd<tzHeroIntroduceScoreWnd>(templateId); }
WINDOW(tzHeroIntroduceScoreWnd, [] { showHeroIntroduceScoreWnd(1001); })
