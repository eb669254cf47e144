/*
 * Cycles through the records, filling the lines at once and then again every two seconds.
 * freshPlayer stores the list and starts the repetition, and showNext moves playerNum_ on.
 */
#include "game/offers/activity/winners.h"

#include "game/common/text/markup.h"

void Winners::freshPlayer(const std::vector<DiamondRecord>& records) {
    constexpr float Stays = 2;  // seconds
    if (records.empty()) return;
    records_ = records;
    showNext();
    lines_.root().run(forever(sequence(delay(Stays), call([this] { showNext(); }))), "pass");
}

void Winners::showNext() {
    for (Node* node : lines_.root().children()) {
        // Tested before each read, so a shorter new list is no problem. With 5 records and 3
        // lines, the second round shows the fourth, the fifth and the first. The list must not be
        // empty, which freshPlayer ensures.
        if (playerNum_ >= records_.size()) playerNum_ = 0;
        const DiamondRecord& record = records_[playerNum_++];
        Panel line(*node);
        line.show("");
        line.plainText("name", getStringTable(10023, withoutMarkup(record.RoleName)));  // "%s won"
        line.text("amount", record.Diamond);
    }
}
