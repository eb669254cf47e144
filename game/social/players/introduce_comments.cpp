// The encyclopedia's comments page: reading, voting, translating and writing
#include "engine/scene/edit_box.h"
#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/text/comment.h"
#include "game/heroes/collection/intro_handler.h"
#include "game/heroes/collection/introduce.h"
#include "game/social/chat/chat_handler.h"

constexpr int HotLead = 10;  // a comment is hot if its likes exceed its dislikes by more than this

// Also false if no hero is found for the id.
static bool mayComment(int templateId) {
    auto hero = getHeroByTemplateId(templateId);
    return hero && hero->HeroBaseInfo.Star >= CommentStar;
}

static void onSend(int templateId, const std::string& typed) {
    // Empty if the player has no comment on this hero yet, and then there is no waiting time to
    // check.
    auto& last = g_Self::kIntroHandler->of(templateId).SelfComment;
    if (last && isTooSoonAndTip(last->CommentTm)) return;
    // The trimmed text is what gets checked and sent, and an empty fault means that it passed.
    std::string text = trim(typed), fault = getCommentFault(text);
    if (fault.empty()) send(GS_Intro_HeroCommentSet_Req{templateId, text});
    else g_Bubble.bubbleInfo(fault);
}

// A second tap takes the player's own vote back.
static void showVote(Panel button, const IntroComment& comment, int vote) {
    bool likes = vote == ELikeState::Like, own = comment.SelfState == vote;
    button.picture("thumb",
                   format("image/tz_herointroduce/herointroduce_%s%s.png", likes ? "zan" : "cai", own ? "_sel" : ""));
    button.text("votes", likes ? comment.Like : comment.Dislike);
    // If the player likes the comment, a tap on "like" sends Empty and a tap on "dislike" sends
    // Dislike. The choice is fixed when the button is drawn, so a changed vote needs a redraw.
    button.onTap(
        "", [=, id = comment.CommentId] { send(GS_Intro_HeroCommentLike_Req{id, own ? ELikeState::Empty : vote}); });
}

void showCommentWords(Panel cell, const IntroComment& comment) {
    cell.plainText("words", comment.Comment);
    // 15 likes against 5 dislikes differ by exactly 10 and are not hot yet; 16 against 5 are.
    cell.show("hot", comment.Like - comment.Dislike > HotLead);
    showVote(cell.panel("like"), comment, ELikeState::Like);
    showVote(cell.panel("dislike"), comment, ELikeState::Dislike);
}

static void showComment(Panel cell, const IntroComment& comment, int index) {
    cell.root().id = format("comment%d", index + 1);
    cell.plainText("author", comment.PlayerName);
    showCommentWords(cell, comment);
    // The text is copied, since a new list may replace the comment before the tap.
    cell.onTap("translate", [text = comment.Comment] { g_Self::kChatHandler->translateChat(text); });
}

// Fills the page from the comments held by the intro handler and returns their number. The input
// box is read at the tap, not here, so text typed after this call is sent too.
std::size_t showIntroduceComments(Panel page, int templateId) {
    auto& comments = g_Self::kIntroHandler->of(templateId).CommentList;
    page.list("commentList").fill(comments, showComment);
    // "Raise this hero to 5 stars before ..."
    page.onTap("send", mayComment(templateId) ? 0 : 11208,
               [=] { onSend(templateId, page.part<EditBox>("input").text()); });
    return comments.size();
}
