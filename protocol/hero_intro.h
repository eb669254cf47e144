// The encyclopedia: what players say about a hero, and how much of the hero's story is unlocked
#pragma once
#include "protocol/data_change.h"

inline constexpr int IntroPause = 86400;  // seconds between a player's two ratings of a hero, or two comments
inline constexpr int MaxRating = 5;
inline constexpr int CommentStar = 5;     // only players who have raised the hero this far may comment
inline constexpr int FirstStoryStar = 3;  // each further star opens the next chapter

struct ELikeState {
    static constexpr int Empty = 0, Like = 1, Dislike = 2;
};

struct HeroIntroStar {
    double Score = 0;  // from 0 to 10
    int StarNum = 0;   // number of ratings
    FIELDS(HeroIntroStar, Score, StarNum)
};
struct SelfIntroStar {
    int Star = 0;
    std::int64_t StarTm = 0;
    FIELDS(SelfIntroStar, Star, StarTm)
};
struct IntroHeroStar {
    ::HeroIntroStar HeroIntroStar;
    ::SelfIntroStar SelfIntroStar;
    FIELDS(IntroHeroStar, HeroIntroStar, SelfIntroStar)
};
struct IntroTeam {
    std::vector<int> Team;
    std::string PlayerName;
    std::int64_t PlayerId = 0;
    FIELDS(IntroTeam, Team, PlayerName, PlayerId)
};
struct IntroSkill {
    int SkillId = 0, Count = 0;
    double Pct = 0;  // 0.25: a quarter of the players choose it for this hero
    FIELDS(IntroSkill, SkillId, Count, Pct)
};
struct IntroComment {
    std::int64_t CommentId = 0;
    int TemplateId = 0;
    std::string PlayerName, Comment;
    int Like = 0, Dislike = 0, SelfState = 0;  // ELikeState
    FIELDS(IntroComment, CommentId, TemplateId, PlayerName, Comment, Like, Dislike, SelfState)
};
struct IntroSelfComment {
    std::int64_t CommentTm = 0;
    FIELDS(IntroSelfComment, CommentTm)
};
struct IntroDescribe {
    int TemplateId = 0, TargetAward = 0;  // the highest star whose chapter is unlocked
    FIELDS(IntroDescribe, TemplateId, TargetAward)
};

struct GS_Intro_HeroStar_Req {
    int TemplateId = 0;
    FIELDS(GS_Intro_HeroStar_Req, TemplateId)
};
struct GS_Intro_HeroStar_Ack {
    std::optional<::IntroHeroStar> IntroHeroStar;
    FIELDS(GS_Intro_HeroStar_Ack, IntroHeroStar)
};

struct GS_Intro_HeroStarSet_Req {
    int TemplateId = 0, Star = 0;
    FIELDS(GS_Intro_HeroStarSet_Req, TemplateId, Star)
};
struct GS_Intro_HeroStarSet_Ack {
    std::optional<::IntroHeroStar> IntroHeroStar;
    FIELDS(GS_Intro_HeroStarSet_Ack, IntroHeroStar)
};

struct GS_Intro_HeroTeam_Req {
    int TemplateId = 0;
    FIELDS(GS_Intro_HeroTeam_Req, TemplateId)
};
struct GS_Intro_HeroTeam_Ack {
    std::optional<std::vector<IntroTeam>> TeamList;
    FIELDS(GS_Intro_HeroTeam_Ack, TeamList)
};

struct GS_Intro_HeroSkill_Req {
    int TemplateId = 0;
    FIELDS(GS_Intro_HeroSkill_Req, TemplateId)
};
struct GS_Intro_HeroSkill_Ack {
    std::optional<std::vector<IntroSkill>> SkillList;
    FIELDS(GS_Intro_HeroSkill_Ack, SkillList)
};

struct GS_Intro_HeroComment_Req {
    int TemplateId = 0;
    FIELDS(GS_Intro_HeroComment_Req, TemplateId)
};
struct GS_Intro_HeroComment_Ack {
    std::optional<IntroSelfComment> SelfComment;
    std::optional<std::vector<IntroComment>> CommentList;
    FIELDS(GS_Intro_HeroComment_Ack, SelfComment, CommentList)
};

struct GS_Intro_HeroCommentSet_Req {
    int TemplateId = 0;
    std::string Comment;
    FIELDS(GS_Intro_HeroCommentSet_Req, TemplateId, Comment)
};
struct GS_Intro_HeroCommentSet_Ack {
    std::optional<IntroSelfComment> SelfComment;
    std::optional<IntroComment> CommentDetail;
    FIELDS(GS_Intro_HeroCommentSet_Ack, SelfComment, CommentDetail)
};

struct GS_Intro_HeroCommentLike_Req {
    std::int64_t CommentId = 0;
    int State = 0;  // ELikeState
    FIELDS(GS_Intro_HeroCommentLike_Req, CommentId, State)
};
struct GS_Intro_HeroCommentLike_Ack {
    std::optional<IntroComment> CommentDetail;
    FIELDS(GS_Intro_HeroCommentLike_Ack, CommentDetail)
};

struct GS_Intro_HeroDescribe_Req {
    FIELDS(GS_Intro_HeroDescribe_Req)
};
struct GS_Intro_HeroDescribe_Ack {
    std::optional<std::vector<IntroDescribe>> DescribeList;
    FIELDS(GS_Intro_HeroDescribe_Ack, DescribeList)
};

struct GS_Intro_HeroDescribeUnlock_Req {  // unlocks every chapter that the hero's stars allow
    int TemplateId = 0;
    FIELDS(GS_Intro_HeroDescribeUnlock_Req, TemplateId)
};
struct GS_Intro_HeroDescribeUnlock_Ack : Changed {
    std::optional<IntroDescribe> DescribeDetail;
    FIELDS_OF(Changed, GS_Intro_HeroDescribeUnlock_Ack, DescribeDetail)
};
