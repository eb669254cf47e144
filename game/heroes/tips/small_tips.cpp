// The small tooltips: a text beside what it explains, and a buff
#include "engine/scene/layout/layout.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/openers.h"
#include "game/heroes/tips/tip_parts.h"
#include "game/heroes/tips/tips.h"

namespace {
class tzTipTextWnd : public qnBaseWnd {
public:
    tzTipTextWnd() : qnBaseWnd("", {.retain = Retain::Lv3, .outside = "nowhere"}) {
        root().adopt(loadLayout("heroes/tip_text")).anchor = {0, 1};
        root().add().id = "nowhere";  // every tap counts as outside it, and closes the window
    }

    // To the left of the anchor and below it, as far as the screen allows
    void refresh(const std::string& words, const Node* anchor) {
        constexpr float Below = 50, Margin = 40;
        text("text", words);
        Node& box = part("box");
        box.tick(0);  // takes the size of its text
        Rect screen = Windows::layer()->screenRect();
        Point corner = root().ownPoint({screen.x, screen.y});
        Point at = root().ownPoint(anchor ? anchor->screenRect().center() : screen.center());
        box.position = {std::max(at.x - box.size().width, corner.x + Margin), at.y - Below};
        if (box.position.y - box.size().height < corner.y) box.position.y = at.y + Below + box.size().height;
    }
};

class tzTipBuffWnd : public qnBaseWnd {
public:
    tzTipBuffWnd() : qnBaseWnd("heroes/tip_buff", TipOptions) {}
    void refresh(int buffId) {
        const HeroBuffRow& buff = qnHeroBuffTable[buffId];
        show("icon", !buff.showIcon.empty());
        if (!buff.showIcon.empty()) picture("icon", buff.showIcon);
        text("name", buff.name);
        text("text", buff.id ? getBuffDesc(buffId) : "");
    }
};
}

static const bool opensText =
    showTextTip.by([](std::string text, Node* anchor) { openWnd<tzTipTextWnd>(text, anchor); });
void showTipBuffWnd(int buffId) { openWnd<tzTipBuffWnd>(buffId); }

WINDOW(tzTipTextWnd, [] { showTextTip(getAttrDesc(EAttrType::Violent), nullptr); })
WINDOW(tzTipBuffWnd, [] { showTipBuffWnd(qnHeroBuffTable.records().front().id); })
