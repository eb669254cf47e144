// The forge, where a piece of equipment gets levels, stars and gems
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/foundation/holdings.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/link.h"
#include "game/heroes/equipment/detail_pages.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/openers.h"
#include "game/heroes/growth/growth_parts.h"

using g_Self::kEquipHandler;
using namespace EEquipDetailTab;

// Stars need both the version switch and the unlocked function; gems need only the latter.
static bool hasStars() { return g_VersionMgr::isOpen_EquipStar() && !isLockNoTip(EFuncType::EquipStar); }
static bool hasGems() { return !isLockNoTip(EFuncType::EquipGem); }

static const char* forgeLook(int quality) {
    constexpr const char* looks[] = {"white", "green", "blue", "purple", "yellow", "red", "orange", "colorful"};
    // Qualities outside the range take the nearest look. The list starts at index 0, so quality 3
    // gives index 2, "blue".
    return looks[std::clamp(quality, EQuality::White, EQuality::Max) - 1];
}

namespace {
class tzEquipDetailWnd : public qnBaseWnd {
public:
    tzEquipDetailWnd() : qnBaseWnd("heroes/equipdetail", {.full = true, .outside = ""}) {
        // bopen decides whether a tab may be opened, and doSelectTab draws the page for the
        // selected one.
        tabs({"level", "star", "gems"}, [this](int) { doSelectTab(); }, [this](int tab) { return bopen(tab); });
        // Only the piece changes here. The slots show the gear of one hero, so the wearer in
        // forged_ still holds.
        common_.onChoose([this](const EquipInfo& piece) { refreshDetail(piece); });
        onTap("miji", [] { execLink("miji"); });
        badge("miji", ERedPointType::Miji);
        for (auto event : {&Event_Update_Item, &Event_Update_Money, &Event_Update_Equip, &Event_Update_Hero})
            onEvent(*event, [this] { onDataUpdateAck(); });
        // The sound and sparks belong to level and star upgrades. Other data changes redraw the
        // window without them.
        onEvent(Event_Update_Data, [this] {
            if (isChangedBy<GS_Equip_LevelUpgrade_Ack, GS_Equip_StarUpgrade_Ack>()) strike();
        });
    }

    // The wearer must be set before refreshDetail, which draws from forged_. The first page with
    // something to do is then selected, in the order level, stars, gems; if none has work, it is
    // the level page.
    void refresh(int heroTid, const EquipInfo& piece) {
        forged_.heroTid = heroTid;
        refreshDetail(piece);
        selectTab(hasWork(Level) ? Level : hasWork(Star) ? Star : hasWork(Gems) ? Gems : Level);
    }
    void onRestoreRender() override { refreshNotify(); }

private:
    bool hasWork(int tab) const {
        auto& piece = forged_.piece;
        if (tab == Level) return kEquipHandler->getEquipCanUpgrade(piece);
        if (tab == Star) return kEquipHandler->getEquipCanStarUp(piece);
        return kEquipHandler->getEquipCanEnchant(piece) || kEquipHandler->getGemCanUp(piece);
    }

    // Why the piece doesn't have this page; empty if it does.
    std::string refusal(int tab) const {
        // Quality is tested before level, so a piece that fails both gets the reason that
        // levelling can't remove.
        auto& piece = forged_.piece;
        if (tab == Star && piece.Quality < EQuality::Red) return getStringTable(11931);  // "Only red or better..."
        if (tab == Star && piece.Level < getStarUpLimitLevel())
            return getStringTable(11913, getStarUpLimitLevel());  // "Needs equipment Lv.%d"
        if (tab == Gems && piece.Quality < EQuality::Purple)
            return getStringTable(11932);  // "Only purple or better..."
        return "";
    }

    // Tells the player the reason for a refusal. refreshDetail asks refusal directly instead, so
    // that greying a tab doesn't raise a bubble.
    bool bopen(int tab) const {
        std::string why = refusal(tab);
        if (!why.empty()) g_Bubble.bubbleInfo(why);
        return why.empty();
    }

    // A red piece keeps the stars page even if its level is too low: the page then says so.
    bool mayStay(int tab) const {
        if (tab == Star) return hasGems() && hasStars() && forged_.piece.Quality >= EQuality::Red;
        return tab == Level || (tab == Gems && hasGems() && forged_.piece.Quality >= EQuality::Purple);
    }

    // Takes over a piece, whether chosen from a slot or updated by the server, and redraws
    // everything that depends on it.
    void refreshDetail(const EquipInfo& piece) {
        forged_.piece = piece;
        show("level", hasGems());  // a single page needs no tabs
        // The stars tab hangs on the gem function too, and mayStay repeats this condition. If the
        // two differed, a page could stay open without its tab.
        show("star", hasGems() && hasStars());
        show("gems", hasGems());
        part("star").grey = !refusal(Star).empty();
        part("gems").grey = !refusal(Gems).empty();
        // The open page is kept where the new piece allows it. It has to be drawn directly, since
        // the selection itself doesn't change. The level page is permitted for any piece, so it
        // serves as the fallback.
        if (mayStay(selectedTab())) doSelectTab();
        else selectTab(Level);
        refreshNotify();
    }

    void doSelectTab() {
        int tab = selectedTab();
        std::vector moneys{EMoneyType::Diamond, EMoneyType::Gold};
        // The third currency follows the page: EquipSoul for stars, EquipHole for gems. The level
        // page shows just diamonds and gold.
        if (tab != Level) moneys.push_back(tab == Star ? EMoneyType::EquipSoul : EMoneyType::EquipHole);
        money(moneys);
        state("", tab == Gems ? "socketing" : "");
        common_.refreshDetail(forged_, tab);
        showAnvil();
        // Levels and stars share one part, which fills both pages at once, so only the gem page
        // needs a case of its own.
        if (tab == Gems) gems_.refresh(forged_);
        else upStar_.refresh(forged_);
    }

    void showAnvil() const {
        auto& piece = forged_.piece;
        auto row = qnEquipTable.getRecord(piece.TemplateId);
        show("forged", row);
        // An unknown template hides the anvil and leaves here, because the name, icon and glow
        // below all read the row.
        if (!row) return warning("qnEquipSubDetail_Detail:refresh invalidId: %d", piece.TemplateId);
        // The name is coloured by the quality of the piece itself, while blaze and halo below
        // follow the quality of its template.
        setEquipName(part<Label>("pieceName"), row->id, &piece);
        picture("piece", getEquipIconPath(row->id));
        picture("blaze", format("forge/blaze/%s", forgeLook(row->quality)));
        picture("halo", format("forge/halo/%s", forgeLook(row->quality)));
        show("pieceStars", !isLockNoTip(EFuncType::EquipStar) && piece.Quality >= EQuality::Red);
        part<Stars>("pieceStars").showEquip(piece.Star);
    }

    void strike() const {
        g_Audio->playSound(AudioDefine::UI_NORMAL_UPGRADE);
        run().play("", "strike");
        playEffect(*this, "sparks");
    }

    void refreshNotify() const {
        badge("level", [this] { return hasWork(Level); });
        badge("star", [this] { return hasWork(Star); });
        badge("gems", [this] { return hasWork(Gems); });
    }

    // Looks the piece up again by its id, since an update may have changed its values or moved it
    // to another wearer or the bag. If the player no longer has it, for example after smelting,
    // the window closes.
    void onDataUpdateAck() {
        auto [piece, heroTid] = kEquipHandler->getEquipById(forged_.piece.EquipId);
        if (!piece) return hide();
        forged_.heroTid = heroTid;
        refreshDetail(*piece);
    }

    // The parts are built from the window before the constructor body runs, so common_ is ready
    // when the body calls onChoose.
    Forged forged_;
    tzEquipDetailWnd_Comm common_{*this};
    tzEquipDetailWnd_Up_star upStar_{*this};
    tzEquipDetailWnd_Gem gems_{panel("gems_page")};
};
}

void showEquipDetailWnd(int heroTid, const EquipInfo& equip) { openWnd<tzEquipDetailWnd>(heroTid, equip); }

// The tab is selected after opening because refresh picks one by itself. findWnd relies on the
// window being there as soon as the call returns.
static void sample(int tab) {
    auto [piece, heroTid] = sampleEquip();
    showEquipDetailWnd(heroTid, *piece);
    findWnd<tzEquipDetailWnd>()->selectTab(tab);
}
WINDOW(tzEquipDetailWnd, [] { sample(Level); })
WINDOW(tzEquipDetailWnd__Stars, [] { sample(Star); })
WINDOW(tzEquipDetailWnd__Gems, [] { sample(Gems); })
