#include "server/common/mail.h"

#include "protocol/mail.h"
#include "server/common/calendar.h"
#include "server/common/players.h"

constexpr std::int64_t MailLife = 30 * Day;

void sendMail(Player& to, const Mail& mail) {
    auto text = [&](const char* part) { return format("language.mailTemp.%s.%d", part, mail.templateId); };
    MailInfo sent{.MailId = std::stoll(to.newId()),
                  .Title = text("title"),
                  .SenderName = text("sender_name"),
                  .MailLevel = mail.important ? EMailLevel::Important : EMailLevel::Normal,
                  .AwardList = mail.awards,
                  .ExpireTime = serverTime() + MailLife,
                  .Content = TemplateText{text("content"), mail.params}};
    to[g_GameData::MailList].push_back(std::move(sent));
    to.sync<GS_Mail_GetList_Req>();
}

NEW_DAY(mail) {
    std::erase_if(player[g_GameData::MailList], [](auto& mail) { return mail.ExpireTime <= serverTime(); });
}
