// Gives the news one page, for as long as this object lives.
#pragma once
#include "game/common/tables/common_tables.h"

struct NewsPage {
    NewsPage() {
        pages.resize(1);
        pages[0].startTime = "2000-01-01 00:00:00";
        pages[0].endTime = "9999-01-01 00:00:00";
    }
    ~NewsPage() { pages = before; }
    std::vector<SubjectEntry>& pages = const_cast<SubjectSettings&>(*subjectTable).list;
    const std::vector<SubjectEntry> before = pages;
};
