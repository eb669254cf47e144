/*
 * Fills the cell of one chat line: a system text, written words, a single smiley, or a card for
 * something shared. A caller gets the cell's layout from getLineTemplate and fills it with
 * showChatLine; both rely on shareOf, so layout and content agree. The table `shares` ties a kind
 * of share to its layout, the function that draws its data and the one that answers a tap. Draws,
 * equipment and line-ups open from the data in the line, while the other kinds ask the server for
 * more.
 */
#include "game/social/chat/chat_lines.h"

#include "game/battle/line_up/formation_wnd.h"
#include "game/battle/line_up/player_head.h"
#include "game/common/foundation/message.h"
#include "game/common/foundation/self_role.h"
#include "game/common/foundation/server_clock.h"
#include "game/common/tables/equip_tables.h"
#include "game/common/window/item.h"
#include "game/common/window/item_icon.h"
#include "game/common/window/quality.h"
#include "game/heroes/collection/hero_helper.h"
#include "game/heroes/equipment/equip_handler.h"
#include "game/social/chat/chat_handler.h"
#include "game/social/friends/friend_handler.h"
#include "protocol/chat_share.h"

constexpr std::int64_t LongSilence = 7200;  // seconds
constexpr int YoungMinutes = 5;             // younger private lines show no age

// A line dated slightly ahead of the server's clock counts as new instead of having a negative
// age.
std::string getAgeText(std::int64_t time) { return getPassTime5D(std::max(0., secondsSince(time))); }

// ---- What a share shows. False: its data is unusable, so only the title is shown.

template <class T>
static T dataOf(const ChatInfo& line) {
    T data{};
    readJson(data, line.Action->Data);
    return data;
}

static bool showDraw(Panel panel, const ChatInfo& line) {
    auto cards = dataOf<AwardList>(line);
    panel.slots("cards").fill(cards, {.name = false, .count = false, .rarity = true});
    // An empty list leaves nothing to draw, so only the title remains.
    return !cards.empty();
}

static void showFighter(Panel side, const RoleBaseInfo& role) {
    showPlayerHead(side, role);
    side.text("level", "Lv.%d", role.Level);
    // A fighter without a name is taken for a boss.
    side.plainText("name", role.RoleName.empty() ? "BOSS" : role.RoleName);
}

static bool showBattle(Panel panel, const ChatInfo& line) {
    auto battle = dataOf<ChatBattle>(line);
    showFighter(panel.panel("self"), battle.Self);
    showFighter(panel.panel("enemy"), battle.Enemy);
    return true;
}

static bool showPiece(Panel panel, const ChatInfo& line) {
    auto piece = dataOf<EquipInfo>(line);
    // The piece is looked up before anything is drawn, as the line may name equipment that this
    // client's tables don't have.
    if (!qnEquipTable.getRecord(piece.TemplateId)) {
        warning("a line of the chat shows the unknown equipment %d", piece.TemplateId);
        return false;
    }
    panel.item("piece").refreshEquip({piece});
    setEquipName(panel.part<Label>("name"), piece.TemplateId, &piece);
    return true;
}

static bool showLineUp(Panel panel, const ChatInfo& line) {
    panel.slots("heroes").fill(dataOf<TipsInfo>(line).HeroList, [](Panel slot, const BattleHeroDetail& hero) {
        // A hero without an avatar of its own shows the picture of its template.
        slot.picture("head", getPlayerHeadIconPath(hero.AvatarId ? hero.AvatarId : hero.TemplateId));
        slot.picture("frame", qnColor::getHeroFrameTex(hero.QualityLevel));
        slot.text("level", hero.Level);
    });
    return true;
}

static bool showComment(Panel panel, const ChatInfo& line) {
    auto comment = dataOf<IntroComment>(line);
    // An unknown hero can't be drawn, so the card falls back to its title.
    if (!isKnownHero(comment.TemplateId)) return false;
    panel.item("hero").refreshAward({EResourceType::Hero, comment.TemplateId}, {.name = false, .count = false});
    panel.plainText("comment", inOneLine(comment.Comment));
    return true;
}

static bool showHero(Panel panel, const ChatInfo& line) {
    auto hero = dataOf<HeroBaseInfo>(line);
    if (!isKnownHero(hero.TemplateId)) return false;
    panel.item("hero").refreshHero(hero);
    setHeroName(panel.part<Label>("name"), hero);
    panel.text("fv", hero.FV);
    return true;
}

static bool showGuild(Panel panel, const ChatInfo& line) {
    auto guild = dataOf<ChatLegion>(line);
    panel.picture("emblem", getLegionIconPath(guild.Icon));
    panel.plainText("name", guild.LegionName);
    panel.text("level", "Lv.%d", guild.Level);
    panel.text("members", "%d/%d", guild.MemberCount, guild.MemberMax);
    return true;
}

// ---- What a tap on a share opens

static void openDraw(const ChatInfo& line) {
    showChatBarInfoWnd(dataOf<AwardList>(line), line.kind() == EChatId::SeasonHero);
}
static void openPiece(const ChatInfo& line) { showEquipTipsWnd({dataOf<EquipInfo>(line)}); }
static void openLineUp(const ChatInfo& line) { showChatFormationInfoWnd(dataOf<TipsInfo>(line), false); }
// The line holds only part of what the tap should open, so the rest is requested by kind and UUID.
// The sender is noted first, because the request doesn't carry it.
static void askForMore(const ChatInfo& line) {
    g_Self::kChatHandler->senderRoleId = line.sender().RoleId;
    send(CS_Chat_ActionData_Req{line.kind(), line.Action->UUID});
}

namespace {
// One row of the table below. A row without `open` uses askForMore.
struct Share {
    int kind;
    const char* cell;
    bool (*show)(Panel, const ChatInfo&);
    void (*open)(const ChatInfo&) = askForMore;
};
}
// To add a kind, give it a row here; getLineTemplate, showChatLine and the tap then follow. If its
// data is a list, the test in showShare has to know that too.
constexpr Share shares[] = {
    {EChatId::BarShare, "draw", showDraw, openDraw},      {EChatId::SeasonHero, "draw", showDraw, openDraw},
    {EChatId::BattleResult, "battle", showBattle},        {EChatId::BattleCollect, "battle", showBattle},
    {EChatId::EquipShare, "piece", showPiece, openPiece}, {EChatId::FormationShare, "lineUp", showLineUp, openLineUp},
    {EChatId::HeroComment, "comment", showComment},       {EChatId::HeroShare, "hero", showHero},
    {EChatId::LegionInvite, "guild", showGuild},
};

// In a private talk only battles have a card.
static const Share* shareOf(const ChatInfo& line) {
    if (line.ChatType == EChatType::EPrivate && line.kind() != EChatId::BattleCollect) return nullptr;
    auto share = std::ranges::find(shares, line.kind(), &Share::kind);
    return share != std::end(shares) ? share : nullptr;
}

static void showShare(Panel card, const ChatInfo& line, const Share& share) {
    const Json& data = line.Action->Data;
    // Draws are sent as a list and the other shares as a map. The form is tested before `show`
    // reads the data.
    const bool hasData = share.show == showDraw ? data.isList() : data.isMap();
    const bool isShown = hasData && share.show(card.panel("thing"), line);
    card.plainText("caption", g_Self::kChatHandler->chatMsgOption(line));
    card.show("thing", isShown);
    // askForMore needs only the kind and the UUID, so the card can be tapped even when its data is
    // unusable. The line is copied because the channel may drop it before the tap; the share lives
    // in a constant table and can be referred to.
    if (isShown || share.open == askForMore) card.onTap("", [line, &share] { share.open(line); });
    else card.onTap("", {});
}

// ---- Lines

static void showWords(Panel cell, const ChatInfo& line, bool isOwnPrivate) {
    const std::string words = inOneLine(g_Self::kChatHandler->chatMsgOption(line));
    const auto face = getChatStrFaceInfo(words);
    const std::string picture = face ? getFacePath(*face) : "";
    cell.show("bubble", !words.empty());
    cell.picture("bubble", isOwnPrivate ? "chat/bubble_own" : "chat/bubble");
    cell.show("face", !picture.empty());
    if (!picture.empty()) cell.picture("face", picture);
    // Tests the face and not the picture, so the code of a smiley without a picture isn't shown as
    // text either.
    cell.show("words", !face);
    cell.plainText("words", face ? "" : words);
    cell.show("translate", line.kind() == EChatId::Text && !face && !isOwnPrivate);
    // The words are captured by value, so the tap doesn't depend on the line still being there.
    cell.onTap("translate", [words, isBarred = line.ChatType == EChatType::EPrivate && line.scroll == 1] {
        if (!isBarred) g_Self::kChatHandler->translateChat(words);
    });
}

// The result has to fit what showChatLine fills in: "system" needs only words, and the layouts of
// shares need a card.
std::string getLineTemplate(const ChatInfo& line) {
    if (line.ChatType == EChatType::ESystem) return "system";
    return shareOf(line) ? shareOf(line)->cell : "text";
}

void showChatLine(Panel cell, const ChatInfo& line, const ChatInfo* before) {
    // System cells have no sender, head or time, so nothing below may run for them.
    if (line.ChatType == EChatType::ESystem)
        return cell.plainText("words", line.kind() == EChatId::Text ? line.Content.Label : "");

    const RoleBaseInfo& sender = line.sender();
    const bool isPrivate = line.ChatType == EChatType::EPrivate;
    const bool isOwnPrivate = isPrivate && sender.RoleId == g_Self::getPlayerId();
    cell.state("", isOwnPrivate ? "own" : "other");
    showPlayerHead(cell.panel(isOwnPrivate ? "ownHead" : "otherHead"), sender);
    cell.onTap("otherHead", [id = sender.RoleId] { showPlayerCard(id); });
    cell.plainText("sender", sender.RoleName);

    // The time appears above the first line, above a marked one and after two hours of silence.
    // After a line from second 1000, one from 8200 shows it and one from 8199 doesn't.
    // onHistroyChatNtf sets showTm on the line that was first, which would otherwise lose its time
    // once older ones precede it.
    const bool followsSilence = !before || line.showTm || line.ChatTm - before->ChatTm >= LongSilence;
    cell.show("pause", !isPrivate && followsSilence);
    // Private lines show their own age instead, and only from about five minutes on.
    cell.show("age", isPrivate && !inXMinutues(secondsSince(line.ChatTm), YoungMinutes));
    cell.text(isPrivate ? "age" : "pauseAge", getAgeText(line.ChatTm));

    if (const Share* share = shareOf(line)) showShare(cell.panel("card"), line, *share);
    else showWords(cell, line, isOwnPrivate);
}
