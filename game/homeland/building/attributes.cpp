/*
 * Turns the figures of buildings into text and fills the small rows and pictures that show them.
 * The setters for buildings and for stores both go through showAttr, which sets icon, value and
 * tap in one place. Callers make the text themselves, often with levelText or perHourText, and
 * pass it in, so the rows know nothing of how a figure came about.
 */
#include "game/homeland/building/attributes.h"

#include "game/common/text/percent.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/openers.h"
#include "game/common/window/stroll.h"
#include "game/homeland/map/build_picture.h"
#include "game/homeland/windows.h"

static void showAttr(Panel row, std::string_view icon, std::string_view text, std::string tip) {
    row.picture("icon", icon);
    row.text("value", text);
    // The tip is moved into the handler, which needs its own text because the tap comes long after
    // this call.
    row.onTap("", [row, tip = std::move(tip)] { showTextTip(tip, &row.root()); });
}

void setHomelandAttrTip(Panel row, int type, std::string_view text, int buildId) {
    // A type without a record, such as 0 for the places, takes the general icon and explanation.
    if (auto* kind = homeBuildRecords.getRecord(type)) showAttr(row, kind->attrIcon, text, kind->desc);
    else showAttr(row, "image/tz_homeland/attr/attr0.png", text, getStringTable(13197));  // "How many heroes fit in..."
    // Has to come after showAttr, whose plain text tip it replaces with the window that breaks the
    // figure down.
    if (buildId) row.onTap("", [buildId] { showHomeLandTipWnd(buildId); });
}

void showStoreAttr(Panel row, int money, double limit) {
    constexpr int FirstStoreIcon = 21;
    // Icons are numbered in the order of the home moneys: HomeLight gets attr21, the money after
    // it attr22.
    showAttr(row, format("image/tz_homeland/attr/attr%d.png", FirstStoreIcon + money - EMoneyType::HomeLight),
             format("%s", limit),
             getStringTable(13210, getAwardName(EResourceType::Money, money)));  // "How much %s you can store"
}

std::string perHourText(std::int64_t amount) { return format("%d/h", amount); }

std::string levelText(const HomeLevelRow& level, LevelText form) {
    // A level without a value of its own is described by its output: 120 reads "120/h", or "120"
    // without perHour.
    if (!level.value) return form.perHour ? perHourText(level.output[1]) : std::to_string(level.output[1]);
    // Depends on the order of the building types: the main tower and those from GoddessStatue on
    // have plain numbers, while the rest hold fractions, so 0.2 becomes "20%".
    if (level.type == EHomeBuildType::MainTower || level.type >= EHomeBuildType::GoddessStatue)
        return format("%s", level.value);
    bool adds = form.plus && homeBuildRecords[level.type].addType == EHomeBuildType::House;
    return (adds ? "+" : "") + percent(level.value * 100);
}

std::string nameAndLevel(const HomeBuild& build) {
    return format("%s Lv.%d", homeBuildRecords[build.Type].name(), build.Level);
}

void showBuildPicture(Panel panel, int type, int level) {
    panel.part<tzHomeLandBuildAnim>("building").refresh(type, level);
}

void showYard(Panel panel, const HomeBuild& build) {
    showBuildPicture(panel, build.Type, build.Level);
    panel.part<Stroll>("strollers").refresh(home->heroesOf(build.BuildId));
}

int firstBuildOf(int type) {
    auto* build = entryOf(homeland().MapInfo.BuildList, &HomeBuild::Type, type);
    return build ? build->BuildId : 0;
}
