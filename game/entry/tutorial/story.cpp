// A new player's first minute: the role is created while its two companions flee from the dragon.
#include "game/common/window/hero_avatar.h"
#include "game/entry/channel/report.h"
#include "game/entry/login/game_login.h"
#include "game/entry/login/login_state.h"
#include "game/entry/tutorial/stages.h"
#include "protocol/login.h"

constexpr int OpeningTalk = 1001;
constexpr int Dragon = 90013, Gladiator = 1092, Elf = 1;
constexpr double DragonRoars = 353 / 30., RoarLasts = 92 / 30., AskAgain = 5;  // seconds

namespace {
class tzGuideLabelWnd : public qnBaseWnd {
public:
    tzGuideLabelWnd() : qnBaseWnd("entry/guide_label", {.full = true, .back = false, .outside = ""}) {
        onEvent(Event_Update_RoleReady, [this] { hide(); });
        Panel::onEvent(Event_Failed<RS_Role_Create_Req>, [](auto&, int code) {  // such as on a server that is full
            const bool isNew = g_GameRole.State == ERoleState::Init;  // else the answer to the first request was lost
            if (code != NoAnswer && isNew) backToLogin(getErrorCodeMap(code));
        });
    }
    void begin() const {
        for (auto [id, hero] : {std::pair{"boss", Dragon}, {"jds", Gladiator}, {"npc", Elf}}) {
            show(id);
            part<qnHeroAvatar>(id).refresh(hero);
            part<qnHeroAvatar>(id).playMoveAnimation();
        }
        part<qnUIAnimation>("story").setAnimation("animation");
        part("black").run(fadeTo(0.4f, 0));
    }
    void roar() const { part<qnHeroAvatar>("boss").playAnimationOnce(ANIMATION_SEQUENCE_SHOW, ANIMATION_SEQUENCE_RUN); }
    void leaveStage() const {  // else they would be seen twice, as the talk shows them itself
        for (auto id : {"boss", "jds", "npc"}) show(id, false);
    }
};
}

// Ends when the player's data has arrived and the first level's step takes over.
static Script tzGuideStory(bool) {
    openWnd<tzGuideLabelWnd>();
    send(RS_Role_Create_Req{}, Quiet{});
    co_await until([end = g_Guide->now() + AskAgain] { return g_GameData::present() || g_Guide->now() > end; });
    if (auto* wnd = findWnd<tzGuideLabelWnd>()) wnd->begin();
    qnChannelUtil_Report::submitAdjustEvent(ESubRoleInfoType::E_ADJ_CREATEROLE, "");
    co_await linger(DragonRoars);
    if (auto* wnd = findWnd<tzGuideLabelWnd>()) wnd->roar();
    co_await linger(RoarLasts);
    if (auto* wnd = findWnd<tzGuideLabelWnd>()) wnd->leaveStage();

    auto told = std::make_shared<bool>();
    showGuideTalkWnd(OpeningTalk, [told] { *told = true; }, true);
    co_await until([&] { return *told; });
    while (true) {
        if (!g_GameData::present()) send(RS_Role_Create_Req{}, Quiet{});
        send(RS_Role_Ready_Req{}, Quiet{});
        co_await linger(AskAgain);
    }
}
static const bool known = registerGuide(GUIDE_STEP_STORY, {tzGuideStory});

WINDOW(tzGuideLabelWnd, [] {
    openWnd<tzGuideLabelWnd>();
    auto& wnd = *findWnd<tzGuideLabelWnd>();
    wnd.begin();
    wnd.part<qnUIAnimation>("story").setStartTime(float(DragonRoars));
})
