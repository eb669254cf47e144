/*
 * Shows fixed texts in windows: rules, notices with pictures and links, a hint at a newer client
 * and a request for a rating. The show functions hand their arguments to openWnd or to a message
 * box. The notices share one window class that is given its pages as data, and the request keeps
 * count in the stored settings of how often it has been closed.
 */
#include "game/common/window/notices.h"

#include "engine/base/settings.h"
#include "engine/phone/channel.h"
#include "game/common/foundation/settings_keys.h"
#include "game/common/foundation/web.h"
#include "game/common/tables/vip_tables.h"
#include "game/common/window/message_box.h"
#include "protocol/channel.h"

namespace {
class tzRuleCommonWnd : public qnBaseWnd {
public:
    tzRuleCommonWnd() : qnBaseWnd("common/rule_common") {}
    void refresh(std::string_view rules, Do closed) {
        closed_ = std::move(closed);
        part<ScrollView>("page").scrollTo({}, 0);
        text("text", withStorePrices(rules, channelOfKey(getChannelType())));
    }
    // Taken out before it is called, so it fires once for each opening, and a callback that shows
    // rules again doesn't have its new `closed` wiped.
    void onHide() override { fire(std::exchange(closed_, {})); }

private:
    Do closed_;
};
}
void showRuleStringWnd(std::string_view text, Do closed) { openWnd<tzRuleCommonWnd>(text, std::move(closed)); }
void showRuleWnd(int rule, Do closed) { showRuleStringWnd(getStringTable(rule), std::move(closed)); }
WINDOW(tzRuleCommonWnd, [] { showRuleWnd(RuleType_Arena); })

namespace {
struct NoticePage {
    const char* picture;
    int text, more, link;  // 0: as in the layout
    const char* page;      // of the community site
};

// A picture with a few words and a link. Several pages follow one another.
class NoticeWnd : public qnBaseWnd {
public:
    explicit NoticeWnd(std::vector<NoticePage> pages)
        : qnBaseWnd("common/preview", {.retain = Retain::Lv1}), pages_(std::move(pages)) {
        onTap("link", [this] { openCommunity(pages_[at_].page); });
        // With a single page, 0 + 1 < 1 is false, so the first tap already closes the window. With
        // two, it turns to page 1 and the second tap closes.
        onTap("know", [this] { at_ + 1 < pages_.size() ? turnTo(at_ + 1) : hide(); });
        turnTo(0);
    }

private:
    void turnTo(std::size_t page) {
        at_ = page;
        picture("picture", pages_[page].picture);
        say("text", pages_[page].text);
        // The text id doubles as a flag: 0 hides this part.
        show("more", pages_[page].more);
        if (pages_[page].more) say("more", pages_[page].more);
        if (pages_[page].link) say("link", pages_[page].link);
        say("know", page + 1 < pages_.size() ? 11947 : 11948);  // "Next", "Got it!"
    }
    const std::vector<NoticePage> pages_;
    std::size_t at_ = 0;
};
struct tzPreviewWnd : NoticeWnd {
    tzPreviewWnd()
        : NoticeWnd({{"image/tz_subject/preview_bg2.jpg", 13009, 13011, 0, "/community/#/post/article/104"}}) {}
};
struct tzInvestigationWnd : NoticeWnd {
    tzInvestigationWnd()
        : NoticeWnd({{"image/tz_subject/preview_bg2.jpg", 11955, 0, 11956, "/community/#/survey/article/6"}}) {}
};
}
void showPreviewWnd() { openWnd<tzPreviewWnd>(); }
void showInvestigationWnd() { openWnd<tzInvestigationWnd>(); }
WINDOW(tzPreviewWnd, showPreviewWnd)
WINDOW(tzInvestigationWnd, showInvestigationWnd)

void showAppUpdateWnd() {
    // "A new version is here. Update now?"
    showMessageNewBoxWnd(getStringTable(11282), "", [] { GameCallSDKFunction("openurl"); });
}

constexpr int MostCommentsAsked = 3;

// A stored "false" counts as 3, which the test for less than 3 in mayAskForComment() refuses.
static int commentsAsked() {
    const std::string kept = qnGameCore::getConfigValue(CONFIG_KEY_FIRST_APPCOMMENT);
    return kept == "false" ? MostCommentsAsked : wholeNumber(kept);  // "false": never again
}
// showAppCommentWnd() doesn't check this itself, so ask here first.
bool mayAskForComment() {
    std::string shop = getChannelType();
    return (shop == "huawei" || shop == "googleplay" || shop == "iOS") && commentsAsked() < MostCommentsAsked;
}

namespace {
class tzAppCommment : public qnBaseWnd {
public:
    tzAppCommment() : qnBaseWnd("common/appcomment", {.back = false}) {
        onTap("advice", [this] {
            openCommunity("/community/#/feedback/suggest");
            hide();
        });
        onTap("comment", [this] {
            GameCallSDKFunction("appreview");
            hide();
        });
    }
    // Counts whenever the window hides, not only after a tap on one of its buttons. From 0, the
    // third closing stores 3, and mayAskForComment() is false from then on.
    void onHide() override { qnGameCore::setConfigValue(CONFIG_KEY_FIRST_APPCOMMENT, commentsAsked() + 1); }
};
}
void showAppCommentWnd() { openWnd<tzAppCommment>(); }
WINDOW(tzAppCommment, showAppCommentWnd)
