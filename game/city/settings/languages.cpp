/*
 * Fills the language buttons of a window and carries out the choice. A tap closes the window first
 * and then switches: the login screen is rebuilt at once, while a running game tells the server
 * and logs out. Names in other scripts are blanked and come back one after another.
 */
#include "game/city/settings/languages.h"

#include "game/common/foundation/message.h"
#include "game/common/foundation/state_machine.h"
#include "game/entry/login/login.h"
#include "game/entry/login/login_state.h"
#include "protocol/directory.h"
#include "protocol/login.h"

static void setLanguage(ELanguageType language) {
    GameStateId state = g_GameStateMachine->getCurrStateId();
    // Nothing happens for the language already in use, or in a state other than the main game and
    // the login.
    if (language == g_eLanguage || (state != GameState_Main && state != GameState_Login)) return;
    setLanguageConfig(language);
    if (state == GameState_Login) return buildLoginScreen();
    send(US_User_SetLang_Req{.Guid = g_Login->guid, .Lang = int(language)});
    send(GL_Game_LoginOut_Req{});
}

void spellOutLanguages(Panel panel) {
    using enum ELanguageType;
    constexpr float Apart = 0.04f;  // seconds
    float due = 0;
    for (auto& language : allLanguages()) {
        if (!std::ranges::count(std::array{zh_cn, zh_tw, ja, ko, ara, th}, language.type)) continue;
        auto* button = panel.root().findAs<Button>(language.key);
        // A blank title may be one still waiting for its turn; capturing it would lose the name
        // for good.
        if (!button || button->title().empty()) continue;
        // The first name appears after 0.04 seconds, the second after 0.08 and so on.
        due += Apart;
        button->run(sequence(delay(due), call([button, name = button->title()] { button->setTitle(name); })));
        button->setTitle("");
    }
}

void showLanguages(Panel panel, std::function<void()> leave) {
    spellOutLanguages(panel);
    for (auto& language : allLanguages()) {
        if (!panel.root().find(language.key)) continue;  // not offered
        // Malay counts as English here, so the English button is disabled for both.
        bool now =
            language.type == g_eLanguage || (language.type == ELanguageType::en && g_eLanguage == ELanguageType::ms);
        panel.enable(language.key, !now);
        panel.onTap(language.key, [leave, type = language.type] {
            leave();
            setLanguage(type);
        });
    }
}
