// The chest with a lock of four wheels, and the list of awards for its ciphers.
#include "engine/base/settings.h"
#include "game/common/foundation/web.h"
#include "game/common/window/message_box.h"
#include "game/offers/games/game_wnd.h"

// Symbol 0 has a picture as well. It serves for a wheel not set yet and for a place that the
// server keeps secret.
static std::string symbolPicture(int symbol) { return format("image/tz_operate/cipherbox/cipherbox_%d.png", symbol); }

// 0 for symbols that the server keeps secret.
static std::array<int, CipherWheels> symbolsOf(const std::string& cipher) {
    std::array<int, CipherWheels> symbols{};
    // Both bounds count: a short cipher leaves zeros at the end, and characters beyond the last
    // wheel are ignored. With at least five symbols, "3?52" becomes 3, 0, 5, 2.
    for (std::size_t at = 0; at < symbols.size() && at < cipher.size(); ++at)
        if (int digit = cipher[at] - '0'; digit >= 1 && digit <= CipherSymbols) symbols[at] = digit;
    return symbols;
}

namespace {
class tzCipherBoxAwardWnd : public qnBaseWnd {
public:
    tzCipherBoxAwardWnd() : qnBaseWnd("offers/games/cipher_awards") {}

    void refresh(std::vector<CipherTarget> targets) {
        // Groups the rows by state in ascending order and keeps the given order within one state.
        // `targets` is a copy, so the event's own list is not reordered.
        std::ranges::stable_sort(targets, {}, &CipherTarget::State);
        // Counted before the extra row is added, so this number is also the index of the row for a
        // miss.
        int prizes = int(targets.size());
        targets.push_back({.Award = CipherMissAward});
        list("prizes").fill(targets, [prizes](Panel row, const CipherTarget& target, int at) {
            row.text("number", at + 1);
            row.state("", at == prizes ? "miss" : target.State == ECommonState::YES ? "won" : "");
            row.slots("code").fill(symbolsOf(target.Cipher),
                                   [](Panel place, int symbol) { place.picture("", symbolPicture(symbol)); });
            row.item("award").refreshAward(target.Award, {.name = false});
        });
    }
};

class tzOperate_CipherBox : public EventWnd<CipherBoxEvent> {
public:
    tzOperate_CipherBox() : EventWnd("offers/games/cipher", &OperateInfo::CipherBoxList, Retain::Lv2) {
        for (int at = 0; at < CipherWheels; ++at) {
            wheel(at).picture("symbol", symbolPicture(0));
            // An unset wheel goes from 0 to 1, and the last symbol wraps round to 1 too.
            wheel(at).onTap("up", [this, at] { turn(at, itemNum[at] % CipherSymbols + 1, "up"); });
            // Both 0 and 1 lead to the last symbol. Neither direction yields 0, so a wheel once
            // set stays set.
            wheel(at).onTap("down",
                            [this, at] { turn(at, itemNum[at] > 1 ? itemNum[at] - 1 : CipherSymbols, "down"); });
        }
        onTap("check", [this] { onCheck(); });
        show("community", !qnGameCore::getConfigValue("site_discord").empty());
        onTap("community", [] { openPageOn("discord"); });
        onTap("preview", [this] {
            if (event()) openWnd<tzCipherBoxAwardWnd>(event()->TargetList);
        });
    }

private:
    Panel wheel(int at) const { return panel(format("wheel%d", at + 1)); }

    // Leaves the wheels alone, so the player's symbols survive a refresh. With Count 3 and
    // LimitNum 10 it shows 7/10 and keeps the button on.
    void fill(const CipherBoxEvent& box) override {
        showEventHead(*this, EOperateType::CipherBox, box);
        text("tries", "%s%d/%d", getStringTable(11141), box.LimitNum - box.Count, box.LimitNum);  // "Attempts left: "
        bool hasTries = box.Count < box.LimitNum;
        say("check", hasTries ? 10168 : 11142);  // "Open", "All opened"
        enable("check", hasTries);
    }

    void turn(int at, int symbol, const char* way) {
        itemNum[at] = symbol;
        wheel(at).picture("symbol", symbolPicture(symbol));
        wheel(at).run().play("", way);
    }

    void onCheck() {
        if (std::ranges::count(itemNum, 0)) return g_Bubble.bubbleInfo(13204);  // "Set all the wheels first."
        if (!event()) return;
        // Built now and copied into the callback, so the cipher that gets sent is the one that
        // stood here at the tap.
        GS_Operate_CipherBox_Req guess{.UUID = uuid};
        // Wheels at 3, 1, 5, 2 give "3152". symbolsOf() reads one character for each wheel, so a
        // symbol has to stay a single digit.
        for (int symbol : itemNum) guess.Cipher += std::to_string(symbol);
        // "Open the chest? You have %d attempts in all."
        showMessageBoxWnd(getStringTable(13205, event()->LimitNum), [guess] { send(guess); });
    }

    std::array<int, CipherWheels> itemNum{};  // 0: not set yet
};
}

void showOperateCipherBoxWnd(GivenId uuid) { openEvent<tzOperate_CipherBox>(uuid); }
WINDOW(tzOperate_CipherBox, [] { showOperateCipherBoxWnd(firstOf(&OperateInfo::CipherBoxList)); })
WINDOW(tzCipherBoxAwardWnd, [] {
    auto& boxes = g_GameData::OperateInfo->CipherBoxList;
    // front() needs at least one event; without one the list starts empty.
    auto targets = boxes.empty() ? std::vector<CipherTarget>{} : boxes.front().TargetList;
    // Adds a won row, so that this look appears whatever the event holds.
    targets.push_back({"3152", ECommonState::YES, CipherMissAward});
    openWnd<tzCipherBoxAwardWnd>(targets);
})
