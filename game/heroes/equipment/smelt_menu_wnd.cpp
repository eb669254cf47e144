// The menu of the three ways to turn leftovers back into materials
#include "game/common/window/base_wnd.h"
#include "game/common/window/link.h"
#include "game/common/window/new_tag.h"
#include "game/heroes/collection/select_wnd.h"
#include "game/heroes/equipment/openers.h"

namespace {
class tzDecomposeListWnd : public qnBaseWnd {
public:
    tzDecomposeListWnd() : qnBaseWnd("heroes/decompose_list") { money({EMoneyType::Diamond, EMoneyType::Gold}); }
    // Ties each entry to the function that unlocks it, its tag and its window. It can run
    // repeatedly, as onRestoreRender uses it too.
    void refresh() {
        entry("reset", EFuncType::SmeltHeroReset, ENewTagType::SmeltHeroReset, showHeroResetWnd);
        entry("heroes", EFuncType::SmeltHeroFrag, ENewTagType::SmeltHeroFrag, showHeroSmeltWnd);
        entry("equipment", EFuncType::SmeltEquipMelt, ENewTagType::SmeltEquipMelt, showEuipSmeltWnd);
    }
    void onRestoreRender() override { refresh(); }

private:
    // The furnaces leave the check for being unlocked to their callers, so a new entry needs its
    // lock here as well as its tap. `open` is a plain function pointer, which rules out lambdas
    // with captures.
    void entry(const char* id, int function, int tag, void (*open)()) const {
        onTap(id, open);
        lock(id, function);
        newTag(id, [tag] { return g_Self::kNewTagHandler->isNewTag(tag); });
    }
};
}

void showDecomposeList() { openWnd<tzDecomposeListWnd>(); }
LINK(smelt) { showDecomposeList(); }
WINDOW(tzDecomposeListWnd, [] { showDecomposeList(); })
