/*
 * Walks all tables and settings for names and awards that lead nowhere, then runs the rules that
 * the files in rules/ have set up. checkValue descends through lists, optionals and records with
 * the help of their codecs, so a new column of a known type is covered without further code.
 * Problems become warnings and don't stop the run.
 */
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/canvas.h"
#include "engine/scene/figure.h"
#include "engine/sound/score.h"
#include "game/common/tables/resource_tables.h"
#include "game/common/text/language.h"
#include "workshop/check/rule.h"
#include "workshop/commands.h"

void RowCheck::must(bool holds, std::string_view problem) const {
    if (!holds) warning("%s %s", name_(), problem);
}

// Rules are static objects in several files, and C++ doesn't fix the order in which files are
// initialised. A list inside the function exists from the first call on, whichever rule comes
// first.
std::vector<const Rule*>& Rule::all() {
    static std::vector<const Rule*> rules;
    return rules;
}

bool thingExists(int type, int id) {
    if (type == EResourceType::Money) return qnMoneyTable.getRecord(id);  // without the one that stands in for it
    return getResourceRecord(type, id);
}

// Searches a value for references to things that must exist elsewhere.
static void checkValue(const RowCheck& row, const void* value, const Codec& kind, std::string_view column = "") {
    // Types are told apart by the address of their codec, since all of these values are strings.
    // An empty name means none and passes.
    auto named = [&](const Codec& type, auto exists, std::string_view what) {
        if (&kind != &type) return;
        auto& name = *static_cast<const std::string*>(value);
        row.must(name.empty() || exists(name), format("names the %s %s, which is not there", what, name));
    };
    named(codec<TextKey>, hasText, "text");
    named(codec<PicturePath>, [](auto& name) { return textureExists(name) && findTexture(name); }, "picture");
    named(codec<SkeletonPath>, [](auto& name) { return findFigure(name) != nullptr; }, "animation");
    named(codec<SoundPath>, [](auto& name) { return !findAsset(name).empty() || findScore(name); }, "sound");

    if (kind.kind == Codec::List || kind.kind == Codec::Optional) {
        auto items = kind.items(value);
        // Elements keep the column of their list, so that awards in a buildCost list are still
        // known as such below.
        for (std::size_t i = 0; i < items.count; ++i)
            checkValue(row, static_cast<const char*>(items.first) + i * kind.item->size, *kind.item, column);
    } else if (kind.kind == Codec::Record) {
        auto& fields = kind.record().fields;
        if (fields.size() > 1 && fields[0].name == "Type" && fields[1].name == "Id") {
            auto& award = *static_cast<const AwardInfo*>(value);
            // A type or id of 0 is not looked up.
            row.must(!award.Type || !award.Id || thingExists(award.Type, award.Id),
                     format("awards %d:%d, which doesn't exist", award.Type, award.Id));
            const bool mayBeFree = column == "buildCost";  // as a village's first step up is
            row.must(!award.Type || award.Count > 0 || mayBeFree,
                     format("awards %d:%d without a count", award.Type, award.Id));
        }
        for (auto& field : fields)
            checkValue(row, static_cast<const char*>(value) + field.offset, *field.codec, field.name);
    }
}

void checkTables() {
    for (auto table : TableBase::all()) {
        auto rows = table->rows();
        for (std::size_t i = 0; i < rows.count; ++i) {
            auto row = static_cast<const char*>(rows.first) + i * table->rowCodec().size;
            checkValue(RowCheck(*table, row), row, table->rowCodec());
            // Covers only int columns of the row itself, not numbers inside lists or nested
            // records.
            for (auto& field : table->rowCodec().record().fields)
                if (field.codec == &codec<int>)  // -1 means none
                    RowCheck(*table, row)
                        .must(*reinterpret_cast<const int*>(row + field.offset) >= -1, "has a negative " + field.name);
        }
    }
    for (auto settings : SettingsBase::all()) checkValue(RowCheck(*settings), settings->load(), settings->type);
    auto language = std::exchange(g_eLanguage, ELanguageType::en);  // the only language that is sure to have all texts
    // The order of rules from different files isn't fixed, so no rule may rely on another.
    for (auto rule : Rule::all()) rule->check();
    g_eLanguage = language;
}
