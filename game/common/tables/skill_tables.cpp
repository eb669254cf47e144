/*
 * Answers questions about skills, books and buffs from the loaded tables, and returns pointers
 * that lead into the tables' own rows.
 */
#include "game/common/tables/skill_tables.h"

#include "game/common/text/markup.h"

std::string HeroSkillRow::description() const {
    std::string text = descBase;
    // Only a text with %d goes through format: "Hits for %d" with baseRatio 150 becomes "Hits for
    // 150".
    return GetTempStringTranslate(text.find("%d") == text.npos ? text : format(text, baseRatio));
}

std::string HeroSkillRow::shortDescription() const { return GetTempStringTranslate(descShort()); }

const HeroSkillRow* getSkillByProps(int propsId) {
    static const Group books{qnHeroSkillTable, &HeroSkillRow::propsId};
    // Skills without a book have propsId 0, so 0 must not reach the group. If several skills share
    // a book, the first in the table wins.
    return propsId && !books[propsId].empty() ? books[propsId].front() : nullptr;
}

std::vector<const HeroSkillRow*> getSkillList() {
    std::vector<const HeroSkillRow*> learned;
    for (auto& skill : qnHeroSkillTable)
        if (skill.type > HeroSkillRow::BigSkill) learned.push_back(&skill);
    std::ranges::sort(learned, {}, &HeroSkillRow::id);
    return learned;
}

std::array<double, 5> getTeamScores(const std::vector<Ref<HeroInfo>>& team) {
    std::array<double, 5> scores{};
    auto add = [&](const std::array<int, 5>& tenths) {
        // Ratings are stored in tenths: a hero's 35 and skills of 5 and 12 add up to 5.2.
        for (int i = 0; i < 5; ++i) scores[i] += tenths[i] / 10.0;
    };
    for (auto& hero : team) {
        add(qnHeroTable[hero->HeroBaseInfo.TemplateId].intro().heroTag);
        for (auto& skill : hero->SkillList) add(qnHeroSkillTable[skill.SkillId].position);
    }
    return scores;
}

std::string getPropsDesc(const PropsRow& props) {
    auto skill = props.type == EPropsType::SkillBook ? getSkillByProps(props.id) : nullptr;
    // A book that no skill names keeps its own text.
    return skill ? skill->description() : props.desc;
}

std::vector<const HeroRow*> getWaysSkillHeroList(int propsId) {
    std::vector<const HeroRow*> teachers;
    if (qnPropsTable[propsId].type != EPropsType::SkillBook) return teachers;
    for (auto& hero : qnHeroTable)
        if (hero.skillProps == propsId && hero.released()) teachers.push_back(&hero);
    return teachers;
}

std::string getBuffDesc(int buffId) {
    auto buff = qnHeroBuffTable.getRecord(buffId);
    return buff ? GetTempStringTranslate(buff->description()) : getStringTable(10296);  // "None"
}
