// What the player has switched on and off, and what he has been reminded of: kept on his device, never on the server.
#pragma once
#include "game/common/foundation/handler.h"

class qnSetHandler : public Handler {
public:
    qnSetHandler();

    // Switches of the device: on until he says otherwise.
    bool getOlvanePointNotifyState() const { return isOn("olvanepoint_notify"); }  // asks before points are spent
    void setOlvanePointNotifyState(bool on) { turn("olvanepoint_notify", on); }
    bool getTipTalkNotifyState() const { return isOn("tiptalk_notify"); }  // figures talk
    void setTipTalkNotifyState(bool on) { turn("tiptalk_notify", on); }
    bool getHeroVoiceNotifyState() const { return isOn("herovoice_notify"); }  // off: no sound effect is heard
    void setHeroVoiceNotifyState(bool on) { turn("herovoice_notify", on); }
    bool getHomeLandNotifyState() const { return isOn("homeland_notify"); }  // asks before diamonds are spent there
    void setHomeLandNotifyState(bool on) { turn("homeland_notify", on); }
    bool getHomeLandHeroRateState() const { return isOn("homeland_herorate"); }  // warns of a worker who adds nothing
    void setHomeLandHeroRateState(bool on) { turn("homeland_herorate", on); }

    // First visits: true until they are set. The first two count for the device, the last for the player.
    bool getBloodyFirstInState() const { return isOn("bloody_firstin"); }
    void setBloodyFirstInState() { turn("bloody_firstin", false); }
    bool getMirageFirstInState() const { return isOn("mirage_firstin"); }
    void setMirageFirstInState() { turn("mirage_firstin", false); }
    bool getGradeFirstInTag() const { return !isSet(own("GradeFirstIn")); }
    void setGradeFirstInTag() { turn(own("GradeFirstIn"), false); }

    // Whether this player has ever got a universal fragment of the rarity.
    bool getSRUniversalGetState() const { return isSet(own("SRUniversal")); }
    void setSRUniversalGetState() { turn(own("SRUniversal"), false); }
    bool getSSRUniversalGetState() const { return isSet(own("SSRUniversal")); }
    void setSSRUniversalGetState() { turn(own("SSRUniversal"), false); }

    // Red points that come once a day: true until he has seen today's.
    bool getTiliRequireRed(int index) const { return isDue(own("TiliRequire", index)); }
    void setTiliRequireRed(int index) { setSeen(own("TiliRequire", index)); }
    bool getLegionPartyRequireRed(int index) const { return isDue(own("LegionParty", index)); }
    void setLegionPartyRequireRed(int index) { setSeen(own("LegionParty", index)); }
    bool getFusionRed() const { return isDue(own("Fusion")); }
    void setFusionRed() { setSeen(own("Fusion")); }
    bool getVipCardState() const { return isDue(own("VipCard")); }
    void setVipCardState() { setSeen(own("VipCard")); }

    // The ticks in the rows of exchanges: a row counts for the red points until he takes its tick away.
    using Uuid = const std::string&;
    bool getSeasonHeroScoreState(int awardId) const { return isOn(own("SeasonScore", awardId)); }
    void setSeasonHeroScoreState(int awardId, bool on) { turn(own("SeasonScore", awardId), on); }
    bool getPropsExchangeTishiState(Uuid event, int row) const { return isOn(own("PropsExchange_" + event, row)); }
    void setPropsExchangeTishiState(Uuid event, int row, bool on) { turn(own("PropsExchange_" + event, row), on); }
    bool getJiZiTishiState(Uuid event, int row) const { return isOn(own("JiZi_" + event, row)); }
    void setJiZiTishiState(Uuid event, int row, bool on) { turn(own("JiZi_" + event, row), on); }
    bool getResourceExchangeTishiState(Uuid event, int row) const {
        return isOn(own("ResourceExchange_" + event, row));
    }
    void setResourceExchangeTishiState(Uuid event, int row, bool on) {
        turn(own("ResourceExchange_" + event, row), on);
    }
    bool getHolidayTaskScoreTishiState(int row) const { return isOn(own("HolidayTaskScore", row)); }
    void setHolidayTaskScoreTishiState(int row, bool on) { turn(own("HolidayTaskScore", row), on); }
    bool getOverlordScoreTishiState(int row) const { return isOn(own("OverlordScore", row)); }
    void setOverlordScoreTishiState(int row, bool on) { turn(own("OverlordScore", row), on); }
    bool getEndlessExchangeTishiState(int row) const { return isOn(own("EndlessExchange_", row)); }
    void setEndlessExchangeTishiState(int row, bool on) { turn(own("EndlessExchange_", row), on); }

private:
    static std::string own(const std::string& family);  // a key of this player: "1001_Fusion"
    static std::string own(const std::string& family, int index);
    static bool isSet(const std::string& key);
    static bool isOn(const std::string& key);
    static void turn(const std::string& key, bool on);
    static bool isDue(const std::string& key);
    static void setSeen(const std::string& key);
};
HANDLER(kSetHandler, qnSetHandler)
