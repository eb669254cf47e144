/*
 * Runs the entries around a building and leads each to its window or request. refreshMenu()
 * remembers the building, decides which entries it has, and calls popupUI() last, as that lays out
 * only what is visible. A chosen entry goes through choose(), which reports it, hides the menu and
 * then opens the window. The panel is the map's own, and the map places it on the building.
 */
#include "game/homeland/map/menu.h"

#include "game/common/foundation/audio.h"
#include "game/common/foundation/message.h"
#include "game/common/window/bubble.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/message_box.h"
#include "game/homeland/state/home_handler.h"
#include "game/homeland/windows.h"

constexpr const char* Entries[] = {"info", "upgrade", "destroy"};
constexpr Point Places[3][3] = {{{0, -77}}, {{-60, -70}, {60, -70}}, {{-95, -55}, {0, -77}, {95, -55}}};  // by count

static void openInfo(const HomeBuild& build) {
    if (build.Type == EHomeBuildType::MainTower) showHomeLandMainTowerWnd();
    else showHomeLandBuildWnd(build.BuildId);
}

// Keeps only the id for the answer, which comes after this call has returned.
static void askToDestroy(const HomeBuild& build) {
    // "Tear down this building?"
    showMessageBoxWnd(getStringTable(13187), [id = build.BuildId] { send(GS_Homeland_BuildDestroy_Req{id}); });
}

tzHomeLandMenu::tzHomeLandMenu(Panel panel) : panel_(panel) {
    panel_.show("entries");
    panel_.onTap("info", [this] { onIcon(); });
    panel_.onTap("upgrade", [this] { choose(openUpgrade); });
    panel_.onTap("destroy", [this] { choose(askToDestroy); });
    for (auto* entry : Entries)
        panel_.part<Button>(entry).onEvent = [this](std::string_view event) {
            // Sliding off an entry doesn't clear the flag; an event other than these three does.
            gotoBotton = event == "down" || event == "enter" || event == "leave";
        };
}

void tzHomeLandMenu::refreshMenu(StandingBuild& on) {
    if (g_Audio && !on.record.sound.empty()) g_Audio->playSoundOutInMusic(on.record.sound);
    // The menu can go from one building to the next without hide(), so the old one's sleep sign is
    // restored here, before node_ changes.
    if (node_) node_->refreshZZZ(false);
    node_ = &on;
    on.refreshZZZ(true);
    refreshInfo();
    refreshUpgrade();
    panel_.show("destroy", on.record.destroy == 1);
    popupUI();
}

void tzHomeLandMenu::refreshInfo() {
    int places = levelOf(node_->build).heroNum;
    std::vector<int> heroes = home->heroesOf(node_->build.BuildId);
    panel_.show("about", places == 0);
    panel_.show("heroes", places > 0);
    panel_.text("count", "%d/%d", heroes.size(), places);
    panel_.picture("hero",
                   heroes.empty() ? "image/tz_homeland/homeland_heroadd.png" : getPlayerHeadIconPath(heroes[0]));
}

// A grey entry can still be tapped: its window says what is missing.
void tzHomeLandMenu::refreshUpgrade() {
    const HomeBuild& build = node_->build;
    panel_.show("upgrade", nextLevelOf(build));
    panel_.picture("upgrade", build.EndTm > 0 ? "image/tz_homeland/menu_fast.png" : "image/tz_homeland/menu_up.png");
    panel_.part("upgrade").grey = !home->getHomeBuildCanUpgrade(build.Type, build.Level + 1);
}

void tzHomeLandMenu::popupUI() {
    constexpr float Step = 0.05f;
    auto count = std::ranges::count_if(Entries, [this](auto* entry) { return panel_.part(entry).visible; });
    places_.clear();
    float wait = 0;
    for (auto* entry : Entries) {
        Node& button = panel_.part(entry);
        // Hidden entries count too: without upgrade, info starts after 0.05 and destroy after 0.15
        // seconds.
        wait += Step;
        if (!button.visible) continue;
        // The entries already placed give the column. With only info and destroy visible, count is
        // 2 and they get (-60, -70) and (60, -70).
        Point place = Places[count - 1][places_.size()];
        places_[entry] = place;
        button.position = place + Point{0, 10};
        button.opacity = 0;
        button.run(sequence(delay(wait), together(moveTo(Step, place), fadeTo(Step, 1))), "popup");
    }
}

Point tzHomeLandMenu::placeOf(std::string_view entry) const {
    auto place = places_.find(entry);
    // An entry that isn't shown gives the position of the panel itself.
    return panel_.root().position + (place == places_.end() ? Point{} : place->second);
}

void tzHomeLandMenu::hide() {
    panel_.root().visible = gotoBotton = false;
    // node_ stays set, as choose() still needs it after hiding.
    if (node_) node_->refreshZZZ(false);
}

void tzHomeLandMenu::choose(void (*open)(const HomeBuild&)) {
    fire(onChosen);
    hide();
    if (node_) open(HomeBuild(node_->build));
}

void tzHomeLandMenu::onIcon() {
    // The statue opens no window for its info: it speaks in a bubble and the menu stays open.
    // Without a building, choose() hides the menu and opens nothing.
    if (!node_ || node_->record.type != EHomeBuildType::GoddessStatue) return choose(openInfo);
    fire(onChosen);
    g_Bubble.bubbleInfo(13196);  // "The goddess watches over your land."
}
