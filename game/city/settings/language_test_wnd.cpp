// A tool for translators: runs a text check in one language or in all. The game stays in the last language checked.
#include "game/city/settings/languages.h"
#include "game/city/settings/set_wnd.h"
#include "game/city/settings/text_checks.h"
#include "game/common/window/base_wnd.h"

// Indexed by the number of the tab, so the order must match the tabs below and the values of
// TextCheck.
static constexpr const char* Headings[] = {"string.format格式检查", "其他语言遗留中文检查", "errorcode超框检查",
                                           "vip特权描述超框检查", "xml按钮文字超框检查"};

namespace {
class tzSetLanguageTestWnd : public qnBaseWnd {
public:
    tzSetLanguageTestWnd() : qnBaseWnd("city/set_language_test") {
        tabs({"placeholders", "chinese", "errors", "vip", "buttons"},
             [this](int check) { text("lbTitle", Headings[check]); });
        // Languages without a button in the layout are passed over. The handlers keep references
        // to the entries, so allLanguages() must return a list that outlives this constructor.
        for (auto& language : allLanguages())
            if (root().find(language.key)) onTap(language.key, [this, &language] { setLanguage(language.type); });
        spellOutLanguages(*this);
        onTap("all", [this] { onAllLanugage(); });
    }
    void refresh() { selectTab(0); }

private:
    // Switches the language for the running game without storing the choice, then checks with the
    // selected tab. The result says whether the check ran to its end.
    bool setLanguage(ELanguageType language) {
        g_eLanguage = language;
        CheckedTexts checked = runTextCheck(TextCheck(selectedTab()));
        plainText("lbTest", checked.last);
        return checked.finished;
    }
    // Stops at the first language whose check does not finish, which leaves that language set and
    // its text on display. The entry ph is skipped.
    void onAllLanugage() {
        for (auto& language : allLanguages())
            if (language.type != ELanguageType::ph && !setLanguage(language.type)) return;
    }
};
}
void showSetLanguageTestWnd() { openWnd<tzSetLanguageTestWnd>(); }
WINDOW(tzSetLanguageTestWnd, showSetLanguageTestWnd)
