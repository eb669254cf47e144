// What the server has sent for the encyclopedia of heroes, and which stories the player has unlocked
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "protocol/hero_intro.h"

EVENT(Event_Intro_HeroStar)
EVENT(Event_Intro_HeroStarSet)
EVENT(Event_Intro_CommentPosted, int templateId)
EVENT(Event_Update_IntroHero)  // skills, squads or comments
EVENT(Event_Update_IntroHeroDescribe)

struct HeroIntro {  // empty until an answer about this hero arrives
    std::optional<::IntroHeroStar> IntroHeroStar;
    std::vector<IntroTeam> TeamList;
    std::vector<IntroSkill> SkillList;
    std::optional<IntroSelfComment> SelfComment;
    std::vector<IntroComment> CommentList;
};

class qnIntroHandler : public Handler {
public:
    const HeroIntro& of(int templateId) { return heroes_[templateId]; }

    // Each skips what the answer lacks.
    void updateIntroHeroStar(int templateId, const std::optional<IntroHeroStar>& rating);
    void updateTeamList(int templateId, const std::optional<std::vector<IntroTeam>>& teams);
    void updateSkillList(int templateId, const std::optional<std::vector<IntroSkill>>& skills);
    void updateSelfComment(int templateId, const std::optional<IntroSelfComment>& own);
    void updateCommentList(int templateId, const std::optional<std::vector<IntroComment>>& comments);
    void updateCommentDetail(const std::optional<IntroComment>& comment);  // its votes, or a new comment
    void updateDescribeList(const std::optional<std::vector<IntroDescribe>>& stories);
    void updateDescribeDetail(const std::optional<IntroDescribe>& story);

    IntroComment* getCommentDetail(std::int64_t commentId);  // about any hero; null: unknown
    bool isHeroDescribeGetted(int templateId, int star) const;
    bool hasHeroDescribeNotify(int templateId) const;  // a chapter can be unlocked
    bool hasAnyHeroDescribeNotify() const;

private:
    std::map<int, HeroIntro> heroes_;
    std::map<int, int> unlockedStar_;
};
HANDLER(kIntroHandler, qnIntroHandler)
