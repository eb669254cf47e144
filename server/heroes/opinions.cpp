// What the players of a world think of a hero: ratings, skills, squads and comments. The invented players have already
// given theirs when somebody first looks.
#include "server/heroes/opinions.h"

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "game/common/foundation/any_of.h"
#include "game/common/tables/hero_rules.h"
#include "game/common/text/comment.h"
#include "protocol/formation.h"
#include "protocol/hero_intro.h"
#include "server/common/calendar.h"
#include "server/common/grown_team.h"
#include "server/common/population.h"
#include "server/common/serve.h"
#include "server/common/world.h"

namespace {

// Lives in the world, so its players share it. The average is stars / raters, and raters of 0
// means that nothing has been invented yet.
struct Opinions {  // of all players on one hero
    int raters = 0, stars = 0;
    std::vector<IntroComment> comments;
    FIELDS(Opinions, raters, stars, comments)
};
struct OwnOpinion {
    // A StarTm of 0 means the player hasn't rated the hero yet.
    SelfIntroStar rating;
    std::int64_t commentTm = 0;
    // Ids of comments. They show the player's own vote and keep it from counting twice.
    std::vector<std::int64_t> liked, disliked;
    FIELDS(OwnOpinion, rating, commentTm, liked, disliked)
};

}

static const Kept<Opinions> allOpinions{"HeroOpinions"};
static const Kept<OwnOpinion> ownOpinion{"HeroOpinion"};

// Comment 12 on hero 1001 gets 1'001'000'012, and dividing by this gives 1001 again. The number
// comes from the size of the list, so removing a comment would make ids repeat.
constexpr std::int64_t CommentsPerHero = 1'000'000;  // a comment's id contains its hero's
constexpr int Talkers = 300;                         // only the best invented players comment

static const char* const remarks[] = {
    "Carried me through the whole campaign",
    "Worth every fragment",
    "Weak at first but a monster from five stars on",
    "Needs a good healer behind or it is over in seconds",
    "My favourite since the first day",
    "A bit overrated in the arena if you ask me",
    "Give this one speed runes and thank me later",
    "The ultimate turns whole fights around",
    "Took me 200 draws and I regret nothing",
    "Great against bosses and only fair in the tower",
    "Read the story it is really good",
    "Activate the fates first they make all the difference",
};

static const HeroRow& needListed(int templateId) {
    need(qnHeroTable[templateId].released());
    return qnHeroTable[templateId];
}

// Places count from 1. The player must exist, since the result of find is used at once.
static const Player& talker(World& world, int place) { return *world.find(inventedId(place)); }

static IntroComment& addComment(Opinions& opinions, int templateId, const Player& author, std::string text) {
    // The reference holds only until the next comment is added.
    return opinions.comments.emplace_back(
        IntroComment{.CommentId = templateId * CommentsPerHero + std::ssize(opinions.comments),
                     .TemplateId = templateId,
                     .PlayerName = author.read(g_GameData::RoleBaseInfo).RoleName,
                     .Comment = std::move(text)});
}

// The rarer a hero, the better its rating. The first comment is popular.
static void invent(Opinions& opinions, World& world, const HeroRow& hero) {
    constexpr int Comments = 5;
    // Seeded with the hero's id, so the same hero gets the same draws. A change in their order
    // changes what is invented.
    Seeded always(hero.id);
    opinions.raters = random(40, 900);
    // With rarity 3 and a draw of 4, the average is 41 / 10 = 4.1 stars, so 100 raters give 410.
    opinions.stars = opinions.raters * (22 + 5 * hero.rarity + random(0, 7)) / 10;
    for (int remark : getRandomIndex(std::size(remarks), Comments)) {
        auto& comment = addComment(opinions, hero.id, talker(world, random(1, Talkers)), remarks[remark - 1]);
        comment.Like = opinions.comments.size() == 1 ? random(30, 200) : random(0, 10);
        comment.Dislike = random(0, 6);
    }
}

static Opinions& opinionsOn(Player& player, int templateId) {
    auto& hero = needListed(templateId);
    Opinions& opinions = player.world()[allOpinions(templateId)];
    // Happens once per hero, as invent leaves at least 40 raters. That also keeps the division in
    // ratingOf from meeting a zero.
    if (!opinions.raters) invent(opinions, player.world(), hero);
    return opinions;
}

static IntroHeroStar ratingOf(Player& player, int templateId) {
    auto& opinions = opinionsOn(player, templateId);
    // 410 stars from 100 raters give 82, then 8.2: one decimal remains.
    double score = std::round(20. * opinions.stars / opinions.raters) / 10;  // five stars make ten points
    return {{score, opinions.raters}, player.read(ownOpinion(templateId)).rating};
}

// Works on a copy, so one reader's vote doesn't get into the shared comment.
static IntroComment asSeenBy(const Player& player, IntroComment comment) {
    auto& own = player.read(ownOpinion(comment.TemplateId));
    if (std::ranges::count(own.liked, comment.CommentId)) comment.SelfState = ELikeState::Like;
    if (std::ranges::count(own.disliked, comment.CommentId)) comment.SelfState = ELikeState::Dislike;
    return comment;
}

// Writes the new time through the reference, so a call that passes starts the next pause.
static void needPause(std::int64_t& lastTime) {
    need(serverTime() - lastTime >= IntroPause, EErrorCode::Cooling);
    lastTime = serverTime();
}

SERVE(GS_Intro_HeroStar) { ack.IntroHeroStar = ratingOf(player, req.TemplateId); }

// A new rating replaces the player's last one.
SERVE(GS_Intro_HeroStarSet) {
    need(player.findHero(req.TemplateId), EErrorCode::NotOwned);
    need(req.Star >= 0 && req.Star <= MaxRating);
    auto& opinions = opinionsOn(player, req.TemplateId);
    SelfIntroStar& own = player[ownOpinion(req.TemplateId)].rating;
    // Must come before needPause, which sets StarTm and so hides that this is the first rating.
    if (!own.StarTm) ++opinions.raters;
    needPause(own.StarTm);
    // Going from 3 to 5 adds 2 to the sum, and the number of raters stays.
    opinions.stars += req.Star - std::exchange(own.Star, req.Star);
    ack.IntroHeroStar = ratingOf(player, req.TemplateId);
}

// Players begin with the recommended skills. Most passives only react to their own element, so nobody chooses one of
// another. Of a thousand players, a good third choose the first skill, a third of the rest the next, and so on.
SERVE(GS_Intro_HeroSkill) {
    constexpr int Players = 1000, Listed = 6;
    auto& hero = needListed(req.TemplateId);
    auto isRecommended = [&](auto skill) { return std::ranges::count(hero.intro().recommend_skill, skill->id) > 0; };
    auto skills = getSkillList();
    std::erase_if(skills, [&](auto skill) {
        bool acts =
            skill->type == HeroSkillRow::TurnSkill || skill->element == hero.elementType || isRecommended(skill);
        // Leaves out skills without an item, those that don't fit the hero's type, and those the
        // hero has anyway.
        return !acts || !skill->propsId || !skill->fits(hero.heroType) || std::ranges::count(hero.skillId, skill->id);
    });
    Seeded always(hero.id);
    std::vector<const HeroSkillRow*> chosen;
    // Asking for as many indexes as there are skills shuffles the whole list.
    for (int pick : getRandomIndex(int(skills.size()), int(skills.size()))) chosen.push_back(skills[pick - 1]);
    // Puts the recommended ones first, so that the cut to Listed drops others before them.
    std::ranges::stable_partition(chosen, isRecommended);
    chosen.resize(std::min<std::size_t>(Listed, chosen.size()));
    int left = Players;
    ack.SkillList.emplace();
    for (auto skill : chosen) {
        // At 35 percent, 350 of 1000 choose the first skill, and 227 of the remaining 650 the
        // next. Shares are of all 1000.
        int count = left * random(30, 38) / 100;
        left -= count;
        ack.SkillList->push_back({skill->id, count, double(count) / Players});
    }
}

// Some of the best players show their line-up, changed to include the hero.
SERVE(GS_Intro_HeroTeam) {
    constexpr int Squads = 4;
    auto& hero = needListed(req.TemplateId);
    Seeded always(hero.id);
    ack.TeamList.emplace();
    for (int place : getRandomIndex(Talkers, Squads)) {
        const Player& other = talker(player.world(), place);
        std::vector<int> team = other.read(g_GameData::BattleLayout).Layout;
        team.resize(FieldSlots);
        // The hero takes over its first listed position, and whoever stood there is left out.
        // Positions count from 1.
        if (!std::ranges::count(team, hero.id)) team[hero.position.front() - 1] = hero.id;
        ack.TeamList->push_back({team, other.read(g_GameData::RoleBaseInfo).RoleName, other.id()});
    }
}

SERVE(GS_Intro_HeroComment) {
    ack.CommentList.emplace();
    for (auto& comment : opinionsOn(player, req.TemplateId).comments)
        ack.CommentList->push_back(asSeenBy(player, comment));
    // 12 likes and 2 dislikes come before 9 and 0. Ties stay in the order they were written.
    std::ranges::stable_sort(*ack.CommentList, std::greater{}, [](auto& one) { return one.Like - one.Dislike; });
    ack.SelfComment = IntroSelfComment{player.read(ownOpinion(req.TemplateId)).commentTm};
}

SERVE(GS_Intro_HeroCommentSet) {
    auto& hero = need(player.findHero(req.TemplateId), EErrorCode::NotOwned);
    // Trimmed first, so that the check and the list see the same text.
    std::string text = trim(req.Comment);
    need(hero.HeroBaseInfo.Star >= CommentStar, EErrorCode::TargetNotReached);
    needPause(player[ownOpinion(req.TemplateId)].commentTm);
    need(getCommentFault(text).empty());
    ack.SelfComment = IntroSelfComment{serverTime()};
    ack.CommentDetail = addComment(opinionsOn(player, req.TemplateId), req.TemplateId, player, text);
}

static void vote(std::vector<std::int64_t>& own, std::int64_t commentId, int& votes, bool given) {
    // A new vote adds 1, a repeated one 1 - 1 = 0, and a withdrawn one -1.
    votes += given - int(std::erase(own, commentId));
    if (given) own.push_back(commentId);
}

static IntroComment& needComment(Player& player, std::int64_t commentId) {
    auto& comments = opinionsOn(player, int(commentId / CommentsPerHero)).comments;
    auto comment = std::ranges::find(comments, commentId, &IntroComment::CommentId);
    need(comment != comments.end());
    return *comment;
}

SERVE(GS_Intro_HeroCommentLike) {
    need(req.State >= ELikeState::Empty && req.State <= ELikeState::Dislike);
    IntroComment& comment = needComment(player, req.CommentId);
    OwnOpinion& own = player[ownOpinion(comment.TemplateId)];
    // Both lists are updated for each state, so changing a like to a dislike takes the like back,
    // and Empty withdraws either.
    vote(own.liked, req.CommentId, comment.Like, req.State == ELikeState::Like);
    vote(own.disliked, req.CommentId, comment.Dislike, req.State == ELikeState::Dislike);
    ack.CommentDetail = asSeenBy(player, comment);
}

IntroComment readComment(Player& reader, std::int64_t commentId) {
    return asSeenBy(reader, needComment(reader, commentId));
}

// Skips the star and pause checks that players meet in GS_Intro_HeroCommentSet.
IntroComment inventComment(Player& author, int templateId) {
    const char* remark = anyOf(remarks);
    return addComment(opinionsOn(author, templateId), templateId, author, remark);
}
