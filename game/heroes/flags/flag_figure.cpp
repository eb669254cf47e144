/*
 * Builds a flag's skeleton from the icon and cloth of its look and the colour of its stars, then
 * keeps it playing its idle animation.
 */
#include "game/heroes/flags/flag_figure.h"

#include "engine/scene/layout/tag.h"
#include "game/common/foundation/animation.h"
#include "game/common/tables/resource_tables.h"

static LayoutTag<FlagFigure> tag{"flag"};

void FlagFigure::show(int templateId, int changeTid, int star) {
    clear();
    // Reset before the early return, so that stands() is false for an unknown flag.
    figure_ = nullptr;
    int look = changeTid ? changeTid : templateId;
    const FlagRow* row = look ? qnFlagTable.getRecord(look) : nullptr;
    if (!row) return;
    const FlagStarRow* stars = flagStarRecords.getRecord(star);
    // Without a record for this star, the default quality of FlagStarRow is used. Quality 3 gives
    // "q3", which also ends the cloth's name.
    std::string colour = format("q%d", stars ? stars->quality : FlagStarRow().quality);
    figure_ = &add<Skeleton>(
        makeFigure("flag", {{"icon", row->icon}, {"main", colour}, {"cloth", row->path + "_" + colour}}));
    figure_->play(ANIMATION_SEQUENCE_IDLE, true);
}

void FlagFigure::playAnimationOnce(std::string_view name) {
    if (!figure_) return;
    figure_->play(name);
    figure_->queue(ANIMATION_SEQUENCE_IDLE, true);
}
