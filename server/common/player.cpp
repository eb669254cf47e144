// Finds a player's holdings, and tells the client which of them have changed.
#include "server/common/player.h"

#include "protocol/entry_of.h"
#include "protocol/numbers.h"
#include "protocol/sync.h"
#include "server/common/serve.h"
#include "server/common/world.h"

namespace {
// Ties a type to the section that holds its stacks and to the part of DataChange that reports
// them.
struct StackKind {
    int type;
    const Section<std::vector<StackInfo>>& list;
    std::optional<Delta<StackInfo>> DataChange::* change;
};
}  // namespace

// A type belongs here if its things are only counted. Heroes, equipment, runes and flags are
// missing because each of them is a record of its own.
static const StackKind stackKinds[] = {
    {EResourceType::Money, g_GameData::MoneyList, &DataChange::Money},
    {EResourceType::Props, g_GameData::PropsList, &DataChange::Props},
    {EResourceType::Item, g_GameData::ItemList, &DataChange::Item},
    {EResourceType::Box, g_GameData::BoxList, &DataChange::Box},
    {EResourceType::Gem, g_GameData::GemList, &DataChange::Gem},
    {EResourceType::EquipFrag, g_GameData::EquipFragList, &DataChange::EquipFrag},
    {EResourceType::HeroFrag, g_GameData::HeroFragList, &DataChange::HeroFrag},
};
// Only goes up, so the id of a removed thing isn't given out again. The first one is 1001.
static const Kept<std::int64_t> idsMade{"IdsMade"};
constexpr std::int64_t FirstId = 1000;

static const StackKind* kindOf(int type) {
    auto found = std::ranges::find(stackKinds, type, &StackKind::type);
    return found == std::end(stackKinds) ? nullptr : found;
}

// Null for a type without stacks, so it also serves as the test for one.
const Section<std::vector<StackInfo>>* stacksOf(int type) { return kindOf(type) ? &kindOf(type)->list : nullptr; }

// A player who hasn't been put into a world gets one on first use. The shared pointer keeps it
// alive; world_ alone wouldn't.
World& Player::world() {
    if (!world_) {
        ownWorld_ = std::make_shared<World>(*this);
        world_ = ownWorld_.get();
    }
    return *world_;
}

std::string Player::newId() { return std::to_string(FirstId + ++data[idsMade]); }

// For changing a stack: it is marked at once, before the caller writes. Use count() to look only.
// Refuses a type without stacks.
StackInfo& Player::stack(int type, int id) {
    auto& list = data[need(stacksOf(type))];
    changed_.stacks.emplace(type, id);
    return entryFor(list, &StackInfo::Id, id);
}

// Zero for a missing stack and for a type without stacks, so pay() refuses any cost in such a
// type.
std::int64_t Player::count(int type, int id) const {
    if (!stacksOf(type)) return 0;
    auto& list = read(*stacksOf(type));
    auto found = std::ranges::find(list, id, &StackInfo::Id);
    return found != list.end() ? found->Count : 0;
}

static Ref<HeroInfo> heroIn(const std::vector<Ref<HeroInfo>>& heroes, int templateId) {
    for (auto& hero : heroes)
        if (hero->HeroBaseInfo.TemplateId == templateId) return hero;
    return nullptr;
}

const HeroInfo* Player::findHero(int templateId) const { return heroIn(read(g_GameData::HeroList), templateId).get(); }

HeroInfo* Player::hero(int templateId) {
    // A miss returns before anything is marked; otherwise fillChange() would report the hero as
    // deleted.
    if (!findHero(templateId)) return nullptr;
    changed_.heroes.insert(templateId);
    return heroIn(data[g_GameData::HeroList], templateId).get();
}

// The member that holds the id differs between the kinds of pieces, so the caller names it.
template <class T, class Id>
static Ref<T> pieceIn(const std::vector<Ref<T>>& bag, Id T::* identity, const std::string& id) {
    for (auto& piece : bag)
        if ((*piece).*identity == id) return piece;
    return nullptr;
}

// Looks at what heroes wear first, then in the bag. Null if the piece is in neither.
EquipInfo* Player::equip(const std::string& id) {
    for (auto& wearer : read(g_GameData::HeroList))  // worn pieces are sent with their hero
        for (auto& worn : wearer->EquipList)
            if (worn.Equip && worn.Equip->EquipId == id) {
                // Called only for its mark. The piece itself isn't marked, as it isn't in the bag
                // and would be reported as deleted from there.
                hero(wearer->HeroBaseInfo.TemplateId);
                return worn.Equip.get();
            }
    auto piece = pieceIn(data[g_GameData::EquipList], &EquipInfo::EquipId, id);
    if (piece) changed_.pieces.emplace(EResourceType::Equip, id);
    return piece.get();
}

// Searches as equip() does, through the runes that heroes wear and then the bag.
MowenInfo* Player::rune(const std::string& id) {
    for (auto& wearer : read(g_GameData::HeroList))
        for (auto& worn : wearer->MowenList)
            if (worn.Mowen && worn.Mowen->MowenId == id) {
                hero(wearer->HeroBaseInfo.TemplateId);
                return worn.Mowen.get();
            }
    auto piece = pieceIn(data[g_GameData::MowenList], &MowenInfo::MowenId, id);
    if (piece) changed_.pieces.emplace(EResourceType::Mowen, id);
    return piece.get();
}

// Flags are looked for in the bag only.
FlagInfo* Player::flag(const std::string& id) {
    auto piece = pieceIn(data[g_GameData::FlagList], &FlagInfo::FlagId, id);
    if (piece) changed_.pieces.emplace(EResourceType::Flag, id);
    return piece.get();
}

// Marks on access, as common() and vip() do, without knowing whether the caller will write. To
// look only, use read().
RoleBaseInfo& Player::role() {
    changed_.role = true;
    return data[g_GameData::RoleBaseInfo];
}
RoleCommonInfo& Player::common() {
    changed_.common = true;
    return data[g_GameData::RoleCommonInfo];
}
VipExpInfo& Player::vip() {
    changed_.vip = true;
    return data[g_GameData::VipExpInfo];
}

void Player::remove(int type, const std::string& id) {
    auto erase = [own = id](auto& bag, auto identity) {  // copied, since `id` may belong to the piece
        std::erase_if(bag, [&](auto& piece) { return (*piece).*identity == own; });
    };
    // The mark outlives the piece: fillChange() doesn't find the id in the bag and so reports it
    // as deleted.
    changed_.pieces.emplace(type, id);
    if (type == EResourceType::Equip) erase(data[g_GameData::EquipList], &EquipInfo::EquipId);
    if (type == EResourceType::Mowen) erase(data[g_GameData::MowenList], &MowenInfo::MowenId);
    if (type == EResourceType::Flag) erase(data[g_GameData::FlagList], &FlagInfo::FlagId);
}

// Looks only at marked stacks and leaves their marks, so that fillChange() reports the dropped
// ones as deleted. Money stays in the list at zero.
void Player::dropEmptyStacks() {
    for (auto [type, id] : changed_.stacks) {
        auto isEmpty = [id = id](const StackInfo& stack) { return stack.Id == id && stack.Count <= 0; };
        if (type != EResourceType::Money && std::ranges::any_of(read(*stacksOf(type)), isEmpty))
            std::erase_if(data[*stacksOf(type)], isEmpty);
    }
}

// Creates a part of the change with its first entry, so that kinds without changes stay out of the
// answer.
template <class T>
static T& made(std::optional<T>& part) {
    return part ? *part : part.emplace();
}

template <class T, class Id>
static void listPiece(Delta<Ref<T>, std::string>& delta, const std::vector<Ref<T>>& bag, Id T::* identity,
                      const std::string& id) {
    if (auto piece = pieceIn(bag, identity, id)) delta.Update.push_back(piece);
    else delta.Del.push_back(id);
}

void Player::fillChange(Changed& answer) {
    // Needs the marks, so it has to come before they are taken.
    dropEmptyStacks();
    // Takes the marks and leaves none, so that the next answer doesn't repeat them.
    Marks marks = std::exchange(changed_, {});
    DataChange& change = answer.DataChange.emplace();
    if (marks.role) change.RoleBaseInfo = read(g_GameData::RoleBaseInfo);
    if (marks.common) change.RoleCommonInfo = read(g_GameData::RoleCommonInfo);
    if (marks.vip) change.VipExpInfo = read(g_GameData::VipExpInfo);
    for (auto [type, id] : marks.stacks) {
        auto& list = read(kindOf(type)->list);
        auto& delta = made(change.*kindOf(type)->change);
        // An item spent down to zero is gone from the list by now and goes to Del; gold spent down
        // to zero is still there and goes to Update with count 0.
        if (auto found = std::ranges::find(list, id, &StackInfo::Id); found != list.end())
            delta.Update.push_back(*found);
        else delta.Del.push_back(id);
    }
    for (int id : marks.heroes) {
        if (auto hero = heroIn(read(g_GameData::HeroList), id)) made(change.Hero).Update.push_back(hero);
        else made(change.Hero).Del.push_back(id);
    }
    // Compares with the bags only: a marked piece that a hero has put on counts as deleted there
    // and arrives with the hero.
    for (auto& [type, id] : marks.pieces) {
        using Type = EResourceType;
        if (type == Type::Equip) listPiece(made(change.Equip), read(g_GameData::EquipList), &EquipInfo::EquipId, id);
        if (type == Type::Mowen) listPiece(made(change.Mowen), read(g_GameData::MowenList), &MowenInfo::MowenId, id);
        if (type == Type::Flag) listPiece(made(change.Flag), read(g_GameData::FlagList), &FlagInfo::FlagId, id);
    }
    if (!marks.awards.empty()) answer.AwardList = std::move(marks.awards);
}

// Empty stacks are dropped even if nobody is told, since without their marks they wouldn't be
// found later.
void Player::forgetChange() {
    dropEmptyStacks();
    changed_ = {};
}

// The whole data is fetched first: that redraws nothing, and the answers that do redraw need it.
static GS_Game_SyncMsg_Ntf syncNotice(const std::set<int>& requests) {
    GS_Game_SyncMsg_Ntf notice{{requests.begin(), requests.end()}};
    // Must come before the numbers replace the ids, because it compares ids. The others keep their
    // order.
    std::ranges::stable_partition(notice.IdList, [](int id) { return id == MSG_ID("GS_Game_Data_Req"); });
    std::ranges::transform(notice.IdList, notice.IdList.begin(), numberOf);
    return notice;
}

std::vector<Message> Player::takePushes() {
    std::vector<Message> pushes = std::exchange(notices_, {});
    // Marks without `saved` are not sent; forgetPushes() below drops them.
    if (changed_.saved && changed_.any()) {
        GS_Game_Change_Ntf notice;
        fillChange(notice);
        notice.AwardList.reset();  // so that no award window opens unasked
        // Goes to the front, so that the client has the new data before it handles the other
        // notices and fetches anything.
        pushes.insert(pushes.begin(), Message::of(notice));
    }
    if (!syncs_.empty()) pushes.push_back(Message::of(syncNotice(syncs_)));
    // The notices have been moved out already, but the syncs were only copied and would be sent
    // again.
    forgetPushes();
    return pushes;
}

void Player::forgetPushes() {
    if (changed_.any() || changed_.saved) changed_ = {};  // each request calls this for all players in the world
    notices_.clear();
    syncs_.clear();
}
