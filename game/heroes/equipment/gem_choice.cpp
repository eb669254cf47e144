// The player chooses one of their gems, for a hole or as a material.
#include "game/heroes/equipment/gem_choice.h"

#include "game/common/tables/skill_tables.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/item.h"
#include "game/heroes/equipment/detail_pages.h"
#include "game/heroes/equipment/equip_messages.h"
#include "game/heroes/equipment/gem_handler.h"
#include "game/heroes/equipment/openers.h"

namespace {

// Shows the given stacks as cards and returns the id of the tapped one through `chosen`. The two
// derived classes add nothing; they give holes and materials a window type of their own.
class GemChoiceWnd : public qnBaseWnd {
public:
    GemChoiceWnd() : qnBaseWnd("heroes/gems_decompose_mat") {}

    // `taken`: the gem already in use
    void refresh(std::vector<StackInfo> gems, std::function<void(int)> chosen, int taken = 0) {
        show("empty", gems.empty());
        list("gems")
            .fill(std::move(gems),
                  [=, this](Panel card, const StackInfo& stack) {
                      auto& gem = qnGemTable[stack.Id];
                      card.item("gem").refreshAward(EResourceType::Gem, gem.id, stack.Count, {.name = false});
                      card.text("name", gem.name);
                      card.quality("name", gem.quality);
                      card.show("buff", gem.buffId != 0);
                      // Looked up only for a real buff, as 0 means the gem has none.
                      if (gem.buffId) card.text("buff", qnHeroBuffTable[gem.buffId].name);
                      // The gem already in the hole is listed but cannot be chosen again. The
                      // default 0 stands for no gem, so all cards stay enabled.
                      card.enable("gem", gem.id != taken);
                      // The handler holds its own copy of the stack, so it does not depend on the
                      // list's data staying alive.
                      card.onTap("gem", [=, this] { closeAfter([&] { chosen(stack.Id); }); });
                  })
            .scrollTo(0);
    }
};
class tzEquipDetail_GemsSelectWnd : public GemChoiceWnd {};
class tzGemComSelectWnd : public GemChoiceWnd {};

}

void showGemsSelect(const GemHole& hole, int heroTid, const EquipInfo& equip, int index) {
    // The slot is worked out when the window opens and copied into the handler, so the request
    // names the place the piece had at that moment.
    auto set = [slot = slotOf(heroTid, equip.EquipId), index](int gem) { send(GS_Equip_GemSet_Req{slot, index, gem}); };
    // The piece is not passed on, so gems that do not suit its wearer are offered too.
    openWnd<tzEquipDetail_GemsSelectWnd>(g_Self::kGemHandler->getGemsAtType(hole.Shape), set, hole.GemTid);
}

// Offers the list as it stands, so the caller must already have removed the gems in use.
void showGemComSelectWnd(std::vector<StackInfo> gems, std::function<void(int)> chosen) {
    openWnd<tzGemComSelectWnd>(std::move(gems), std::move(chosen));
}

WINDOW(tzEquipDetail_GemsSelectWnd, [] {
    auto [piece, heroTid] = sampleEquip();
    showGemsSelect({.Index = 1, .Shape = 1}, heroTid, *piece, 1);
})
WINDOW(tzGemComSelectWnd, [] { showGemComSelectWnd(g_Self::kGemHandler->getGemsAtType(1), [](int) {}); })
