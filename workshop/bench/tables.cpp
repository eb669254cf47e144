/*
 * Measures what loading the data tables costs in milliseconds and megabytes. One run loads them
 * through createDataConfig and also turns their text keys into strings, the other hands each table
 * a generated text with twenty times the rows.
 */
#include "engine/base/files.h"
#include "engine/base/text.h"
#include "game/common/tables/data_config.h"
#include "game/common/tables/table.h"
#include "workshop/bench/measure.h"

void benchTables() {
    double before = megabytes();
    auto start = Clock::now();
    createDataConfig();
    for (auto table : TableBase::all()) {
        auto rows = table->rows();
        // Text fields are recognised by the address of their codec. The rows lie one after another
        // in memory, so field values are found at row number times row size plus the field's
        // offset.
        for (auto& field : table->rowCodec().record().fields)
            if (field.codec == &codec<TextKey>)
                for (std::size_t i = 0; i < rows.count; ++i)
                    (void)std::string(*reinterpret_cast<const TextKey*>(static_cast<const char*>(rows.first) +
                                                                        i * table->rowCodec().size + field.offset));
    }
    report("all tables, loaded and translated", since(start), "ms");
    report("their memory", megabytes() - before, "MB");
}

// How loading time grows: repeats every table twenty times. The ids of each copy go on where the last one ended, as a
// missing level would be a fault.
void benchLongTables() {
    std::vector<std::string> texts;
    for (auto table : TableBase::all()) {
        auto lines = split(readFile(table->path).value_or(""), "\n");
        std::erase_if(lines, [](auto& line) { return line.empty() || line[0] == '#'; });
        // The header line is kept once, outside the copies. That is why ids[i - 1] belongs to
        // lines[i] below.
        auto& text = texts.emplace_back(lines[0] + "\n");
        std::vector<int> ids;
        for (std::size_t i = 1; i < lines.size(); ++i) ids.push_back(std::atoi(lines[i].c_str()));
        // With ids from 1 to 5 the span is 5, so the first copy keeps 1 to 5 and the second gets 6
        // to 10.
        const int span = ids.empty() ? 0 : std::ranges::max(ids) - std::ranges::min(ids) + 1;
        for (int copy = 0; copy < 20; ++copy)
            for (std::size_t i = 1; i < lines.size(); ++i) {
                // A line without a comma gives npos, which substr would reject with an exception;
                // the line's size gives an empty rest instead.
                auto comma = std::min(lines[i].find(','), lines[i].size());
                text += std::to_string(ids[i - 1] + copy * span) + lines[i].substr(comma) + "\n";
            }
    }
    // Taken after the texts are built, so that their own memory and time aren't counted.
    double before = megabytes();
    auto start = Clock::now();
    for (std::size_t i = 0; i < texts.size(); ++i) TableBase::all()[i]->read(texts[i]);
    report("tables with 20 times the rows, loaded", since(start), "ms");
    report("their memory", megabytes() - before, "MB");
}
