#include "engine/draw/line_ends.h"

#include <pango/pango.h>
#include "engine/base/text.h"
#include "engine/scene/canvas.h"

namespace {
enum Kind { Other, Korean, Katakana, Kanji, Hiragana };
constexpr std::size_t Wide = 3;  // the bytes of an Asian letter

Kind kindAt(std::string_view text, std::size_t at) {
    const std::string_view letter = at < text.size() ? text.substr(at, Wide) : "";
    auto isFrom = [letter](std::string_view first, std::string_view last) {
        return letter.size() == Wide && letter >= first && letter <= last;  // a broken text may end within one
    };
    return isFrom("가", "힣")                     ? Korean
           : isFrom("ァ", "ー") && letter != "・" ? Katakana
           : isFrom("一", "龯") || letter == "々" ? Kanji
           : isFrom("ぁ", "ゖ")                   ? Hiragana
                                                  : Other;
}

bool isDigit(char c) { return c >= '0' && c <= '9'; }
bool isOneOf(std::string_view letters, std::string_view letter) {
    return letter.size() == Wide && letters.find(letter) != letters.npos;
}
}

std::size_t wordLength(std::string_view text) {
    constexpr std::size_t Longest = 20 * Wide;
    std::size_t end = 0;
    auto pass = [&](Kind kind) {
        while (end <= Longest && kindAt(text, end) == kind) end += Wide;
    };
    auto endsInOneOf = [&](std::string_view letters) { return isOneOf(letters, text.substr(end - Wide, Wide)); };
    const Kind first = kindAt(text, 0);
    if (first == Other) return 0;
    pass(first);
    if (first == Korean) return end > Longest ? 0 : end;
    constexpr std::string_view Polite = "おご";
    if (end == Wide && endsInOneOf("おごか")) pass(Kanji);  // as in "お約束" and "3か所"
    const std::size_t stem = end;
    pass(Hiragana);
    const bool goesOn = end > Wide && kindAt(text, end) == Kanji;
    if (goesOn && endsInOneOf(Polite) && !text.substr(0, end - Wide).ends_with("な")) {
        end -= Wide;  // the next word's beginning, except in "なお強い"
    } else if (goesOn && first == Kanji && end == stem + Wide && endsInOneOf("りけきみち")) {
        pass(Kanji);  // as in "取り消す"
        pass(Hiragana);
    }
    return end > Longest || (first == Kanji && end == stem) ? 0 : end;
}

// Without kana, it's Chinese, whose words nothing tells apart.
static bool hasKana(std::string_view text) {
    constexpr char Lead = '\xE3';
    for (auto at = text.find(Lead); at != text.npos; at = text.find(Lead, at + 1))
        if (const Kind kind = kindAt(text, at); kind == Hiragana || kind == Katakana) return true;
    return false;
}

// A short word of kanji alone, as in "魔法ダメージ" and "再ログイン", or at least the counter after a number.
static std::size_t kanjiWordLength(std::string_view text, std::size_t at) {
    constexpr std::size_t Longest = 4 * Wide;
    if (kindAt(text, at) != Kanji || (at >= Wide && kindAt(text, at - Wide) == Kanji)) return 0;
    std::size_t end = at;
    while (kindAt(text, end) == Kanji) end += Wide;
    if (end > at + Longest) return at && isDigit(text[at - 1]) ? Wide : 0;
    if (end == at + Wide && kindAt(text, end) == Katakana) end += wordLength(text.substr(end));
    return end - at;
}

// Where the token begins that a word may not be parted from. Korean lines end at spaces: "5라운드" and "[강화]를" are
// words, too. Japanese numbers stay with what they count, particles and suffixes with what they follow: "6人",
// "[気絶]を", "チャージ額".
static std::size_t joinedFrom(std::string_view text, std::size_t at) {
    if (!at) return at;
    const Kind kind = kindAt(text, at);
    if (kind == Korean) return text.find_last_of(" \n", at - 1) + 1;
    if (kind == Hiragana && at >= Wide && isOneOf("」』）", text.substr(at - Wide, Wide))) return at - Wide;
    if (kind == Kanji && kindAt(text, at + Wide) != Kanji)
        while (at >= Wide && kindAt(text, at - Wide) == Katakana) at -= Wide;
    if (!at || (kind != Hiragana && !isDigit(text[at - 1]) && text[at - 1] != '%')) return at;
    while (at && text[at - 1] > ' ' && text[at - 1] < 0x7F) --at;
    for (std::string_view counted : {"レベル", "ステージ"})
        if (text.substr(0, at).ends_with(counted)) at -= counted.size();
    return at;
}

namespace {

// Widths are in Asian letters.
constexpr float Slack = 1.03f, Digit = 0.6f, Letter = 0.75f;

// Marks what no line's end may part.
struct Marks {
    const std::string_view text;
    PangoAttrList* const list;
    const float room;  // of a line

    // `width` is that of the whole word around it. If it is wider than a line it has to break, and this returns false.
    bool keep(std::size_t begin, std::size_t end, float width) const {
        if (width >= Slack * room) return false;
        PangoAttribute* together = pango_attr_allow_breaks_new(false);
        together->start_index = guint(begin);
        together->end_index = guint(end);
        pango_attr_list_insert(list, together);
        return true;
    }
};

// A number stays with the sign before it, as in "+5" and "Lv.60".
void keepSigns(const Marks& marks) {
    const std::string_view text = marks.text;
    for (auto sign = text.find_first_of("+."); sign != text.npos; sign = text.find_first_of("+.", sign + 1)) {
        const auto end = std::min(text.find_first_not_of("0123456789", sign + 1), text.size());
        if (end > sign + 1) marks.keep(sign, end, Digit * float(end - sign));
    }
}

constexpr std::string_view WordEnds = " \n-.,!?:;()[]";
std::size_t lettersOfWord(std::string_view text) { return letterCount(text.substr(0, text.find_first_of(WordEnds))); }
std::size_t firstLetter(std::string_view text) { return takeLetter(text).bytes.size(); }

// Two letters are too few for a line's end or beginning, as in "кто-то" and "5-й".
void keepShortParts(const Marks& marks) {
    const std::string_view text = marks.text;
    for (auto hyphen = text.find('-', 1); hyphen != text.npos; hyphen = text.find('-', hyphen + 1)) {
        const std::size_t begin = text.find_last_of(WordEnds, hyphen - 1) + 1, next = hyphen + 1;
        const auto before = letterCount(text.substr(begin, hyphen - begin)), after = lettersOfWord(text.substr(next));
        if (before && after && std::min(before, after) <= 2)
            marks.keep(hyphen, next + firstLetter(text.substr(next)), Letter * float(before + after));
    }
}

// Nor does Russian leave a word of one letter behind, above all where a sentence begins: "С очень большой рогаткой".
void keepRussianPrepositions(const Marks& marks) {
    const std::string_view text = marks.text;
    for (auto space = text.find(' ', 2); space != text.npos; space = text.find(' ', space + 1)) {
        const bool isCyrillic = text[space - 2] == '\xD0' || text[space - 2] == '\xD1';
        if (!isCyrillic || (space > 2 && WordEnds.find(text[space - 3]) == WordEnds.npos)) continue;
        const std::size_t next = space + 1;
        marks.keep(space, next + firstLetter(text.substr(next)), Letter * float(1 + lettersOfWord(text.substr(next))));
    }
}

// The Thai dictionary would part foreign names from their last, silent letter, and loanwords anywhere.
void keepThaiWords(const Marks& marks) {
    constexpr std::size_t Syllable = 3 * Wide;
    const std::string_view text = marks.text;
    for (auto silent = text.find("์", Syllable); silent != text.npos; silent = text.find("์", silent + Syllable))
        if (std::uint8_t(text[silent - Syllable]) == 0xE0) marks.keep(silent - Syllable, silent + Wide, 3);
    for (std::string_view word : thaiLoanwords)
        for (auto at = text.find(word); at != text.npos; at = text.find(word, at + word.size()))
            marks.keep(at, at + word.size(), Digit * float(word.size() / Wide));
}

void keepKoreanAndJapaneseWords(const Marks& marks) {
    const std::string_view text = marks.text;
    const bool isJapanese = hasKana(text);
    auto widthOf = [](std::string_view token) {
        const auto narrow = std::ranges::count_if(token, [](char c) { return c > 0; });
        return Digit * float(narrow) + float(token.size() - narrow) / Wide;
    };
    for (std::size_t at = 0, length; at < text.size(); at += std::max<std::size_t>(length, 1)) {
        length = wordLength(text.substr(at));
        const std::size_t word = length || !isJapanese ? length : kanjiWordLength(text, at), end = at + word;
        if (!word) continue;
        constexpr std::size_t Ending = 4 * Wide;                                            // as in "ください"
        const bool closes = isJapanese && isOneOf("。、！？」）", text.substr(end, Wide));  // which no line begins with
        const float width = closes ? Slack * float(word / Wide + 1) : float(word / Wide);
        if (!marks.keep(at, end, width) && isJapanese && word > Ending)
            marks.keep(end - Ending, end, 4 + float(closes));
        const std::size_t begin = joinedFrom(text, at);
        if (begin < at) marks.keep(begin, end, widthOf(text.substr(begin, at - begin)) + width);
    }
}

}

void keepTogether(std::string_view text, PangoAttrList* list, float room) {
    constexpr std::size_t Endless = 3000;  // bytes; Pango's time grows with the square of the marks
    if (text.size() > Endless) return;
    for (auto* rule : {keepSigns, keepShortParts, keepRussianPrepositions, keepThaiWords, keepKoreanAndJapaneseWords})
        rule({text, list, room});
}

bool hasEndlessWord(std::string_view text) {
    constexpr int Endless = 500;  // bytes
    int length = 0;
    return std::ranges::any_of(text, [&length](std::uint8_t c) {
        length = c <= ' ' || c >= 0xE0 ? 0 : length + 1;  // scripts without spaces break within their words
        return length > Endless;
    });
}

// Thai has spaces between phrases only, and Chinese and Japanese have signs: a line that ends there parts no word.
static bool endAtPauses(PangoLayout* layout) {
    constexpr std::array<std::string_view, 8> Pauses{" ", "\n", "・", "、", "，", "。", "！", "？"};
    const std::string_view whole = pango_layout_get_text(layout);
    for (int i = 1; i < pango_layout_get_line_count(layout); ++i) {
        const auto before = whole.substr(0, pango_layout_get_line_readonly(layout, i)->start_index);
        if (std::ranges::none_of(Pauses, [before](auto pause) { return before.ends_with(pause); })) return false;
    }
    return true;
}

void evenOut(PangoLayout* layout, int mostLines) {
    constexpr int Steps = 4;
    const int lines = pango_layout_get_line_count(layout), room = pango_layout_get_width(layout);
    if (room <= 0 || lines < 2 || lines > mostLines) return;
    auto widthOf = [layout](int line) {
        PangoRectangle taken;
        pango_layout_line_get_extents(pango_layout_get_line_readonly(layout, line), nullptr, &taken);
        return taken.width;
    };
    int all = 0, most = 0;
    for (int i = 0; i < lines; ++i) {
        all += widthOf(i);
        most = std::max(most, widthOf(i));
    }
    if (widthOf(lines - 1) * 4 > most * 3) return;
    const bool wellParted = widthOf(lines - 1) * 2 > most && endAtPauses(layout);
    int least = all / lines, enough = room;
    const PangoWrapMode usual = pango_layout_get_wrap(layout);
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
    for (int step = 0; step < Steps; ++step) {
        const int middle = (least + enough) / 2;
        pango_layout_set_width(layout, middle);
        int width = 0;
        pango_layout_get_size(layout, &width, nullptr);
        (pango_layout_get_line_count(layout) == lines && width <= room ? enough : least) = middle;
    }
    pango_layout_set_width(layout, enough);
    if (wellParted && !endAtPauses(layout)) pango_layout_set_width(layout, enough = room);
    if (enough == room) pango_layout_set_wrap(layout, usual);
}

std::vector<std::size_t> caretStops(std::string_view text) {
    std::vector<PangoLogAttr> places(letterCount(text) + 1);
    pango_default_break(text.data(), int(text.size()), nullptr, places.data(), int(places.size()));
    std::vector<std::size_t> stops;
    std::string_view rest = text;
    for (auto& place : places) {
        if (place.is_cursor_position) stops.push_back(text.size() - rest.size());
        if (!rest.empty()) takeLetter(rest);
    }
    return stops;
}
