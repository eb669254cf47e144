/*
 * Stores the server's answers about heroes by template id and tells the windows through events
 * that something changed. The acknowledgement handlers at the end pass each answer to an update
 * method, which writes to heroes_ or unlockedStar_ and then sends its event, so listeners read the
 * new state. A part that is absent from an answer changes no stored value and sends nothing. The
 * questions about stories compare unlockedStar_ with the star of the player's own hero.
 */
#include "game/heroes/collection/intro_handler.h"

#include "game/common/foundation/holdings.h"
#include "game/common/foundation/message.h"
#include "game/common/tables/hero_tables.h"

// Stores the value first and sends the event second, because listeners read the field while
// handling it. Callers look the hero up with heroes_[templateId], so an empty entry appears even
// if the answer brings no value.
template <class Field, class Value>
static void replace(Field& field, const std::optional<Value>& value, Event<>& changed) {
    if (!value) return;
    field = *value;
    changed.send();
}

void qnIntroHandler::updateIntroHeroStar(int templateId, const std::optional<IntroHeroStar>& rating) {
    replace(heroes_[templateId].IntroHeroStar, rating, Event_Intro_HeroStar);
}
void qnIntroHandler::updateTeamList(int templateId, const std::optional<std::vector<IntroTeam>>& teams) {
    replace(heroes_[templateId].TeamList, teams, Event_Update_IntroHero);
}
void qnIntroHandler::updateSkillList(int templateId, const std::optional<std::vector<IntroSkill>>& skills) {
    replace(heroes_[templateId].SkillList, skills, Event_Update_IntroHero);
}
void qnIntroHandler::updateSelfComment(int templateId, const std::optional<IntroSelfComment>& own) {
    replace(heroes_[templateId].SelfComment, own, Event_Update_IntroHero);
}
void qnIntroHandler::updateCommentList(int templateId, const std::optional<std::vector<IntroComment>>& comments) {
    replace(heroes_[templateId].CommentList, comments, Event_Update_IntroHero);
}

// A comment that is already known gets only its votes and the player's own vote; its words stay as
// they are. An unknown one goes to the end of its hero's list. Either way one event is sent.
void qnIntroHandler::updateCommentDetail(const std::optional<IntroComment>& comment) {
    if (!comment) return;
    if (IntroComment* known = getCommentDetail(comment->CommentId)) {
        known->Like = comment->Like;
        known->Dislike = comment->Dislike;
        known->SelfState = comment->SelfState;
    } else {
        heroes_[comment->TemplateId].CommentList.push_back(*comment);
    }
    Event_Update_IntroHero.send();
}

// Searches all heroes, since a comment id comes without its hero. The pointer leads into a
// CommentList and is good only until that list is replaced or grows.
IntroComment* qnIntroHandler::getCommentDetail(std::int64_t commentId) {
    for (auto& [id, hero] : heroes_)
        for (IntroComment& comment : hero.CommentList)
            if (comment.CommentId == commentId) return &comment;
    return nullptr;
}

void qnIntroHandler::updateDescribeList(const std::optional<std::vector<IntroDescribe>>& stories) {
    if (!stories) return;
    // The list is complete, so heroes it doesn't name lose their entry. An absent list has
    // returned above and keeps the old entries.
    unlockedStar_.clear();
    for (auto& story : *stories) unlockedStar_[story.TemplateId] = story.TargetAward;
    Event_Update_IntroHeroDescribe.send();
}

// Changes a single hero and leaves the rest. The award is wrapped in an optional to suit replace,
// and is therefore present whenever the story is.
void qnIntroHandler::updateDescribeDetail(const std::optional<IntroDescribe>& story) {
    if (story)
        replace(unlockedStar_[story->TemplateId], std::optional(story->TargetAward), Event_Update_IntroHeroDescribe);
}

// The stored number is the highest star unlocked and covers those below: with 5 stored, stars 4
// and 5 are unlocked and 6 is not. A hero without an entry has nothing unlocked.
bool qnIntroHandler::isHeroDescribeGetted(int templateId, int star) const {
    auto unlocked = unlockedStar_.find(templateId);
    return unlocked != unlockedStar_.end() && unlocked->second >= star;
}

// Heroes below SR and heroes the player doesn't own count as star 0. From FirstStoryStar on, a
// hero at star 6 with 5 stored has a chapter waiting, and with 6 stored has none.
bool qnIntroHandler::hasHeroDescribeNotify(int templateId) const {
    auto hero = qnHeroTable[templateId].rarity >= ERarityType::SR ? getHeroByTemplateId(templateId) : nullptr;
    int star = hero ? hero->HeroBaseInfo.Star : 0;
    return star >= FirstStoryStar && !isHeroDescribeGetted(templateId, star);
}

bool qnIntroHandler::hasAnyHeroDescribeNotify() const {
    return std::ranges::any_of(*g_GameData::HeroList,
                               [this](auto& hero) { return hasHeroDescribeNotify(hero->HeroBaseInfo.TemplateId); });
}

// Answers are stored under the hero of their request, however late they arrive.
static auto& intro = g_Self::kIntroHandler;
static constexpr auto putRating = [](auto& ack, auto& req) {
    intro->updateIntroHeroStar(req.TemplateId, ack.IntroHeroStar);
};
static constexpr auto putOwnComment = [](auto& ack, auto& req) {
    intro->updateSelfComment(req.TemplateId, ack.SelfComment);
};
// Needs no request, as the comment itself names its hero.
static constexpr auto putComment = [](auto& ack) { intro->updateCommentDetail(ack.CommentDetail); };

ON_ACK(GS_Intro_HeroStar, putRating)
ON_ACK(GS_Intro_HeroStarSet, putRating, Event_Intro_HeroStarSet)
ON_ACK(GS_Intro_HeroTeam, [](auto& ack, auto& req) { intro->updateTeamList(req.TemplateId, ack.TeamList); })
ON_ACK(GS_Intro_HeroSkill, [](auto& ack, auto& req) { intro->updateSkillList(req.TemplateId, ack.SkillList); })
ON_ACK(GS_Intro_HeroComment, putOwnComment,
       [](auto& ack, auto& req) { intro->updateCommentList(req.TemplateId, ack.CommentList); })
ON_ACK(GS_Intro_HeroCommentSet, putOwnComment, putComment,
       [](auto&, auto& req) { Event_Intro_CommentPosted.send(req.TemplateId); })
ON_ACK(GS_Intro_HeroCommentLike, putComment)
ON_ACK(GS_Intro_HeroDescribe, [](auto& ack) { intro->updateDescribeList(ack.DescribeList); })
ON_ACK(GS_Intro_HeroDescribeUnlock, [](auto& ack) { intro->updateDescribeDetail(ack.DescribeDetail); }, change)
