#include "server/common/player.h"

#include "game/common/foundation/version.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/player_tables.h"
#include "server/common/serve.h"

namespace {
struct ServerInfo {  // what the server alone keeps with a player's data
    std::int64_t lastId = 1000;
    FIELDS(ServerInfo, lastId)
};
}
SECTION(::ServerInfo, ServerInfo)

static const Section<std::vector<StackInfo>>* sectionOf(int type) {
    switch (type) {
        case EResourceType::Money: return &g_GameData::MoneyList;
        case EResourceType::Props: return &g_GameData::PropsList;
        case EResourceType::Item: return &g_GameData::ItemList;
        case EResourceType::Box: return &g_GameData::BoxList;
        case EResourceType::Gem: return &g_GameData::GemList;
        case EResourceType::EquipFrag: return &g_GameData::EquipFragList;
        case EResourceType::HeroFrag: return &g_GameData::HeroFragList;
        default: return nullptr;
    }
}

std::int64_t& Player::lastId() { return data[g_GameData::ServerInfo].lastId; }

StackInfo& Player::stack(int type, int id) {
    auto section = sectionOf(type);
    if (!section) refuse(EErrorCode::ParamError);
    stacks_.emplace(type, id);
    auto& list = data[*section];
    auto found = std::ranges::find(list, id, &StackInfo::Id);
    return found != list.end() ? *found : list.emplace_back(StackInfo{.Id = id});
}

std::int64_t Player::count(int type, int id) {
    auto section = sectionOf(type);
    if (!section) return 0;
    auto& list = data[*section];
    auto found = std::ranges::find(list, id, &StackInfo::Id);
    return found != list.end() ? found->Count : 0;
}

HeroInfo* Player::hero(int templateId) {
    for (auto& hero : data[g_GameData::HeroList])
        if (hero->HeroBaseInfo.TemplateId == templateId) {
            heroes_.insert(templateId);
            return hero.get();
        }
    return nullptr;
}

template <class T, class Id>
static T* findPiece(std::vector<Ref<T>>& bag, Id T::* identity, const std::string& id) {
    for (auto& piece : bag)
        if ((*piece).*identity == id) return piece.get();
    return nullptr;
}

EquipInfo* Player::equip(const std::string& id) {
    if (auto piece = findPiece(data[g_GameData::EquipList], &EquipInfo::EquipId, id)) {
        pieces_.emplace(EResourceType::Equip, id);
        return piece;
    }
    for (auto& hero : data[g_GameData::HeroList])  // worn: it travels with its hero
        for (auto& worn : hero->EquipList)
            if (worn.Equip && worn.Equip->EquipId == id) {
                heroes_.insert(hero->HeroBaseInfo.TemplateId);
                return worn.Equip.get();
            }
    return nullptr;
}

MowenInfo* Player::rune(const std::string& id) {
    if (auto piece = findPiece(data[g_GameData::MowenList], &MowenInfo::MowenId, id)) {
        pieces_.emplace(EResourceType::Mowen, id);
        return piece;
    }
    for (auto& hero : data[g_GameData::HeroList])
        for (auto& worn : hero->MowenList)
            if (worn.Mowen && worn.Mowen->MowenId == id) {
                heroes_.insert(hero->HeroBaseInfo.TemplateId);
                return worn.Mowen.get();
            }
    return nullptr;
}

FlagInfo* Player::flag(const std::string& id) {
    auto piece = findPiece(data[g_GameData::FlagList], &FlagInfo::FlagId, id);
    if (piece) pieces_.emplace(EResourceType::Flag, id);
    return piece;
}

RoleBaseInfo& Player::role() {
    role_ = true;
    return data[g_GameData::RoleBaseInfo];
}
RoleCommonInfo& Player::common() {
    common_ = true;
    return data[g_GameData::RoleCommonInfo];
}
VipExpInfo& Player::vip() {
    vip_ = true;
    return data[g_GameData::VipExpInfo];
}

void Player::pay(const AwardList& cost) {
    for (const AwardInfo& part : cost)
        if (part.Count < 0 || count(part.Type, part.Id) < part.Count)
            refuse(part.Type == EResourceType::Money ? EErrorCode::MoneyNotEnough : EErrorCode::ItemNotEnough);
    for (const AwardInfo& part : cost) stack(part.Type, part.Id).Count -= part.Count;
}

void Player::learn(std::int64_t exp) {
    std::int64_t& own = common().RoleExp;
    int& level = role().Level;
    own += exp;
    for (int need = getExpNeed(level); need > 0 && own >= need && level < MAX_ROLE_LEVEL; need = getExpNeed(++level))
        own -= need;
}

void Player::give(const AwardList& awards, bool shown) {
    for (const AwardInfo& award : awards) {
        if (shown) awards_.push_back(award);
        if (award.Type == EResourceType::Money && award.Id == EMoneyType::RoleExp) {
            learn(award.Count);
            continue;
        }
        if (sectionOf(award.Type)) {
            stack(award.Type, award.Id).Count += award.Count;
            continue;
        }
        for (std::int64_t copy = 0; copy < award.Count; ++copy) {
            std::string id = newId();
            if (award.Type == EResourceType::Equip) {
                data[g_GameData::EquipList].push_back(makeRef(
                    EquipInfo{.EquipId = id, .TemplateId = award.Id, .Quality = qnEquipTable[award.Id].quality}));
                equip(id);
            } else if (award.Type == EResourceType::Mowen) {
                data[g_GameData::MowenList].push_back(
                    makeRef(MowenInfo{.MowenId = id, .TemplateId = award.Id, .New = true}));
                rune(id);
            } else if (award.Type == EResourceType::Flag) {
                data[g_GameData::FlagList].push_back(makeRef(FlagInfo{.FlagId = id, .TemplateId = award.Id}));
                flag(id);
            } else if (award.Type == EResourceType::Hero) {
                if (hero(award.Id)) {  // a hero is owned once; a further copy becomes fragments
                    stack(EResourceType::HeroFrag, award.Id).Count += getHeroComposeNeed(award.Id).frag;
                    continue;
                }
                HeroInfo made;
                auto& start = qnHeroRarityTable[qnHeroTable[award.Id].rarity];
                made.HeroBaseInfo = {.HeroId = id,
                                     .TemplateId = award.Id,
                                     .AvatarId = award.Id,
                                     .QualityLevel = start.qualityLvl,
                                     .Star = start.star};
                data[g_GameData::HeroList].push_back(makeRef(std::move(made)));
                hero(award.Id);
            }
        }
    }
}

void Player::remove(int type, const std::string& id) {
    pieces_.emplace(type, id);
    if (type == EResourceType::Equip)
        std::erase_if(data[g_GameData::EquipList], [&](auto& piece) { return piece->EquipId == id; });
    if (type == EResourceType::Mowen)
        std::erase_if(data[g_GameData::MowenList], [&](auto& piece) { return piece->MowenId == id; });
    if (type == EResourceType::Flag)
        std::erase_if(data[g_GameData::FlagList], [&](auto& piece) { return piece->FlagId == id; });
}

void Player::forgetChange() {
    Changed nothing;
    fillChange(nothing);
}

void Player::fillChange(Changed& answer) {
    DataChange& change = answer.DataChange.emplace();
    if (std::exchange(role_, false)) change.RoleBaseInfo = data[g_GameData::RoleBaseInfo];
    if (std::exchange(common_, false)) change.RoleCommonInfo = data[g_GameData::RoleCommonInfo];
    if (std::exchange(vip_, false)) change.VipExpInfo = data[g_GameData::VipExpInfo];

    std::optional<Delta<StackInfo>> DataChange::* const parts[] = {
        &DataChange::Money, &DataChange::Props,     &DataChange::Item,    &DataChange::Box,
        &DataChange::Gem,   &DataChange::EquipFrag, &DataChange::HeroFrag};
    constexpr int types[] = {EResourceType::Money, EResourceType::Props,     EResourceType::Item,    EResourceType::Box,
                             EResourceType::Gem,   EResourceType::EquipFrag, EResourceType::HeroFrag};
    for (auto& [type, id] : std::exchange(stacks_, {})) {
        auto& part = change.*parts[std::ranges::find(types, type) - types];
        if (!part) part.emplace();
        auto& list = data[*sectionOf(type)];
        auto found = std::ranges::find(list, id, &StackInfo::Id);
        if (found->Count > 0 || type == EResourceType::Money) {
            part->Update.push_back(*found);
        } else {
            part->Del.push_back(id);
            list.erase(found);
        }
    }
    for (int id : std::exchange(heroes_, {})) {
        if (!change.Hero) change.Hero.emplace();
        for (auto& hero : data[g_GameData::HeroList])
            if (hero->HeroBaseInfo.TemplateId == id) change.Hero->Update.push_back(hero);
    }
    auto piece = [](auto& part, auto& bag, auto identity, const std::string& id) {
        if (!part) part.emplace();
        for (auto& entry : bag)
            if ((*entry).*identity == id) return part->Update.push_back(entry);
        part->Del.push_back(id);
    };
    for (auto& [type, id] : std::exchange(pieces_, {})) {
        if (type == EResourceType::Equip) piece(change.Equip, data[g_GameData::EquipList], &EquipInfo::EquipId, id);
        if (type == EResourceType::Mowen) piece(change.Mowen, data[g_GameData::MowenList], &MowenInfo::MowenId, id);
        if (type == EResourceType::Flag) piece(change.Flag, data[g_GameData::FlagList], &FlagInfo::FlagId, id);
    }
    if (!awards_.empty()) answer.AwardList = std::exchange(awards_, {});
}
