/*
 * Sends the requests that must carry a piece of the old state, and ties the server's answers about
 * heroes to what the client does with them. An answer first goes into the player's data, mostly
 * through `change`, and then windows and events follow. Handlers that show a difference get the
 * request back along with the answer and read the old state from it.
 */
#include "game/heroes/collection/hero_messages.h"

#include "game/common/awards/awards.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/audio_define.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/window/bubble.h"
#include "game/common/window/news.h"
#include "game/heroes/collection/hero_handler.h"
#include "game/heroes/tips/tips.h"

// The star is read before sending, because once the answer has been applied the old value is gone.
// The answer's handler passes it on to the fate window as starBefore.
void sendFateActive(const HeroInfo& hero, int fateId) {
    send(GS_Hero_FateActive_Req{hero.HeroBaseInfo.TemplateId, fateId, getFateStar(hero, fateId)});
}
// `watchedHero` only decides whose suit is noted and has no influence on which slots are
// exchanged.
void sendEquipWear(const EquipSlot& from, const EquipSlot& to, int watchedHero) {
    send(GS_Hero_EquipWear_Req{from, to, g_Self::kHeroHandler->getSuitQuality(watchedHero)});
}
void sendEquipTakeon(int templateId) {
    send(GS_Hero_EquipTakeon_Req{templateId, g_Self::kHeroHandler->getSuitQuality(templateId)});
}

ON_ACK(GS_Hero_Data, change)
ON_ACK(GS_Hero_Compose, change, Event_WS_HeroFrag_Compose_Ack)
ON_ACK(GS_Hero_LevelUpgrade, change)
ON_ACK(GS_Hero_QualityUpgrade, change)
ON_ACK(GS_Hero_StarUpgrade, change)
ON_ACK(GS_Hero_FastStarUpgrade, change)
ON_ACK(GS_Hero_XiulianUpgrade, change)
ON_ACK(GS_Hero_XiulianTupo, change)
ON_ACK(GS_Hero_FateActive, change, [](auto&, auto& req) { showShowHeroFateWnd({req.FateId, req.starBefore}); })
ON_ACK(GS_Hero_ArmsCast, change, PUT(ArmsCast))
ON_ACK(GS_Hero_ArmsCastConfirm, change, PUT(ArmsCast))

ON_ACK(GS_Hero_SkillSet, change)
ON_ACK(GS_Hero_SkillRemove, change)
ON_ACK(GS_Hero_SkillSwap, change)
ON_ACK(GS_Hero_SkillInherit, change, PUT(SkillBookList), [](auto& ack) {
    Event_Update_Data.send();  // `change` sent its event before the new book was there
    // The id is copied because the window is opened from a callback. A SkillId of 0 opens none.
    if (ack.SkillId) reveal([id = ack.SkillId] { showNewSkillWnd({id}); });
})

static constexpr auto tellOfSuit = [](auto&, auto& req) { Event_Effect_WearSuit.send(req.suitBefore); };
// tellOfSuit comes last, so that whoever hears the event finds the new equipment in the player's
// data and can compare it with the suit noted in the request.
ON_ACK(GS_Hero_EquipWear, changeQuietly, Event_Update_Data, tellOfSuit)
ON_ACK(GS_Hero_EquipTakeon, change, Event_Update_Data, tellOfSuit)
ON_ACK(GS_Hero_EquipTakeoff, change)
ON_ACK(GS_Hero_EquipSwap, changeQuietly)
ON_ACK(GS_Hero_EquipUpgrade, [](auto& ack) {
    g_Bubble.bubbleInfo(10676);  // "Upgraded!"
    change(ack);
    g_Audio->playSound(AudioDefine::UI_HERO_UPGRADE);
})
ON_ACK(GS_Hero_MowenWear, change, toast(11333))  // "Done!"
ON_ACK(GS_Hero_MowenTakeoff, change)

// First the handbook, so that the award windows already see the new entry.
ON_ACK(GS_Handbook_HeroActivate, PUT(HandbookInfo), change, Event_Update_Handbook)
ON_ACK(GS_Handbook_HeroTarget, PUT(HandbookInfo), change, Event_Update_Handbook)
