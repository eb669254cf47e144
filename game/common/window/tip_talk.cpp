/*
 * Shows a speech bubble over a figure, holding either spoken words or a gift with a countdown. The
 * refresh methods find a text and pass it to say(), which fills the bubble and starts a timed
 * animation that ends in resetBubbleState(). The gift shares the same panel but has no such end,
 * so it has to stop that animation first. While this node is visible, onTick() keeps the bubble
 * within the screen.
 */
#include "game/common/window/tip_talk.h"

#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/tag.h"
#include "game/common/foundation/audio.h"
#include "game/common/foundation/self_role.h"
#include "game/common/tables/player_tables.h"
#include "game/common/window/base_wnd.h"

constexpr float Comes = 0.125f, Stays = 4, Goes = 0.3f;
constexpr int GiftLevel = 5;
constexpr float ToEdge = 6, TailLength = 20;
constexpr float WordsWidth = 270;  // as in the layout

static LayoutTag<tzTipTalk> tag{"talk"};

tzTipTalk::tzTipTalk() : panel_(adopt(loadLayout("common/tip_talk"))) {
    panel_.root().anchor = {0.5f, 0};
    panel_.root().position.y = TailLength;
    visible = false;
}

// At the edge of the screen the bubble steps aside; its tail stays over the figure.
void tzTipTalk::onTick(float) {
    Node* screen = Windows::layer();
    if (!visible || !screen) return;
    // Two flags are at work: this node's own visible says whether there is something to show,
    // while bubble.visible, set below, only says whether there is room for it.
    Node &bubble = panel_.root(), &tail = panel_.part("tail");
    // The tail may slide as far as the bubble's corner and no farther. The lower bound of 0 keeps
    // -most <= most, which std::clamp requires.
    float half = bubble.size().width / 2, most = std::max(0.f, half - tail.size().width);
    Rect all = screen->screenRect();
    float away = half + std::max(margin, ToEdge);
    // left and right are the least and greatest x that keep the bubble on the screen. With a
    // bubble 200 wide, a tail 30 wide and the figure 60 from the left edge, away is 106 and left
    // is -60 + 106 = 46, so the bubble moves 46 to the right. If both sides are too near, the left
    // one wins.
    float left = ownPoint({all.x, 0}).x + away, right = ownPoint({all.right(), 0}).x - away;
    float wanted = left > 0 ? left : std::min(right, 0.f), aside = std::clamp(wanted, -most, most);
    bubble.visible = !margin || aside == wanted || offersGift();  // hidden rather than covered at the sides
    bubble.position.x = aside;
    // Undoes the shift: in the example above the tail goes to 100 - 46 = 54, while the bubble's
    // left edge lies at 46 - 100 = -54.
    tail.position.x = half - aside;
}

Rect tzTipTalk::bubble() const {
    const Node& bubble = panel_.root();
    return {bubble.position.x - bubble.size().width / 2, bubble.position.y, bubble.size().width, bubble.size().height};
}

// A text that needs two lines is broken in its middle here already, so that its bubble is no wider than they are.
static std::string inEvenLines(std::string text, const TextStyle& style) {
    auto width = [&](std::string_view part) { return shapeText(part, style)->size.width; };
    const float whole = width(text);
    // Up to 270 the text fits on one line, and above 540 two lines can't hold it, so both are left
    // alone.
    if (whole <= WordsWidth || whole > 2 * WordsWidth) return text;
    std::size_t middle = text.npos;
    // Starting at the full width rejects breaks that leave a half wider than the bubble. If no
    // space qualifies, the text stays unbroken.
    float shortest = WordsWidth;
    for (std::size_t at = text.find(' '); at != text.npos; at = text.find(' ', at + 1)) {
        const std::string_view all = text;
        const float longer = std::max(width(all.substr(0, at)), width(all.substr(at + 1)));
        // Of breaks into 180 + 215 and 230 + 165 the first wins, as its longer half is 215 and not
        // 230.
        if (longer > shortest) continue;
        shortest = longer;
        middle = at;
    }
    if (middle != text.npos) text[middle] = '\n';
    return text;
}

void tzTipTalk::say(int kind, const std::string& text) {
    if (!isOn()) return;
    talkType = kind;
    if (text.empty()) return;
    panel_.text("words", inEvenLines(text, panel_.part<Label>("words").style()));
    panel_.show("words");
    panel_.show("gift", false);
    visible = true;
    Node& bubble = panel_.root();
    bubble.opacity = 0;
    bubble.scale = {0.7f, 0.7f};
    // Runs under the name "talk" so that refreshBubbleGift() can stop it.
    bubble.run(sequence(together(fadeTo(Comes, 1), scaleTo(2 * Comes, 1, Ease::BackOut)), delay(Stays), fadeTo(Goes, 0),
                        call([this] { resetBubbleState(); })),
               "talk");
}

// Figures that aren't heroes, such as the city's elf, have their avatar's voice.
static void speak(int heroId, int kind) {
    auto hero = qnHeroTable.getRecord(heroId);
    // Without a hero record the given id is itself the key of the avatar.
    auto& voice = qnHeroAvatarTable[hero ? hero->avatarId : heroId].voice(kind);
    if (g_Audio && !voice.empty()) g_Audio->playSound(voice);
}

void tzTipTalk::refresh(int heroId, int kind) { say(kind, getTalkString(heroId, kind)); }
void tzTipTalk::refreshElfTalk(int kind) { say(kind, getRandomDesc()); }
void tzTipTalk::refreshSlogan(const std::string& text) { say(ETalkType::Slogan, text); }

void tzTipTalk::refreshTouchTalk(int heroId, int kind) {
    refresh(heroId, kind);
    speak(heroId, kind);
}

void tzTipTalk::refreshElfTouchTalk(int heroId, int kind) {
    refreshElfTalk(kind);
    speak(heroId, kind);
}

void tzTipTalk::refreshBubbleGift(double end) {
    // Otherwise the end of a running talk would call resetBubbleState() and take the gift away.
    panel_.root().stop("talk");
    talkType = ETalkType::BubbleGift;
    panel_.show("words", false);
    panel_.show("gift");
    // Below level 5 the gift stays hidden, although offersGift() is already true.
    visible = g_Self::getLevel() >= GiftLevel;
    // The stopped animation may have left the bubble half faded or shrunk.
    panel_.root().opacity = 1;
    panel_.root().scale = {1, 1};
    panel_.countdown("time", end, {.form = SprintfMMSS});
}

void tzTipTalk::resetBubbleState() {
    talkType.reset();
    visible = false;
}
