// How a regular player gets and strengthens heroes.
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/tables/skill_tables.h"
#include "game/heroes/bag/bag_entry.h"
#include "game/heroes/collection/formation_handler.h"
#include "game/heroes/collection/hero_card.h"
#include "tests/whole/chores.h"
#include "tests/whole/dots.h"

// The heroes to raise: the rarest, and the strongest among equals.
static std::vector<int> favourites(std::size_t count) {
    // The stable sort by rarity keeps the order of getSortedHeros() among equals, so that order
    // decides who is strongest. Without the minimum, resize() would pad a short list with zeros,
    // which are no heroes.
    std::vector<int> heroes;
    for (auto& hero : g_Self::kFormation->getSortedHeros()) heroes.push_back(hero->HeroBaseInfo.TemplateId);
    std::ranges::stable_sort(heroes, std::greater(), [](int hero) { return qnHeroTable[hero].rarity; });
    heroes.resize(std::min(heroes.size(), count));
    return heroes;
}

static void drawHeroes(Regular& game) {
    constexpr int Ten = 10;
    game.enterBuilding(EFuncType::Bar);
    game.touch("normal");
    // The free draw is taken first, as it costs no soldiers. The loop also ends when an attempt
    // fails, since the soldiers would then stay at ten or more and it would never stop.
    if (game.seek("free")) game.attempt("btnOne");
    while (getResourceMoneyByType(EMoneyType::BarSoldier) >= Ten && game.attempt("btnTen")) {
    }
    game.attempt("claim");
}

// ---- On a hero's screen

static void level(Regular& game) {
    if (game.touch("levelTab")) game.repeat("levelTen");
}
static void promote(Regular& game) {
    if (game.walk({"growTab", "qualityTab"})) game.repeat("promote");
}
static void lightStars(Regular& game) {
    if (game.walk({"growTab", "starTab"})) game.repeat("starUp");
}
static void equip(Regular& game) {
    // New pieces are put on before the upgrade, so that it reaches them as well. These steps all
    // expect the hero's screen to be open already and leave the way back to forFavourites.
    if (!game.touch("equipTab")) return;
    game.attempt("takeOn");
    game.attempt("upgradeAll");
}
static void learnSkill(Regular& game) {
    if (!game.walk({"growTab", "skillTab", "skillCells/add"})) return;
    game.attempt("activate");
    game.touch("use");
}
static void tieFates(Regular& game) {
    if (!game.walk({"growTab", "fateTab"})) return;
    // Each fate is tried on its own, so one that cannot be raised yet does not hold up the others.
    for (auto fate : {"fate1/raise", "fate2/raise", "fate3/raise"}) game.attempt(fate);
}
static void train(Regular& game) {
    constexpr int MostBreakthroughs = 5;
    auto pearls = [] {
        return getResourceByType(EResourceType::Item, itemsOfType[EItemType::HeroXiulian].front()->id);
    };
    if (!game.walk({"growTab", "trainingTab"})) return;
    // Ends after five breakthroughs, when the pearls run out, or at the first breakthrough that
    // fails. Training comes first in each round, and its question has to be agreed to before the
    // next button can be tapped.
    for (int times = 0; times < MostBreakthroughs && pearls(); ++times) {
        if (game.touch("trainAll")) game.agree();
        if (!game.attempt("breakThrough")) return;
    }
}
static void setGems(Regular& game) {
    if (!game.walk({"equipTab", "gems"})) return;
    if (game.touch("firstHole/hole")) game.touch("confirm");
    game.touch("fill");
}
static void wearRunes(Regular& game) {
    if (!game.touch("runeTab")) return;
    // A kind is skipped if its place has no button for adding. Going back to the hero's screen
    // matters even when nothing was worn, because the next kind is looked for there.
    for (int kind = 1; kind <= EMowenType::Type6; ++kind)
        if (game.seek(format("rune%d/add", kind)) && game.touch(format("kind%d", kind))) {
            game.walk({"choice1", "wear"});
            game.backTo("tzHeroDetailWnd");
        }
}

// The step is a template argument, so that each instance is a plain function taking only the game,
// as the table of chores needs. The favourites are picked once before the loop, so a hero who
// grows stronger meanwhile does not change who comes next.
template <void (*Step)(Regular&), int Heroes = FieldSlots>
static void forFavourites(Regular& game) {
    if (!game.walk({"hero", "heroes"})) return;
    for (int hero : favourites(Heroes)) {
        if (game.touch(heroCardId(hero))) Step(game);
        game.backTo("tzHeroWnd");
    }
}

// Of the heroes who pass on their skill at few stars, raises the one with the most fragments.
static void inheritSkill(Regular& game) {
    constexpr int FewStars = 3;
    std::vector<int> teachers;
    for (auto& hero : g_Self::kFormation->getSortedHeros())
        if (auto offer = heroSkillInherits.getRecord(hero->HeroBaseInfo.TemplateId); offer && offer->star <= FewStars)
            teachers.push_back(offer->id);
    // std::ranges::max must not be given an empty range.
    if (teachers.empty()) return;
    // Pairs compare stars first, and fragments only between equals: a hero with 2 stars and no
    // fragments goes before one with 1 star and 50 fragments.
    int teacher = std::ranges::max(teachers, {}, [](int hero) {
        return std::pair(getHeroByTemplateId(hero)->HeroBaseInfo.Star,
                         getResourceByType(EResourceType::HeroFrag, hero));
    });
    if (!game.walk({"hero", "heroes", heroCardId(teacher)})) return;
    // The stars come before the lesson, because the offer asks for a certain number of them.
    lightStars(game);
    game.walk({"levelTab", "inherit", "learn"});
}

// ---- For the whole team

// Only red pieces at a high level can get stars. A worn piece stays on its hero.
static bool layOnAnvil(Regular& game, int helmet) {
    // Tries the bag first. If that fails, the walk may have ended in some window along the way, so
    // the search among worn helmets starts again from home. Returns whether the piece's upgrade
    // window was reached.
    if (game.walk({"bag", "equip", bagCellId(EResourceType::Equip, helmet), "btnOpen"})) return true;
    game.goHome();
    for (auto& hero : g_Self::kFormation->getSortedHeros())
        if (auto worn = getWornEquip(*hero, EEquipType::Helmet); worn && worn->TemplateId == helmet)
            return game.walk({"hero", "heroes", heroCardId(hero->HeroBaseInfo.TemplateId), "equipTab",
                              format("equip%d", EEquipType::Helmet), "upgrade"});
    return false;
}
static void starEquipment(Regular& game) {
    constexpr int RedHelmet = 260301;  // from the secret book
    if (!layOnAnvil(game, RedHelmet)) return;
    // Levels go first, since stars need a high level.
    game.repeat("upTen");
    game.walk({"star", "starUp"});
}

static void saveTeam(Regular& game) {
    game.walk({"hero", "formation", "savedTeams", "editTeams", "team1", "auto", "save"});
}
static void raiseLegend(Regular& game) {
    if (game.walk({"menu", "tech"})) game.repeat("upgrade");
}
static void starLegend(Regular& game) { game.walk({"menu", "tech", "star", "up"}); }
static void hoistFlag(Regular& game) {
    game.enterBuilding(EFuncType::Flag);
    game.walk({"flag1/flag", "use"});
}
static void wakeSouls(Regular& game) {
    game.enterBuilding(EFuncType::HeroSoul);
    game.attempt("activateAll");
}
static void wakeTreasures(Regular& game) {
    game.enterBuilding(EFuncType::Treasure);
    game.attempt("activateAll");
}
// A fate's button is always enabled. Only its dot tells when all three artifacts are high enough.
static void wakeArtifacts(Regular& game) {
    // Repeats only while the last round changed something; otherwise a dot that stays lit would
    // keep it going forever. With 40 changes so far, 40 > -1 lets the first round in and stores
    // 40; if that round changes nothing, 40 > 40 ends the loop.
    int before = -1;
    if (!game.walk({"menu", "artifact"})) return;
    while (game.changes() > std::exchange(before, game.changes()) && game.touch("*", wearsDot)) {
        // The dot may lead to an artifact, which is raised as far as it goes, or to the fate
        // itself, which takes one tap.
        if (game.top() == "tzArtifactUpWnd") game.repeat("up");
        else game.touch("up");
        game.backTo("tzArtifaceFateWnd");
    }
}

static void smeltFragments(Regular& game) {
    game.enterBuilding(EFuncType::SmeltHeroReset);
    game.walk({"heroes", "autoAdd", "confirm", "smelt", "confirm"});
}
static void smeltEquipment(Regular& game) {
    game.enterBuilding(EFuncType::SmeltHeroReset);
    game.walk({"equipment", "quick", "option2", "confirm", "smelt", "confirm"});  // blue pieces, too
}
static void resetHero(Regular& game) {
    constexpr int Gladiator = 1092;  // the first hero, once there are better ones
    // A hero who still fights in the team is left alone.
    if (g_Self::kFormation->isWorking(Gladiator)) return;
    game.enterBuilding(EFuncType::SmeltHeroReset);
    game.walk({"reset", "slot", heroCardId(Gladiator), "reset"});
    game.wait(3);  // for the animation
}

std::vector<Chore> heroChores() {
    namespace F = EFuncType;
    using enum Habit;
    // The order of the rows matters. Heroes are drawn first, so that the later rows can already
    // count them among the favourites, and smelting comes after the chores that use up fragments
    // and equipment.
    return {
        {F::Bar, "GS_Bar_Draw_Req", Daily, drawHeroes},
        {F::EquipStar, "GS_Equip_StarUpgrade_Req", Once, starEquipment},  // before the gold is spent on the rest
        {F::HeroLevel, "GS_Hero_LevelUpgrade_Req", Always, forFavourites<level>},
        {F::HeroQuality, "GS_Hero_QualityUpgrade_Req", Daily, forFavourites<promote>},
        {F::EquipLevel, "GS_Hero_EquipUpgrade_Req", Daily, forFavourites<equip>},
        {F::HeroStar, "GS_Hero_StarUpgrade_Req", Weekly, forFavourites<lightStars>},
        {F::HeroSkill, "GS_Hero_SkillSet_Req", Once, forFavourites<learnSkill, 2>},
        {F::HeroFate, "GS_Hero_FateActive_Req", Once, forFavourites<tieFates>},
        {F::HeroXiulian, "GS_Hero_XiulianUpgrade_Req", Weekly, forFavourites<train>},
        {F::SkillInherit, "GS_Hero_SkillInherit_Req", Once, inheritSkill},
        {F::EquipGem, "GS_Hero_EquipGemSet_Req", Weekly, forFavourites<setGems>},
        {F::Mowen, "GS_Hero_MowenWear_Req", Weekly, forFavourites<wearRunes>},
        {F::Layout, "GS_Layout_Set_Req", Once, saveTeam},
        {F::Formation, "GS_Formation_LevelUpgrade_Req", Weekly, raiseLegend},
        {F::FormationSkill, "GS_Formation_ActSkillLevel_Req", Once, starLegend},
        {F::Flag, "GS_Flag_Set_Req", Once, hoistFlag},
        {F::HeroSoul, "GS_HeroSoul_ActivateAll_Req", Weekly, wakeSouls},
        {F::Treasure, "GS_Treasure_ActivateAll_Req", Weekly, wakeTreasures},
        {F::Artifact, "GS_Bag_ArtifactActive_Req", Daily, wakeArtifacts},
        {F::SmeltHeroFrag, "GS_Smelt_HeroFrag_Req", Once, smeltFragments},
        {F::SmeltEquipMelt, "GS_Smelt_EquipMeltConfirm_Req", Daily, smeltEquipment},
        {F::SmeltHeroReset, "GS_Smelt_HeroResetConfirm_Req", Once, resetHero},
    };
}
