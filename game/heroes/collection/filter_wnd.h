// Base of all filter windows. They edit a copy of a filter, whose groups are rows of <option/>s.
#pragma once
#include "game/common/window/base_wnd.h"
#include "game/heroes/collection/filters.h"

inline bool lets(const Ticked& ticked, int value) { return ticked.empty() || ticked.contains(value); }

template <class Filter>
class FilterWnd : public qnBaseWnd {
public:
    explicit FilterWnd(std::string_view layout) : qnBaseWnd(layout, {.retain = Retain::Lv3}) {
        onTap("reset", [this] { edit({}); });
        onTap("confirm", [this] { closeAfter([this] { refreshFilter_(working_); }); });
    }
    void refresh(const Filter& now, std::function<void(const Filter&)> refreshFilter) {
        refreshFilter_ = std::move(refreshFilter);
        edit(now);
    }

protected:
    // The options of a row are named "types1", "types2" ...; `label` writes the meaning of each.
    void group(const std::string& row, Ticked Filter::* list, void (*label)(Panel option, int value)) {
        int value = 0;
        for (Node* node : part(row).children()) {
            Panel option(*node);
            node->id = row + std::to_string(++value);
            label(option, value);
            options_.push_back({option, list, value});
            option.onTap("", [=, this] {
                Filter next = working_;
                if (!(next.*list).erase(value)) (next.*list).insert(value);
                edit(next);
            });
        }
    }

private:
    struct Option {
        Panel panel;
        Ticked Filter::* list;
        int value;
    };
    void edit(const Filter& filter) {
        working_ = filter;
        for (auto& [panel, list, value] : options_) panel.state("", (working_.*list).contains(value) ? "ticked" : "");
    }

    Filter working_;
    std::vector<Option> options_;
    std::function<void(const Filter&)> refreshFilter_;
};
