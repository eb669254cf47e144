/*
 * Turns recipes written as text into lists of timed notes. SoundBook reads the JSON and clamps its
 * numbers; find takes the first row whose pattern matches a name and lets a Writer lay out that
 * row's score. The Writer goes through the form section by section, writes all parts of a section
 * from the same starting time, and then moves score.length on. Notes are given pointers to voices
 * inside the recipes, so these must outlive the scores.
 */
#include "engine/sound/score.h"

#include "engine/base/files.h"
#include "engine/base/log.h"

namespace {

// All texts are bars between '|'; the words in a bar share its time evenly. "c D - ." is a c, a d of the next octave
// that lasts two steps, and a rest; "1 3 5" are tones of the current chord, "*" is all of it; "x" and "o" are a loud
// and a soft beat.
struct Part {
    std::string voice, notes, tune;  // `notes` throughout, or the section's tune of this name
    std::string only;                // plays in these sections; empty: in all
    int octave = 4;
    float volume = 1, pan = 0;
    FIELDS(Part, voice, notes, tune, only, octave, volume, pan)
};
// The bars of `chords` set the section's length; tunes are repeated or cut to fit it.
struct Section {
    std::string chords;
    std::map<std::string, std::string> tunes;
    FIELDS(Section, chords, tunes)
};
struct ScoreRecord {
    float bar = 1, volume = 0.5f;  // seconds; loudness
    float vary = 0;                // semitones
    bool loop = false;
    // By default there is one section without chords, which counts as one bar over c, e and g.
    std::string form = "A";
    std::map<std::string, Section> sections{{"A", {}}};
    std::vector<Part> parts;
    FIELDS(ScoreRecord, bar, volume, vary, loop, form, sections, parts)
};
// Several sounds can share a score and differ in pitch and speed.
struct NameRow {
    std::vector<std::string> names;
    std::string score;
    float transpose = 0, speed = 1;
    FIELDS(NameRow, names, score, transpose, speed)
};

// Limits in case of a typo: seconds, semitones and so on that no ear or memory could bear.
template <class T>
struct Bound {
    float T::* value;
    float least, most;
};
constexpr Bound<Voice> VoiceBounds[] = {
    {&Voice::attack, 0, 5},      {&Voice::decay, 0, 10},         {&Voice::release, 0, 10},
    {&Voice::sustain, 0, 1},     {&Voice::string, 0, 1},         {&Voice::strikeRatio, 0, 20},
    {&Voice::strikeDecay, 0, 5}, {&Voice::noisePitch, 0, 12000}, {&Voice::noiseWidth, 0.05f, 4},
    {&Voice::noiseDecay, 0, 5},  {&Voice::vibrato, 0, 1200},     {&Voice::detune, 0, 1200},
    {&Voice::slide, -60, 60},    {&Voice::slideTime, 0, 5}};
constexpr Bound<ScoreRecord> ScoreBounds[] = {
    {&ScoreRecord::bar, 0.05f, 20}, {&ScoreRecord::volume, 0, 1}, {&ScoreRecord::vary, 0, 12}};
constexpr Bound<Part> PartBounds[] = {{&Part::volume, 0, 4}, {&Part::pan, -1, 1}};
constexpr Bound<NameRow> NameBounds[] = {{&NameRow::speed, 0.1f, 10}, {&NameRow::transpose, -60, 60}};
constexpr float LongestScore = 600, LowestPitch = 20, HighestPitch = 12000;

template <class T>
void keepWithin(T& record, std::span<const Bound<T>> bounds) {
    for (auto& [value, least, most] : bounds) record.*value = std::clamp(record.*value, least, most);
}

using Words = std::vector<std::string>;
// Returns at least one bar, even for an empty text, so callers may use bars[0] and divide by the
// size. Words are split at white space, so a '|' must stand alone; one at the end adds an empty
// bar, which is silent in a tune.
std::vector<Words> barsOf(const std::string& text) {
    std::vector<Words> bars(1);
    std::istringstream words(text);
    for (std::string word; words >> word;)
        if (word == "|") bars.emplace_back();
        else bars.back().push_back(word);
    return bars;
}

bool isTone(char letter) { return (letter | 32) >= 'a' && (letter | 32) <= 'g'; }

// The word must begin with a tone letter. Capitals count like small letters here; tonesOf adds
// their octave. "bb'" is 11 - 1 + 12 = 22.
int toneOf(std::string_view word) {  // "c#", "bb'", in semitones above c
    // Starts at a, so a is 9 and c is 0.
    constexpr int tones[] = {9, 11, 0, 2, 4, 5, 7};
    int tone = tones[(word[0] | 32) - 'a'];
    for (char sign : word.substr(1))
        tone += sign == '#' ? 1 : sign == 'b' ? -1 : sign == '\'' ? 12 : sign == ',' ? -12 : 0;
    return tone;
}

std::vector<int> chordOf(const std::string& word) {
    // The whole rest of the word after the root must match. A 12 fills the fourth place of chords
    // with three tones and is left out below.
    constexpr std::pair<std::string_view, std::array<int, 4>> kinds[] = {
        {"m7", {0, 3, 7, 10}},   {"maj7", {0, 4, 7, 11}}, {"7", {0, 4, 7, 10}},    {"6", {0, 4, 7, 9}},
        {"add9", {0, 4, 7, 14}}, {"m", {0, 3, 7, 12}},    {"sus4", {0, 5, 7, 12}}, {"sus2", {0, 2, 7, 12}},
        {"dim", {0, 3, 6, 12}},  {"", {0, 4, 7, 12}}};
    if (!isTone(word[0])) {
        warning("sound/recipes.json: \"%s\" is no chord", word);
        return std::vector{0, 4, 7};
    }
    // A sign after the letter belongs to the root: "f#m7" is root 6 and kind "m7", so 6, 9, 13,
    // 16, and "bb" is the major chord on 10.
    std::size_t root = word.size() > 1 && (word[1] == '#' || word[1] == 'b') ? 2 : 1;
    int tone = toneOf(std::string_view(word).substr(0, root));
    auto kind = std::ranges::find(kinds, std::string_view(word).substr(root), [](auto& k) { return k.first; });
    std::vector<int> tones;
    // An unknown kind is played as the last entry, the major chord.
    for (int step : (kind == std::end(kinds) ? std::end(kinds)[-1] : *kind).second)
        if (step != 12) tones.push_back(tone + step);
    return tones;
}

class Writer {
public:
    Writer(Score& score, const std::map<std::string, Voice>& voices, const ScoreRecord& from, const NameRow& row)
        : score(score), voices(voices), from(from), row(row) {}

    void write() {
        // The form is a single bar, so names after a '|' in it are ignored.
        for (Words form = barsOf(from.form)[0]; auto& name : form) {
            auto section = from.sections.find(name);
            // A name without a section is skipped. The length is checked before each section, so
            // the last one may still run past the limit.
            if (section == from.sections.end() || score.length > LongestScore) continue;
            auto chords = barsOf(section->second.chords);
            std::size_t bars = chords.size();
            // `only` is searched as text: "AB" lets a part play in A and in B.
            for (auto& part : from.parts)
                if (part.only.empty() || part.only.find(name) != part.only.npos)
                    writePart(part, section->second, chords, bars);
            score.length += float(bars) * from.bar / row.speed;
        }
    }

private:
    void writePart(const Part& part, const Section& section, const std::vector<Words>& chords, std::size_t bars) {
        auto tune = section.tunes.find(part.tune);
        if (part.notes.empty() && tune == section.tunes.end()) return;
        auto voice = voices.find(part.voice);
        if (voice == voices.end()) return warning("sound/recipes.json: no voice \"%s\"", part.voice);
        // A part's own notes win over the section's tune.
        auto lines = barsOf(part.notes.empty() ? tune->second : part.notes);
        // Kept across bars, so a '-' at the start of a bar holds the last note over the line.
        // After a rest it is 0 and a '-' stays silent.
        std::size_t sounding = 0;  // how many notes a '-' makes longer
        for (std::size_t bar = 0; bar < bars; ++bar) {
            // A tune shorter than the section starts again: two bars over four chords play as 0,
            // 1, 0, 1.
            auto& words = lines[bar % lines.size()];
            // With a bar of 2 seconds at speed 1, eight words last 0.25 seconds each. For an empty
            // bar the step isn't used, as the loop below doesn't run.
            float step = from.bar / row.speed / float(words.size());
            for (std::size_t i = 0; i < words.size(); ++i) {
                const std::string& word = words[i];
                if (word == "-") {
                    // The notes to lengthen are the last ones in the list, because each part is
                    // written to its end before the next.
                    for (std::size_t n = 0; n < sounding; ++n) score.notes.rbegin()[n].length += step;
                    continue;
                }
                auto& names = chords[bar];
                // The chords of a bar share its words evenly: with two chords and eight words,
                // words 0 to 3 get the first and 4 to 7 the second.
                auto chord = names.empty() ? std::vector{0, 4, 7} : chordOf(names[i * names.size() / words.size()]);
                auto tones = tonesOf(word, chord, 12 * (part.octave + 1));
                for (float tone : tones) {
                    // A voice with its own pitch ignores tone and transposition. Otherwise tone 69
                    // is 440 Hz: octave 4 starts at 12 * 5 = 60, and a is 9 above it.
                    float pitch = voice->second.pitch > 0 ? voice->second.pitch
                                                          : 440 * std::exp2((tone + row.transpose - 69) / 12);
                    pitch = std::clamp(pitch, LowestPitch, HighestPitch);
                    float start = score.length + bar * from.bar / row.speed + i * step;
                    float human = float(chance() % 1000) / 1000;  // nobody plays like a machine
                    // Ranges from 0.84 to just under 1, with 0.12 more on the first word of a bar;
                    // "o" halves the sum.
                    float volume =
                        part.volume * (0.84f + 0.16f * human + (i == 0 ? 0.12f : 0)) * (word == "o" ? 0.5f : 1);
                    // In loops a note comes up to 12 milliseconds late; other scores keep exact
                    // time. The factor 0.96 leaves a short gap before the next note.
                    score.notes.push_back({&voice->second, start + (from.loop ? human * 0.012f : 0), step * 0.96f,
                                           pitch, volume, part.pan});
                }
                sounding = tones.size();
            }
        }
    }

    std::vector<float> tonesOf(const std::string& word, const std::vector<int>& chord, int base) {
        if (word == ".") return {};
        if (word == "x" || word == "o") return {float(base)};
        if (word == "*") {
            std::vector<float> all;
            // Folds the chord into one octave: g, b, d as 7, 11, 14 become 7, 11, 2.
            for (int tone : chord) all.push_back(float(base + tone % 12));
            return all;
        }
        if (std::isdigit(std::uint8_t(word[0]))) {
            // Numbers past the chord's size go on an octave higher. On g with 7, 11, 14, "4" gives
            // n = 3, so the root again plus 12, which is base + 19. "0" plays like "1".
            int n = std::clamp(std::atoi(word.c_str()) - 1, 0, 99), size = int(chord.size());
            return {float(base + chord[0] % 12 + chord[n % size] - chord[0] + 12 * (n / size))};
        }
        // A capital is an octave up: in octave 4, "c" is 60 and "C" is 72.
        if (isTone(word[0])) return {float(base + toneOf(word) + (std::isupper(std::uint8_t(word[0])) ? 12 : 0))};
        warning("sound/recipes.json: \"%s\" is no note", word);
        return {};
    }

    Score& score;
    const std::map<std::string, Voice>& voices;
    const ScoreRecord& from;
    const NameRow& row;
    // The fixed seed and a new Writer for each find give a sound the same variations every time.
    std::minstd_rand chance{1};
};

}

struct SoundBook::Recipes {
    std::map<std::string, Voice> voices;
    std::map<std::string, ScoreRecord> scores;
    std::vector<NameRow> sounds;
    FIELDS(Recipes, voices, scores, sounds)
};

SoundBook::SoundBook(std::string_view json) {
    auto read = std::make_shared<Recipes>();
    readJson(*read, json, {.file = "sound/recipes.json", .knownOnly = true});
    for (auto& [name, voice] : read->voices) keepWithin<Voice>(voice, VoiceBounds);
    for (auto& [name, score] : read->scores) {
        keepWithin<ScoreRecord>(score, ScoreBounds);
        for (Part& part : score.parts) {
            keepWithin<Part>(part, PartBounds);
            // Apart from the table, whose bounds take float members, while the octave is an int.
            part.octave = std::clamp(part.octave, 0, 9);
        }
    }
    for (NameRow& row : read->sounds) keepWithin<NameRow>(row, NameBounds);
    recipes_ = std::move(read);
}

std::optional<Score> SoundBook::find(std::string_view name) const {
    for (auto& row : recipes_->sounds) {
        // Rows are tried in order, so a special name must stand before a wider pattern that also
        // matches it.
        if (std::ranges::none_of(row.names, [name](auto& pattern) { return matches(pattern, name); })) continue;
        auto from = recipes_->scores.find(row.score);
        // A matching row without a score ends the search; later rows aren't tried.
        if (from == recipes_->scores.end()) break;
        Score score{.volume = from->second.volume, .loop = from->second.loop, .vary = from->second.vary};
        Writer(score, recipes_->voices, from->second, row).write();
        return score;
    }
    return {};
}

std::optional<Score> findScore(std::string_view name) {
    // Static, so the file is read once, at the first call, and the voices that notes point to stay
    // in place.
    static const SoundBook book(readAsset("sound/recipes.json").value_or(""));
    return book.find(name);
}
