/*
 * Shows the login backgrounds as a list and gives the id of the confirmed one to the caller's
 * function. refresh fills the list and selects the current style; each tap then goes through
 * select, which updates the name and decides whether Confirm is enabled. Opening the window also
 * marks all listed styles as seen, which is what hasNewLoginStyle checks.
 */
#include "game/entry/login/login_style_wnd.h"

#include "engine/base/settings.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"

static std::string seenKey(int style) { return "newtag_style" + std::to_string(style); }

namespace {
class yfLoginStyleWnd : public qnBaseWnd {
public:
    yfLoginStyleWnd() : qnBaseWnd("entry/login_style") {
        list("styles").view.onTap = [this](int index) { select(index); };
        onTap("confirm", [this] {
            // The index is valid here, because select enables Confirm only for a row that exists
            // and differs from the current style.
            fire(chosen_, getLoginStyleList()[list("styles").view.selected()]->id);
            hide();
        });
    }
    void refresh(int current, std::function<void(int)> chosen) {
        // This must be set before the call of select below, which compares with it.
        initSceneId = current;
        chosen_ = std::move(chosen);
        auto styles = getLoginStyleList();
        auto& view = list("styles").view;
        list("styles").fill(styles, [&view, current](Panel cell, const LoginStyleRow* style, int index) {
            cell.picture("picture", style->icon);
            cell.show("now", style->id == current);
            cell.show("chosen", index == view.selected());
        });
        // Being listed is enough to count as seen; the player needn't tap the style. Any value
        // will do, since hasNewLoginStyle only looks for empty ones.
        for (auto* style : styles) qnGameCore::setConfigValue(seenKey(style->id), 1);
        // If the current style isn't in the list, this gives the index after the last row. select
        // then shows no name and disables Confirm.
        select(int(std::ranges::find(styles, current, &LoginStyleRow::id) - styles.begin()));
    }

private:
    void select(int index) {
        auto styles = getLoginStyleList();
        list("styles").view.select(index);
        bool known = index < int(styles.size());
        text("name", known ? std::string(styles[index]->name) : "");
        enable("confirm", known && styles[index]->id != initSceneId);
    }

    int initSceneId = 0;
    std::function<void(int)> chosen_;
};
}
void showLoginStyleWnd(int current, std::function<void(int)> chosen) {
    openWnd<yfLoginStyleWnd>(current, std::move(chosen));
}
WINDOW(yfLoginStyleWnd, [] { showLoginStyleWnd(501, {}); })

bool hasNewLoginStyle() {
    return std::ranges::any_of(getLoginStyleList(),
                               [](auto* style) { return qnGameCore::getConfigValue(seenKey(style->id)).empty(); });
}
