// The gates of the four trials, and the enemies behind one of them.
#include "game/battle/line_up/battle_modes.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/function_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/text/formats.h"
#include "game/common/window/backdrop.h"
#include "game/common/window/base_wnd.h"
#include "game/common/window/function_lock.h"
#include "game/common/window/hero_avatar.h"
#include "game/common/window/item.h"
#include "game/entry/tutorial/guide.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/modes/attempts/attempts.h"
#include "game/modes/trials/trial_handler.h"
#include "game/offers/events/operate_handler.h"

static auto& trials = g_Self::kTrialHandler;
// Indexed by trial type minus 1, so the order must follow the types: trial 2 uses Trial2 at index
// 1.
constexpr std::array NewTags{ENewTagType::Trial, ENewTagType::Trial2, ENewTagType::Trial3, ENewTagType::Trial4};

static const FunctionRow& functionOf(int trialType) { return qnFunctionUnlockTable[trialFunction(trialType)]; }

// Shows the first award of the list. The emptiness test before the item is needed because front()
// must not be called on an empty list.
static void showAward(Panel place, const TrialEntry& trial, bool shown = true) {
    place.show("award", shown && !trial.AwardList.empty());
    if (!trial.AwardList.empty()) place.item("award").refreshAward(trial.AwardList.front(), {.name = false});
}

namespace {
// Shows a gate for each trial. A tap runs through onTrials(), which ends in a preview request; the
// detail window opens from that ack and not from here.
class tzTrialWnd : public qnBaseWnd {
public:
    tzTrialWnd()
        : qnBaseWnd("modes/trial", {.full = true, .retain = Retain::Lv3, .outside = "", .newTag = ENewTagType::Trial}) {
        for (int type = 1; type <= TrialKinds; ++type) {
            // The type is captured by value, since the loop variable is gone by the time a gate is
            // tapped.
            gateOf(type).onTap("btnTrials", [this, type] { onTrials(type); });
            gateOf(type).newTag("marks", [type] { return g_Self::kNewTagHandler->isNewTag(NewTags[type - 1]); });
            gateOf(type).badge("marks", [type] { return trials->hasChallengeNotify(type); });
        }
        onEvent(Event_Update_TrialInfo, [this] { refreshDetail(); });
    }
    void refresh() {
        g_Guide->execGuide(GUIDE_STEP_TRIAL);
        refreshDetail();
    }
    // Also called by showTrialWnd(), so entering through a link passes the same checks as a tap on
    // the gate.
    void onTrials(int type) const {
        if (isLockAndTip(trialFunction(type))) return;
        // Marked before the redraw, and even if the trial turns out not to have started: looking
        // at it is enough to clear the tag.
        g_Self::kNewTagHandler->setSeen(NewTags[type - 1]);
        refreshDetail();
        // A text here means the trial is still to start, and it is shown instead of asking for an
        // enemy.
        if (std::string wait = trials->getLeftTime(type); !wait.empty()) g_Bubble.bubbleInfo(wait);
        else send(GS_Trial_FightPreview_Req{type});
    }

private:
    Panel gateOf(int type) const { return panel(format("trial%d", type)); }

    void refreshDetail() const {
        for (int type = 1; type <= TrialKinds; ++type) {
            Panel gate = gateOf(type);
            bool open = trials->isTrialOpen(type);
            gate.state("", open ? "" : "closed");
            gate.text("name", functionOf(type).name);
            gate.text("level", trials->getTrialLevel(type));
            gate.text("attempts", attemptsText(trials->getTrial(type)));
            gate.show("doubleDrop", open && g_Self::kOperateHandler->isOperateDoubleDrop(EFuncType::Trial));
            // Passing `open` hides the award of a closed trial, just as the double drop above
            // needs an open one.
            showAward(gate, trials->getTrial(type), open);
        }
    }
};

// Shows the enemy and the progress of a single trial. Enemy and progress change through different
// acks, so each has its own event and its own redraw.
class tzTrialDetailWnd : public qnBaseWnd {
public:
    tzTrialDetailWnd() : qnBaseWnd("modes/trial_detail", {.full = true, .retain = Retain::Lv3, .outside = ""}) {
        money({EMoneyType::Diamond});
        onTap("btnFight", [this] { onFight(); });
        onTap("sweep", [this] { onSaodang(); });
        onEvent(Event_Update_TrialInfo, [this] { showProgress(); });
        onEvent(Event_Update_EnemyTeam, [this] { refreshTrialFormation(); });
    }
    void refresh(int type) {
        // Stored first because trial(), and through it showProgress(), looks up the entry by this
        // type.
        trialType = type;
        part<qnCombatScene>("back").load(
            qnRandomSceneTable[trialCombatType(type)].pick(part<qnCombatScene>("back").getSceneId()));
        text("title", functionOf(type).name);
        text("goal", functionOf(type).functionDesc);
        // Reads the shared EnemyTeam, which the preview ack fills before it opens this window.
        refreshTrialFormation();
        showProgress();
    }

private:
    const TrialEntry& trial() const { return trials->getTrial(trialType); }

    void refreshTrialFormation() const {
        const BattleTeam& enemy = *g_GameData::EnemyTeam;
        text("fv", foramatCurrency(enemy.RoleBaseInfo.FV));
        for (int slot = 1; slot <= FieldSlots; ++slot) {
            Panel place = panel(format("enemy%d", slot));
            auto hero = std::ranges::find(enemy.HeroList, slot, &BattleHeroDetail::Index);
            // A slot shows a figure if a hero stands on it and the hero table knows his template;
            // other slots are hidden.
            place.show("", hero != enemy.HeroList.end() && qnHeroTable.getRecord(hero->TemplateId));
            // Leaves before `hero` is used, since for an empty slot it is the end iterator.
            if (!place.root().visible) continue;
            // An AvatarId of 0 means no special look, so the hero's template decides the figure.
            place.part<qnHeroAvatar>("figure").refresh(hero->AvatarId ? hero->AvatarId : hero->TemplateId);
            place.text("caption", "Lv.%d", hero->Level);
        }
    }

    void showProgress() const {
        say("floor", 10162, trial().Level);  // "Stage %d"
        // A trial begins at level 1, so this shows once a first stage has been won.
        show("sweep", trial().Level > 1);
        showAward(*this, trial());
        // If the first award is a currency, the window shows the player's stock of that currency.
        if (auto& awards = trial().AwardList; !awards.empty() && awards.front().Type == EResourceType::Money)
            money({awards.front().Id});
        // What the VIP level still allows: with 5 purchases permitted and 2 made, 3 remain.
        int forSale = qnVipTable[g_Self::getVipLevel()].trialBuy - trial().BuyCombat;
        // The offer replaces the attempts when none are left and some can still be bought. With
        // neither, the normal text stays.
        if (trial().left() <= 0 && forSale > 0)
            text("attempts", "%s%d", getStringTable(11609), forSale);  // "Can buy: "
        else text("attempts", attemptsText(trial()));
        // The reason doubles as the switch: an empty text hides the label and enables the button,
        // any other text is shown and disables it.
        std::string closed = whyClosed(trialCaps, trial().Level + 1);
        text("limit", closed);
        show("limit", !closed.empty());
        enable("btnFight", closed.empty());
    }

    // The stage is checked before the attempts, so a newcomer is told to win first and isn't
    // offered attempts for a sweep he can't do.
    void onSaodang() const {
        if (trial().Level <= 1) g_Bubble.bubbleInfo(11074);  // "Win the first stage yourself..."
        else if (trial().left() <= 0) onAdd();
        else send(GS_Trial_SaoDang_Req{trialType});
    }
    void onFight() const {
        if (g_Self::kFormation->isEmpty()) return;
        if (trial().left() <= 0) onAdd();
        else showEmbattleNormal(trialCombatType(trialType), trialType);
    }
    void onAdd() const {
        // The type is copied into the callback, which therefore doesn't need this window when the
        // purchase is confirmed.
        offerAttempts(trial(), kTrialBaseTable->combat, &VipRow::trialBuy,
                      [type = trialType](int count) { send(GS_Trial_BuyCombat_Req{type, count}); });
    }

    int trialType = -1;
};
}

void showTrialWnd(int enter) {
    openWnd<tzTrialWnd>();
    // Looked up again after opening, and skipped if the window isn't there. An `enter` of 0 stops
    // at the gates.
    if (auto* wnd = findWnd<tzTrialWnd>(); wnd && enter > 0) wnd->onTrials(enter);
}
void showTrialDetailWnd(int trialType) {
    // The type is used as a key for the function and scene tables, so a number outside 1 to
    // TrialKinds is refused with a warning.
    if (trialType < 1 || trialType > TrialKinds) return warning("there is no trial %d", trialType);
    openWnd<tzTrialDetailWnd>(trialType);
}
WINDOW(tzTrialWnd, [] { showTrialWnd(); })
WINDOW(tzTrialDetailWnd, [] { send(GS_Trial_FightPreview_Req{ETrialType::GoldFarming}); })
