/*
 * Wraps the local server's traffic in both directions. Outgoing messages first lose the fields
 * that the table lists for them, then have their textual event ids turned into numbers. Incoming
 * requests have these numbers turned back into the texts. Both directions share one list of ids,
 * in which an id's position gives its number, so entries must never be removed or reordered.
 */
#include "tests/strict_server.h"

#include "protocol/numbers.h"
#include "protocol/sync.h"

// What these answers contain beyond what every server sends. When you add an answer, compare its record with the
// protocol, and list here what only the local server fills in.
constexpr std::pair<const char*, const char*> Surplus[] = {
    {"DataChange AwardList",
     "Activity_DepositData Arena_FightStart Artifact_Data Bgz_FightStart Bloody_Data Bloody_HeroSale Bloody_LevelStart "
     "Bloody_SetLayout Bloody_ShopAbilityBuy Bloody_ShopHeroBuy Bloody_ShopItemLock Bloody_ShopItemUnlock "
     "Bloody_ShopRefresh Flag_ChangeCancel Flag_Set ForceElite_FightStart Force_FightStart Friends_FightResult "
     "Friends_FightStart GradeRace_Data GradeRace_RandomFightStart GradeRace_SelectFightStart GradeRace_UpgradeConfirm "
     "GradeRace_UpgradeFightStart HomelandForce_BossFightStart LegionBoss_FightStart Legion_ApplyPass "
     "Legion_ApplyPassAll Legion_Data Legion_JoinQuick Legion_JoinSet Legion_Kick Legion_Members Legion_Quit "
     "Mirage_ChooseBarrackHero Mirage_ChooseHero Mirage_Data Mirage_EventAltar Mirage_EventBuff Mirage_EventPortal "
     "Mirage_EventSpring Mirage_RefreshBuff Monopoly_AbilitySet Monopoly_ChangeHero Monopoly_Close Monopoly_Data "
     "Monopoly_EventAbility Monopoly_EventFight Monopoly_EventFlashFight Monopoly_EventRandom Monopoly_EventRecover "
     "Monopoly_EventTrigger Monopoly_Open Monopoly_RebirthHero Monopoly_RecoverSet Monopoly_UpgradeLand "
     "Operate_HolidayTaskData Pata_FightStart Shop_Data TrialBoss_FightStart Trial_FightStart VoucherShop_CartAdd "
     "VoucherShop_CartCheckOut VoucherShop_CartRemove VoucherShop_CartRemoveAll VoucherShop_Data WorldBoss_FightStart "
     "WorldDungeon_FightStart WorldEvent_HorseFightStart"},
    {"DataChange FightInfo", "GradeRace_UpgradeFightResult"},
    {"LegionBaseInfo", "Legion_Members"},
    {"MirageInfo", "Mirage_ChooseHero Mirage_Revive"},
    {"MirageHeroList", "Mirage_EventBox Mirage_EventPortal Mirage_LayerAward Mirage_RefreshBuff"},
    {"MonopolyInfo", "Monopoly_PassAward"},
    {"MonopolyList",
     "Monopoly_ChangeHero Monopoly_ChangeRes Monopoly_EventAbility Monopoly_EventBoxAward Monopoly_EventFight "
     "Monopoly_EventFlashFight Monopoly_EventRandom Monopoly_EventRecover Monopoly_EventRes Monopoly_EventTrigger "
     "Monopoly_FightResult Monopoly_GoStart Monopoly_Open Monopoly_RebirthHero Monopoly_UpgradeLand"},
    {"MonopolyHeroList",
     "Monopoly_ChangeRes Monopoly_EventAbility Monopoly_EventBoxAward Monopoly_EventFight Monopoly_EventFlashFight "
     "Monopoly_EventRandom Monopoly_EventRecover Monopoly_EventRes Monopoly_EventTrigger Monopoly_GoStart "
     "Monopoly_PassAward Monopoly_UpgradeLand"}};

// Splits at white space. This lets the table's rows be written as plain texts with several names
// in each.
static std::vector<std::string> wordsOf(const char* text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

// Turns the table around, from fields with their answers to answers with their fields. Each field
// of a row applies to each of its answers, and rows add up: GS_Legion_Members_Ack gets DataChange
// and AwardList from the first row and LegionBaseInfo from a later one.
static std::map<std::string, std::set<std::string>> byAnswer() {
    std::map<std::string, std::set<std::string>> surplus;
    for (auto [fields, answers] : Surplus)
        for (auto& answer : wordsOf(answers))
            for (auto& field : wordsOf(fields)) surplus["GS_" + answer + "_Ack"].insert(field);
    return surplus;
}

// The local server's own ids of events are texts, such as "loginSum_5".
static std::vector<std::string> eventIds;
// Too large for 32 bits, so a client that stores an event's number in a smaller type would lose
// it.
constexpr std::int64_t FirstEvent = 5'000'000'001;

// Works on the text of the message, so it finds events at any depth without knowing the records.
// If "loginSum_5" is the first event seen, "UUID":"loginSum_5" becomes "UUID":5000000001, and the
// next new id gets 5000000002. An id without an underscore stays as it is.
static void numberEvents(std::string& text) {
    constexpr std::string_view Key = "\"UUID\":\"";
    for (std::size_t at = 0; (at = text.find(Key, at)) != text.npos; ++at) {
        auto begin = at + Key.size();
        std::string id = text.substr(begin, text.find('"', begin) - begin);
        if (id.find('_') == id.npos) continue;
        // For an id not seen before, this is the size of the list, which is exactly the position
        // that push_back gives it. A known id keeps its number in every later message.
        auto known = std::ranges::find(eventIds, id) - eventIds.begin();
        if (known == std::ssize(eventIds)) eventIds.push_back(id);
        // Starts one character early and takes two more than the id, so the quotation marks go too
        // and the value becomes a JSON number.
        text.replace(begin - 1, id.size() + 2, std::to_string(FirstEvent + known));
    }
}

static void nameEvents(Json& request) {
    // A request without a number here gets -1 and passes unchanged, as does a number outside the
    // range given out so far.
    auto index = request["UUID"].isNumber() ? request["UUID"].whole() - FirstEvent : -1;
    if (index >= 0 && index < std::ssize(eventIds)) request.set("UUID", eventIds[index]);
}

static void leaveOutSurplus(Player& player, Message& message) {
    // The notice of changes is exchanged for one that merely names the game data request. The
    // client then has to fetch the data itself instead of being handed it.
    if (message.name == msgName<GS_Game_Change_Ntf>())  // no other server sends this
        message = Message::of(GS_Game_SyncMsg_Ntf{{numberOf(msgId<GS_Game_Data_Req>())}});
    static const auto surplus = byAnswer();
    auto found = surplus.find(message.name);
    // Most messages have nothing to leave out, so they return here without being parsed.
    if (found == surplus.end()) return;
    auto whole = fromJson<Json>(message.text);
    Json kept = Json::map();
    for (auto& key : whole.keys())
        if (!found->second.contains(key)) kept.set(key, whole[key]);
    message.text = toJson(kept);
    // If the change that was left out told of money, the client can't know its new balance. The
    // server then makes it fetch the game data again, or the tests would see an old amount.
    // Nothing is needed if DataChange was kept.
    if (!whole["DataChange"]["Money"].isNull() && kept["DataChange"].isNull()) player.sync<GS_Game_Data_Req>();
}

OtherServer strictServer() {
    return {.trim =
                [](Player& player, Message& message) {
                    // Goes first, as it may replace the whole message. The events are then
                    // numbered in what is really sent, including messages that lost nothing.
                    leaveOutSurplus(player, message);
                    numberEvents(message.text);
                },
            .hear = nameEvents};
}
