// The player's switches, and the reminders already seen. Kept on the device, never on the server.
#pragma once
#include "game/common/foundation/handler.h"

class qnSetHandler : public Handler {
public:
    qnSetHandler();

    // Switches of the device, on by default
    bool getOlvanePointNotifyState() const { return isOn("olvanepoint_notify"); }  // asks before points are spent
    void setOlvanePointNotifyState(bool on) { turn("olvanepoint_notify", on); }
    bool getTipTalkNotifyState() const { return isOn("tiptalk_notify"); }  // figures talk
    void setTipTalkNotifyState(bool on) { turn("tiptalk_notify", on); }
    bool getHeroVoiceNotifyState() const { return isOn("herovoice_notify"); }  // off: mutes all sound effects
    void setHeroVoiceNotifyState(bool on) { turn("herovoice_notify", on); }
    bool getHomeLandNotifyState() const { return isOn("homeland_notify"); }  // asks before diamonds are spent there
    void setHomeLandNotifyState(bool on) { turn("homeland_notify", on); }
    bool getHomeLandHeroRateState() const { return isOn("homeland_herorate"); }  // warns of workers who add nothing
    void setHomeLandHeroRateState(bool on) { turn("homeland_herorate", on); }

    // First visits: true until set. The first two are stored per device, the last one per player.
    bool getBloodyFirstInState() const { return isOn("bloody_firstin"); }
    void setBloodyFirstInState() { turn("bloody_firstin", false); }
    bool getMirageFirstInState() const { return isOn("mirage_firstin"); }
    void setMirageFirstInState() { turn("mirage_firstin", false); }
    bool getGradeFirstInTag() const { return !isSet(own("GradeFirstIn")); }
    void setGradeFirstInTag() { turn(own("GradeFirstIn"), false); }

    // Whether this player has ever received a universal fragment of that rarity
    bool getSRUniversalGetState() const { return isSet(own("SRUniversal")); }
    void setSRUniversalGetState() { turn(own("SRUniversal"), false); }
    bool getSSRUniversalGetState() const { return isSet(own("SSRUniversal")); }
    void setSSRUniversalGetState() { turn(own("SSRUniversal"), false); }

    // Daily red points: true until the player has seen today's
    bool getTiliRequireRed(int index) const { return isDue(own("TiliRequire", index)); }
    void setTiliRequireRed(int index) { setSeen(own("TiliRequire", index)); }
    bool getLegionPartyRequireRed(int index) const { return isDue(own("LegionParty", index)); }
    void setLegionPartyRequireRed(int index) { setSeen(own("LegionParty", index)); }
    bool getFusionRed() const { return isDue(own("Fusion")); }
    void setFusionRed() { setSeen(own("Fusion")); }
    bool getVipCardState() const { return isDue(own("VipCard")); }
    void setVipCardState() { setSeen(own("VipCard")); }

    // Ticks in the rows of exchanges, on by default. Only ticked rows count for the red points.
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

// The settings' windows, which the city defines
enum class ESetTab { Info = 1, Head, HeadFrame, Music };
void showSetWnd(ESetTab tab = ESetTab::Info, bool isFromMenu = false);
void showSetMusicWnd();  // on the login screen
