/*
 * Keeps the register of layout tags and turns attribute texts into typed values. Each tag enters
 * itself when it is constructed, and an attribute it lacks is looked up in the tag it resembles.
 * The readers build on one another: most numeric ones go through one function that splits and
 * counts numbers, and they return false for a text they can't use.
 */
#include "engine/scene/layout/tag.h"

#include "engine/base/take_number.h"
#include "engine/base/text.h"
#include "engine/scene/layout/styles.h"

static std::map<std::string, const LayoutTagBase*, std::less<>>& tags() {
    // Made on first use, so tags that are constructed before main() can enter themselves in any
    // order.
    static std::map<std::string, const LayoutTagBase*, std::less<>> all;
    return all;
}

LayoutTagBase::LayoutTagBase(const char* name, std::vector<LayoutAttribute> attributes, Options options,
                             std::function<std::unique_ptr<Node>()> make)
    : name(name), attributes(std::move(attributes)), options(std::move(options)), make(std::move(make)) {
    // The register keeps a bare pointer, so a tag must stay at its address for as long as layouts
    // are read. A second tag of the same name replaces the first.
    tags()[name] = this;
}

const LayoutTagBase* layoutTag(std::string_view name) {
    auto found = tags().find(name);
    return found == tags().end() ? nullptr : found->second;
}

const LayoutAttribute* LayoutTagBase::attribute(std::string_view wanted) const {
    for (auto& attribute : attributes)
        if (attribute.name == wanted) return &attribute;
    // A tag that names no other falls back to "node", where the search ends because `other` is
    // then the tag itself.
    const LayoutTagBase* other = layoutTag(*options.like ? options.like : "node");
    return other && other != this ? other->attribute(wanted) : nullptr;
}

static int numbers(std::string_view text, std::span<float> to) {  // returns how many, or -1 if anything else is there
    std::size_t count = 0;
    for (std::size_t at = 0; (at = text.find_first_not_of(' ', at)) != text.npos;) {
        // The last number has no space after it, so the end is cut back to the length of the text.
        std::size_t end = std::min(text.find(' ', at), text.size());
        double number;
        // With room for two, "1 2 3" gives -1 and not 2: too many numbers are a fault.
        if (count == to.size() || !readNumber(text.substr(at, end - at), number)) return -1;
        if (!toMeasure(number, to[count++])) return -1;
        at = end;
    }
    return int(count);
}

// The view points into the given text and is valid only as long as that is.
bool readLayout(std::string_view text, std::string_view& to) {
    to = text;
    return true;
}
bool readLayout(std::string_view text, std::string& to) {
    to = text;
    return true;
}
bool readLayout(std::string_view text, bool& to) { return readWord(text, to, {{"yes", true}, {"no", false}}); }
bool readLayout(std::string_view text, float& to) { return numbers(text, {&to, 1}) == 1; }

bool readLayout(std::string_view text, int& to) {
    float number;
    if (!readLayout(text, number)) return false;
    // Cuts off the fraction. On failure `to` keeps its old value.
    to = int(number);
    return true;
}

bool readLayout(std::string_view text, Point& to) {
    float n[2];
    int count = numbers(text, n);
    // One number serves for both: "5" gives 5 and 5, since the index is 0 unless there are two.
    to = {n[0], n[count == 2]};
    return count > 0;
}

bool readLayout(std::string_view text, Insets& to) {
    float n[4];
    switch (numbers(text, n)) {
        case 1: to = {n[0], n[0], n[0], n[0]}; return true;
        // Two numbers alternate: "1 2" becomes 1, 2, 1, 2. Three are refused.
        case 2: to = {n[0], n[1], n[0], n[1]}; return true;
        case 4: to = {n[0], n[1], n[2], n[3]}; return true;
    }
    return false;
}

bool readLayout(std::string_view text, LayoutSpaces& to) {
    // Counted in spacing units: with a space of 8, "2" gives 16 on each side. The first use loads
    // the styles.
    float unit = layoutStyles().space;
    if (!readLayout(text, to.insets)) return false;
    for (float* side : {&to.insets.left, &to.insets.top, &to.insets.right, &to.insets.bottom}) *side *= unit;
    return true;
}

bool readLayout(std::string_view text, Color& to) {
    to = paletteColor(text);
    return !text.empty();
}

bool readLayout(std::string_view text, Ease& to) {
    return readWord(text, to,
                    {{"linear", Ease::Linear},
                     {"in", Ease::In},
                     {"out", Ease::Out},
                     {"inOut", Ease::InOut},
                     {"backIn", Ease::BackIn},
                     {"backOut", Ease::BackOut},
                     {"bounce", Ease::Bounce},
                     {"elastic", Ease::Elastic},
                     {"sine", Ease::Sine}});
}

bool readLayout(std::string_view text, TextStyle& to) { return layoutStyles().text(text, to); }

bool readLayout(std::string_view text, LayoutAt& to) {
    std::istringstream words{std::string(text)};
    for (std::string word; words >> word;) {
        if (word == "left") to.part[0] = 0;
        else if (word == "right") to.part[0] = 1;
        else if (word == "bottom") to.part[1] = 0;
        else if (word == "top") to.part[1] = 1;
        else if (word == "center") {
            // Fills only the directions that no word has set, so "left center" and "center left"
            // both give 0 and 0.5.
            to.part[0] = to.part[0].value_or(0.5f);
            to.part[1] = to.part[1].value_or(0.5f);
        } else return false;
    }
    return true;
}
