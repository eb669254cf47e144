/*
 * Keeps a player's mails and serves the requests to list, read, claim and delete them. A mail is
 * stored in two places that share its id: the entry in MailList and its body in a section of its
 * own. Sending writes both and discarding erases both, so code that adds or removes mails should
 * go through these two functions. Awards stay in the entry until a claim marks it and hands them
 * to the player.
 */
#include "server/common/mail.h"

#include "game/common/tables/progress_tables.h"
#include "server/common/calendar.h"
#include "server/common/players.h"
#include "server/common/serve.h"

constexpr std::int64_t MailLife = 30 * Day;

namespace {
struct KeptBody {
    std::int64_t mailId = 0;
    MailBody body;
    FIELDS(KeptBody, mailId, body)
};
}
static const Kept<std::vector<KeptBody>> bodies{"MailBodies"};

// Stores keys instead of finished texts: template 3 gets the title "language.mailTemp.title.3".
// The params that fill the gaps are kept with the body.
void sendMail(Player& to, const Mail& mail) {
    auto text = [&](const char* part) { return format("language.mailTemp.%s.%d", part, mail.templateId); };
    MailInfo sent{.MailId = std::stoll(to.newId()),
                  .Title = text("title"),
                  .SenderName = text("sender_name"),
                  .MailLevel = mail.important ? EMailLevel::Important : EMailLevel::Normal,
                  .AwardList = mail.awards,
                  .ExpireTime = serverTime() + MailLife};
    // The id is the only link between the two entries; mailBody() and discard() search by it.
    to[bodies].push_back({sent.MailId, {{text("content"), mail.params}, mail.link}});
    to[g_GameData::MailList].push_back(std::move(sent));
    to.sync<GS_Mail_GetList_Req>();
}

// Merges before splitting, so that equal awards don't take up several places. 14 merged awards go
// out as mails of 6, 6 and 2.
void sendUnclaimed(Player& to, const AwardList& awards) {
    constexpr std::size_t Shown = 6;  // a mail's window has no room for more
    const AwardList merged = mergeAwards(awards);
    for (std::span rest(merged); !rest.empty(); rest = rest.subspan(std::min(Shown, rest.size()))) {
        auto parcel = rest.first(std::min(Shown, rest.size()));
        sendMail(to, {.templateId = EMailTemplate::Unclaimed, .awards = {parcel.begin(), parcel.end()}});
    }
}

// An unknown id gives an empty body, not a refusal.
MailBody mailBody(const Player& player, std::int64_t mailId) {
    auto& kept = player.read(bodies);
    auto found = std::ranges::find(kept, mailId, &KeptBody::mailId);
    return found != kept.end() ? found->body : MailBody{};
}

static void discard(Player& player, std::int64_t mailId) {
    std::erase_if(player[g_GameData::MailList], [=](auto& mail) { return mail.MailId == mailId; });
    std::erase_if(player[bodies], [=](auto& kept) { return kept.mailId == mailId; });
}

// The ids are collected first, since discard() erases from the list that the loop goes through.
// Awards not claimed by then go with the mail.
TIME_PASSES(mail) {
    std::vector<std::int64_t> expired;
    for (auto& mail : player.read(g_GameData::MailList))
        if (mail.ExpireTime <= serverTime()) expired.push_back(mail.MailId);
    for (auto id : expired) discard(player, id);
    if (!expired.empty()) player.sync<GS_Mail_GetList_Req>();
}

NEW_ROLE(mail) { player[g_GameData::MailList]; }  // empty, so that the client sees the first mail come

RICH_ROLE(mail) {
    sendMail(player, {.templateId = EMailTemplate::PreRegistration});
    sendMail(player, {.templateId = EMailTemplate::Reservation,
                      .awards = {{EResourceType::Money, EMoneyType::Diamond, 100}},
                      .important = true});
    // Only the read mark is set; AwardState stays as it was, so the diamonds can still be claimed.
    for (MailInfo& mail : player[g_GameData::MailList]) mail.ReadState = 1;
}

// Refuses an unknown id as expired, whatever the reason it is gone. The reference points into the
// list and holds only until mails are added or erased.
static MailInfo& needMail(Player& player, std::int64_t mailId) {
    auto& mails = player[g_GameData::MailList];
    auto mail = std::ranges::find(mails, mailId, &MailInfo::MailId);
    need(mail != mails.end(), EErrorCode::Expired);
    return *mail;
}

SERVE(GS_Mail_GetList) { ack.MailList = player.read(g_GameData::MailList); }

SERVE(GS_Mail_Read) {
    needMail(player, req.MailId).ReadState = 1;
    ack.Content = mailBody(player, req.MailId);
}

SERVE(GS_Mail_GetAward) {
    MailInfo& mail = needMail(player, req.MailId);
    need(mail.holdsAwards(), EErrorCode::AwardTaken);
    // Set before the mail is copied into the answer, so that the client sees it as claimed.
    mail.ReadState = mail.AwardState = 1;
    ack.Mail = mail;
    player.give(ack.Mail.AwardList);
}

// Mails for which a bag has no room stay. If no other mail holds anything, the refusal says why.
SERVE(GS_Mail_GetAllAward) {
    auto& mails = player[g_GameData::MailList];
    auto fits = [&](const MailInfo& mail) { return hasRoomFor(player, mail.AwardList); };
    // If this is false, the loop skips no mail, and giving the awards meets whatever refusal
    // applies.
    const bool anyFits = std::ranges::any_of(mails, [&](auto& mail) { return mail.holdsAwards() && fits(mail); });
    AwardList stacks;  // summed up over all mails
    for (MailInfo& mail : mails) {
        const bool holdsAwards = mail.holdsAwards();
        // Room is checked again for each mail, because pieces given for earlier ones have used
        // some of it.
        if (holdsAwards && anyFits && !fits(mail)) continue;
        mail.ReadState = 1;
        if (!holdsAwards) continue;
        mail.AwardState = 1;
        for (const AwardInfo& award : mail.AwardList)
            if (stacksOf(award.Type)) stacks.push_back(award);
            else player.give({award});  // now, as it takes room that the next mail may need
    }
    // Stacks wait until here so that the same thing from several mails is given as one sum.
    player.give(mergeAwards(stacks));
    ack.MailList = mails;
}

// A mail that no longer exists counts as deleted.
SERVE(GS_Mail_Delete) {
    // Checks all mails before the first is discarded: one that still holds awards refuses the
    // whole request.
    for (const MailInfo& mail : player.read(g_GameData::MailList))
        need(!mail.holdsAwards() || !std::ranges::count(req.IdList, mail.MailId));
    for (auto id : req.IdList) discard(player, id);
    ack.IdList = req.IdList;
}
