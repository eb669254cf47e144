// The lines of a battle's log as the player reads them.
#include "game/battle/rules/buff_seam.h"
#include "game/battle/system/reporter.h"
#include "game/common/tables/formation_tables.h"
#include "game/common/tables/hero_growth_tables.h"
#include "game/common/tables/scene_tables.h"
#include "game/common/tables/skill_tables.h"

// Takes 64 bits because the side may come straight from a report code. Anything but
// ForceType::Left is labelled as the right side.
static std::string sideLabel(std::int64_t side) {
    return getStringTable(side == ForceType::Left ? 11997 : 11998);  // "Left", "Right"
}

// ---- Who is who

ReportCast::ReportCast(const BattleInfo& info, int section) {
    // All waves go in first and the chosen wave once more, so that its heroes win where an id
    // occurs in several waves. The section counts from 1 and is checked for each side separately:
    // with section 2, one own wave and three enemy waves, the left falls back to its first wave
    // and the right uses its second.
    for (auto [side, waves] : {std::pair{ForceType::Left, &info.Self}, {ForceType::Right, &info.Enemy}}) {
        if (waves->empty()) continue;
        bool hasWave = section >= 1 && section <= int(waves->size());
        for (auto& wave : *waves)
            for (auto& hero : wave.HeroList) add(side, hero);
        for (auto& hero : (*waves)[hasWave ? section - 1 : 0].HeroList) add(side, hero);
    }
}

// Takes only the first own wave but all enemy waves. If an id recurs, the hero added last keeps
// it.
ReportCast::ReportCast(const ResultInfo& info) {
    if (!info.Self.empty())
        for (auto& hero : info.Self[0].HeroList) add(ForceType::Left, hero.HeroDetail);
    for (auto& wave : info.Enemy)
        for (auto& hero : wave.HeroList) add(ForceType::Right, hero.HeroDetail);
}

// Overwrites an earlier entry with the same id, so the order of the calls decides which hero a log
// line names.
void ReportCast::add(int side, const BattleHeroDetail& hero) {
    std::string name = qnHeroTable[hero.TemplateId].name;
    heroes_[hero.HeroId] = {format("%s[%s]", sideLabel(side), name), side, hero.TemplateId};
}

// An unknown id gives an empty label, side 0 and template -1.
ReportCast::Name ReportCast::getHeroName(std::string_view heroId) const {
    auto found = heroes_.find(heroId);
    return found == heroes_.end() ? Name{} : found->second;
}

// ---- A line

namespace {
// What a line's text needs: the values in the order of its placeholders, and the side that sets
// the arrow. Side 0 means no arrow.
struct Filling {
    std::vector<std::string> values;
    int side = 0;
};
}

// Handles the types whose second code is a side or a table id instead of a hero id. An empty
// result means that the type isn't one of these, and getReporterString then tries fillingOfHero.
// Flag lines leave the side at 0, so they get no arrow.
static std::optional<Filling> fillingOfSide(int type, int first, int second) {
    switch (type) {
        case REPORT_TYPE_FLAG:
        case REPORT_TYPE_FLAGSKILL: return Filling{{sideLabel(first), qnFlagTable[second].name}};
        case REPORT_TYPE_LEGENDLEFT:
        case REPORT_TYPE_LEGENDRIGHT: return Filling{{qnFormationCsvTable[first].name}};
        case REPORT_TYPE_LEGENDPASSIVE:
            return Filling{{sideLabel(second), qnFormationSkillCsvTable[first].getSkillLabel(0)}, second};
        case REPORT_TYPE_WINLEFT: return Filling{{}, ForceType::Left};
        case REPORT_TYPE_WINRIGHT: return Filling{{}, ForceType::Right};
        default: return {};
    }
}

// Damage is credited to the other side.
static std::optional<Filling> fillingOfHero(int type, const ReportCast::Name& hero, const ReportCode& code) {
    // The printed figure keeps all 64 bits. The narrowed id matters only for the types whose value
    // is a key into a table.
    std::int64_t value = code[2].whole();
    int id = int(value), flipped = getFlipForceType(hero.side);
    std::string figure = std::to_string(value);
    const HeroBuffRow& buff = qnHeroBuffTable[id];
    switch (type) {
        case REPORT_TYPE_REALDAMAGE:
        case REPORT_TYPE_VIOLENTSHIELD:
        case REPORT_TYPE_VIOLENTDAMAGE:
        case REPORT_TYPE_NORMALSHIELD:
        case REPORT_TYPE_NORMALDAMAGE:
        case REPORT_TYPE_FANTAN:
        case REPORT_TYPE_SHIELD:
        case REPORT_TYPE_DAMAGE: return Filling{{hero.label, figure, std::to_string(code[3].whole())}, flipped};
        case REPORT_TYPE_LINGHUN: return Filling{{hero.label, qnHeroBuffTable[BuffId::Soul].name, figure}, flipped};
        case REPORT_TYPE_BUFFENTER:
        case REPORT_TYPE_BUFFEXIT:
        case REPORT_TYPE_BUFFREFRESH:
        case REPORT_TYPE_LEGENDBUFF: return Filling{{hero.label, buff.name}, hero.side};
        case REPORT_TYPE_DIANRAN: return Filling{{hero.label, qnHeroBuffTable[BuffId::Burning].name}, hero.side};
        case REPORT_TYPE_SKILL:
        case REPORT_TYPE_MPFULL: return Filling{{hero.label, qnHeroSkillTable[id].name}, hero.side};
        // Drops the minus sign, as substr starts at 1 for a negative value: both -30 and 30 print
        // as "30".
        case REPORT_TYPE_MPDOWN: return Filling{{hero.label, figure.substr(value < 0)}, hero.side};
        case REPORT_TYPE_ABILITY:
            if (auto* ability = qnHeroAbilityOtherTable.getRecord(id))
                return Filling{{hero.label, ability->name, ability->desc}, hero.side};
            // Without a record there is nothing to name, so the code ends up as an empty line.
            return {};
        case REPORT_TYPE_GEMBUFF:
            if (!buff.id) return {};
            return Filling{{hero.label, getBuffDesc(id)}, hero.side};
        case REPORT_TYPE_MOWENBUFF:
            if (!buff.id) return {};
            return Filling{{hero.label, buff.name, getBuffDesc(id)}, hero.side};
        default: return Filling{{hero.label, figure}, hero.side};
    }
}

// A translation with a stray percent sign, or with more placeholders than values, is left as it is.
static std::string fill(const std::string& text, const std::vector<std::string>& values) {
    // Counts the placeholders before formatting. "%s hits %s" with one value comes back unchanged,
    // because the second gap exceeds the one value. Stepping on by two characters keeps the second
    // half of "%%" from being read as a new placeholder.
    std::size_t gaps = 0;
    for (auto at = text.find('%'); at != text.npos; at = text.find('%', at + 2)) {
        // For a percent sign at the very end this reads the string's terminating zero, which is no
        // placeholder, so the text is returned as it is.
        char next = text[at + 1];
        bool isGap = next == 's' || next == 'd' || (next >= '1' && next <= '9');
        if (isGap ? ++gaps > values.size() : next != '%') return text;
    }
    return formatValues(text, std::vector<FormatValue>(values.begin(), values.end()));
}

// Turns one code into a line: code[0] selects the row with the text and indentation, the other
// entries supply the values. A type without a row or without a filling gives an empty text, which
// callers must expect.
ReportLine getReporterString(const ReportCode& code, const ReportCast& cast) {
    int type = int(code[0].whole());
    const ReportRow* row = tzReportTable.getRecord(type);
    if (!row) return {};
    auto filling = fillingOfSide(type, int(code[1].whole()), int(code[2].whole()));
    if (!filling) filling = fillingOfHero(type, cast.getHeroName(code[1].text()), code);
    if (!filling) return {};
    std::string arrow = filling->side == ForceType::Left ? "↖" : filling->side == ForceType::Right ? "↗" : "";
    // Indentation and arrow stay outside fill, so only the translated text is searched for
    // placeholders.
    return {std::string(row->space, ' ') + arrow + fill(row->desc, filling->values), filling->side};
}
