#include "game/city/settings/languages.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/state_machine.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_state.h"
#include "protocol/directory.h"
#include "protocol/login.h"

static void setLanguage(ELanguageType language) {
    GameStateId state = g_GameStateMachine->getCurrStateId();
    if (language == g_eLanguage || (state != GameState_Main && state != GameState_Login)) return;
    setLanguageConfig(language);
    if (state == GameState_Login) return buildLoginScreen();
    send(US_User_SetLang_Req{.Guid = g_Login->guid, .Lang = int(language)});
    send(GL_Game_LoginOut_Req{});
}

void showLanguages(Panel panel, std::function<void()> leave) {
    for (auto& language : allLanguages()) {
        if (!panel.root().find(language.key)) continue;  // not offered
        bool now =
            language.type == g_eLanguage || (language.type == ELanguageType::en && g_eLanguage == ELanguageType::ms);
        panel.enable(language.key, !now);
        panel.onTap(language.key, [leave, type = language.type] {
            leave();
            setLanguage(type);
        });
    }
}
