// The tutorial: one step at a time guides the player. A step is a script of stages (stages.h), registered next to it:
//
//     static Script tzGuideArena(bool resumed) { ... }
//     static const bool known = registerGuide(GUIDE_STEP_ARENA, {tzGuideArena, EFuncType::Arena, hasFoughtInArena});
//
// and the feature's window calls g_Guide->execGuide(GUIDE_STEP_ARENA) whenever it opens.
#pragma once
#include "game/common/foundation/event.h"
#include "game/common/foundation/handler.h"
#include "game/entry/tutorial/script.h"

EVENT(Event_StarAward_Ack)

// The campaign's steps have the numbers of their levels.
inline constexpr int GUIDE_STEP_STORY = 1000, GUIDE_STEP_FRISTIN = 1001, GUIDE_STEP_Force002 = 1002,
                     GUIDE_STEP_Force003 = 1003, GUIDE_STEP_Force004 = 1004, GUIDE_STEP_Force005 = 1005,
                     GUIDE_STEP_Force006 = 1006, GUIDE_STEP_Force007 = 1007, GUIDE_STEP_Force008 = 1008,
                     GUIDE_STEP_Force009 = 1009;
// The first visits to features
inline constexpr int GUIDE_STEP_IDLE = 2002, GUIDE_STEP_ARENA = 2003, GUIDE_STEP_PATA = 2004, GUIDE_STEP_BGZ = 2005,
                     GUIDE_STEP_TRIAL = 2012, GUIDE_STEP_FORCEELITE = 2024, GUIDE_STEP_HEROSOUL = 2025,
                     GUIDE_STEP_TrialBoss = 2027, GUIDE_STEP_Monopoly = 2028, GUIDE_STEP_Grade = 2029,
                     GUIDE_STEP_Mirage = 2030;

struct GuideStep {
    std::function<Script(bool resumed)> script;  // resumed: by a login, not by the previous step
    int function = 0;                            // EFuncType that it explains, once per player and device
    bool (*isPlayed)() = nullptr;                // whether the player knows that function already
};
bool registerGuide(int stepId, GuideStep step);
void markGuideSeen(int function);

class tzGuide : public Handler {
public:
    tzGuide();
    ~tzGuide() override;

    // Replaces the current step, unless it is the same. False: the step doesn't exist or isn't wanted.
    bool execGuide(int stepId, bool resumed = false);
    void stopCurGuideStep();  // hides finger and blocker; a tip stays until it is read
    bool isGuiding() const { return curGuideStep != nullptr; }
    int guideId() const { return isGuiding() ? guideId_ : 0; }
    void update(float dt) override;

    // For the steps
    double now() const { return now_; }  // seconds for which the game has run
    bool hasHeard(const EventBase& event) const { return heard_.contains(&event); }
    void forgetEvents() { heard_.clear(); }

private:
    void advance();

    std::shared_ptr<Script> curGuideStep;
    int guideId_ = 0;
    double now_ = 0;
    std::set<const EventBase*> heard_;
    const void* seenTop_ = nullptr;  // the top window after the step's last turn
    Listeners listeners_;
};
inline HandlerSlot<tzGuide> g_Guide{0};  // destroyed first, as a step may still hold the battle

void reportProcess(const std::string& step);  // a row of qnProcessTable; earlier ones than the last are not sent
