/*
 * Sends scrolling news to one player or, by calling announceTo() for each, to those online.
 */
#include "server/social/marquee.h"

#include "protocol/chat.h"

void announceTo(Player& player, int templateId, const std::vector<std::string>& params) {
    // Templates from FriendOnline up are greetings and get the other scroll type.
    bool isGreeting = templateId >= EScrollTemplate::FriendOnline;
    player.notify(CS_Chat_Scroll_Ntf{isGreeting ? EScrollType::ETurn : EScrollType::EScroll,
                                     {std::to_string(templateId), params}});
}

void announce(World& world, int templateId, const std::vector<std::string>& params) {
    for (Player* reader : world.online()) announceTo(*reader, templateId, params);
}
