// Presents new high-quality equipment and skills: first as a dark shape, then in colour. A tap shows the next one.
#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/skill_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/model_wnd.h"
#include "game/common/window/openers.h"
#include "game/common/window/quality.h"

// Builds one line from the prefix and a name for each hero type, looked up at 10899 + type, so
// type 1 reads string 10900. Without hero types the result is empty and not a lone prefix.
static std::string wearersOf(const EquipRow& equip) {
    constexpr int TypeNames = 10899;           // "Agility" and the others follow it
    std::string line = getStringTable(10050);  // "For:"
    for (int type : equip.heroType) line += " " + getStringTable(TypeNames + type);
    return equip.heroType.empty() ? "" : line;
}

namespace {
class NewThingWnd : public qnBaseWnd {
public:
    NewThingWnd() : qnBaseWnd("common/show_newthing", {.full = true, .outside = "", .holdsNews = true}) {
        onTap("next", [this] { onBackspace(); });
        onTap("go", [this] { showHeroWndSkill(ids_[shown_]); });
    }
    void refresh(const std::vector<int>& ids) {
        ids_ = ids;
        shown_ = 0;
        showNext();
    }
    void onBackspace() override {  // same as a tap
        // With three ids, the first two taps move shown_ to 1 and 2; the third makes it 3, which
        // is past the end, and closes the window.
        if (++shown_ < ids_.size()) showNext();
        else hide();
    }
    // A tap can close the window before the run gets to its own hideModelWnd, so closing has to do
    // it as well.
    void onHide() override { hideModelWnd(); }

protected:
    virtual int describe(int id) = 0;  // fills in icon, name and text; returns the quality
    bool last() const { return shown_ + 1 == ids_.size(); }

private:
    void showNext() {
        // Both waits below come to 0.83 - 0.5, about 0.33 seconds.
        constexpr float Dark = 5 / 6.f;  // seconds
        if (shown_ >= ids_.size()) return;
        int quality = describe(ids_[shown_]);
        // Zero means that describe found no record for the id. Colours, sound and animation are
        // then left alone.
        if (!quality) return;
        this->quality("name", quality);
        for (auto light : {"rays", "glow"}) part(light).color = qnColor::getItemColor(quality);
        // The run for the previous id has turned the icon white, so each new one has to be
        // darkened again before it starts.
        part("icon").color = Black;
        part("about").opacity = 0;
        g_Audio->playSound(AudioDefine::UI_NEWHERO);
        showModelWnd();
        run()
            .play("", "dawn")
            .wait(Dark - 0.5f)
            .then([this] {
                part("icon").color = White;
                g_Audio->playSound(AudioDefine::UI_AWARD);
            })
            .play("", "tell")
            .wait(Dark - 0.5f)
            .then(hideModelWnd);
    }

    std::vector<int> ids_;
    std::size_t shown_ = 0;
};

class tzShowNewEquipWnd : public NewThingWnd {
    int describe(int id) override {
        const EquipRow& equip = qnEquipTable[id];
        picture("icon", getEquipIconPath(id));
        text("name", equip.name());
        text("text", equip.desc());
        text("wearers", wearersOf(equip));
        // The layout is shared with skills; equipment has no use for their button and frame.
        for (auto part : {"go", "frame"}) show(part, false);
        // At least 1, because showNext takes 0 as a sign that there is nothing to present.
        return std::max(1, equip.quality);
    }
};

class tzShowNewSkillWnd : public NewThingWnd {
    int describe(int id) override {
        auto skill = qnHeroSkillTable.getRecord(id);
        if (!skill) return 0;
        picture("icon", getSkillIconPath(id));
        text("name", skill->name());
        text("text", skill->description());
        part("icon").scale = {0.9f, 0.9f};
        quality("frame", skill->quality);
        show("wearers", false);
        // The button leaves for the hero window, so it appears only with the last skill, when no
        // other is still to come.
        show("go", last());
        return std::max(1, skill->quality);
    }
};
}

void showNewEquipWnd(const std::vector<int>& ids) {
    bool smelts = Windows::shown("tzDecompose_hero");  // equipment returned by smelting isn't new
    if (!smelts) openWnd<tzShowNewEquipWnd>(ids);
}
void showNewSkillWnd(const std::vector<int>& ids) { openWnd<tzShowNewSkillWnd>(ids); }

static void finish() {
    Windows::top()->hide();
    Windows::top()->skip();
}
WINDOW(tzShowNewEquipWnd, [] {
    // Takes the last record of the table as its example, so the table must have at least one.
    showNewEquipWnd({qnEquipTable.records().back().id});
    finish();
})
WINDOW(tzShowNewSkillWnd, [] {
    showNewSkillWnd({getSkillList().at(0)->id});
    finish();
})
