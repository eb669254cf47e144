// Draws every recipe once, so that an unknown shape or colour fails here. With SHOTS=shots it also saves sheets of all
// pictures to that folder, one for each folder of names.
#include "engine/base/text.h"
#include "engine/draw/recipe.h"
#include "engine/draw/screen.h"
#include "tests/expect.h"

namespace {

// A name for each word in the pattern's first choice, with something suitable for its wildcards.
std::vector<std::string> samplesOf(std::string pattern) {
    // A pattern without a slash counts as its own folder, since substr then takes the whole text.
    std::string folder = pattern.substr(0, pattern.find('/'));
    static const std::map<std::string, std::string> fitting{
        {"item", "🗡️"},          {"glyph", "🗡️"},     {"round", "🗡️"},    {"square", "🗡️"},     {"land", "dusk"},
        {"backdrop", "dusk"},    {"chest", "C94C4C"}, {"city", "C94C4C"}, {"wear", "C94C4C"},   {"creature", "C94C4C"},
        {"goods", "C94C4C"},     {"sheet", "1001"},   {"who", "1001"},    {"portrait", "1001"}, {"beast", "90013"},
        {"forge", "q5"},         {"soul", "C94C4C"},  {"bar", "q5"},      {"spire", "C94C4C"},  {"campaign", "day"},
        {"landmark", "dye.red"}, {"world", "day"},    {"skill", "1001"},  {"medallion", "1001"}};
    const std::string open = fitting.contains(folder) ? fitting.at(folder) : "3";
    // Filling in the stars before the groups are split also reaches a star that stands inside
    // parentheses.
    pattern = replaceAll(pattern, "*", open);
    std::vector<std::string> names{""};
    // Each turn takes the plain text before the next group and then the group itself. Only while
    // there is a single name does a group multiply it; later groups give just their first word. So
    // "a/(x|y)/(p|q)" becomes a/x and a/y, then a/x/p and a/y/p, which keeps the number of samples
    // small.
    while (!pattern.empty()) {
        std::size_t begin = std::min(pattern.find('('), pattern.size()), end = pattern.find(')', begin);
        for (std::string& name : names) name += pattern.substr(0, begin);
        // Without another group, the text just added was the rest of the pattern. Leaving here
        // matters because end is npos and the pattern would not get any shorter.
        if (begin == pattern.size()) break;
        std::vector<std::string> words = split(pattern.substr(begin + 1, end - begin - 1), "|"), longer;
        for (const std::string& word : words)
            if (names.size() == 1 || word == words[0])
                for (const std::string& name : names) longer.push_back(name + word);
        names = longer;
        pattern.erase(0, end + 1);
    }
    return names;
}

// Collects pictures in rows from left to right and draws them all at once, because the height of
// the sheet is known only after the last one. While collecting, y counts down from the upper edge;
// draw turns it round for the screen, where y counts upwards.
class Sheet {
public:
    bool isFull() const { return y > 8000; }  // leaves room for the tallest pictures
    void add(const std::string& name) {
        TextureRef texture = findTexture(name);
        // Pictures are made smaller to fit into 300 x 400 but are not enlarged: 600 x 400 gives a
        // factor of 0.5 and so 300 x 200.
        float shrink = std::min({1.f, 300 / texture->size.width, 400 / texture->size.height});
        Size size = texture->size * shrink;
        TextRef title =
            shapeText(name.substr(name.find('/') + 1), {.size = 13, .wrapWidth = std::max(90.f, size.width)});
        // The 16 hold the gap of 4 that draw leaves between picture and title, and 12 below the
        // title.
        float width = std::max(size.width, title->size.width), height = size.height + title->size.height + 16;
        // The row has to be closed before the place is noted down, or the picture would stick out
        // on the right. The new y lies below the highest entry of the old row.
        if (x + width > Width) {
            x = 10;
            y += row;
            row = 0;
        }
        places.push_back({texture, title, {x, y, size.width, size.height}});
        x += width + 12;
        row = std::max(row, height);
    }
    void draw(const std::string& file) {
        // The height of the last row is not yet part of y, so it is added here.
        float height = y + row + 10;
        Screen screen({.width = Width, .height = int(height), .offscreen = true});
        screen.begin({108, 140, 124});
        // With a height of 500, a picture noted at y 10 and 200 high gets its lower edge at 290.
        // Its title hangs 4 below that edge.
        for (auto& [texture, title, r] : places) {
            screen.picture(*texture, {}, {0, 0, texture->size.width, texture->size.height},
                           {r.x, height - r.y - r.height, r.width, r.height}, White);
            title->draw(screen, {1, 0, 0, 1, r.x, height - r.y - r.height - 4 - title->size.height}, White);
        }
        EXPECT_TRUE(screen.save(file));
        screen.end();
    }

private:
    static constexpr int Width = 1400;
    struct Place {
        TextureRef texture;
        TextRef title;
        Rect box;
    };
    std::vector<Place> places;
    // The next free place, and the height of the highest entry in the current row.
    float x = 10, y = 10, row = 0;
};

// A drawing without a size and with a wildcard. The pictures that use it test it.
bool isOpenPart(const std::string& pattern, const std::string& name) {
    // A name without a recipe is not an open part, so the caller goes on with it and drawSmall
    // reports it.
    auto recipe = findRecipe(name);
    return pattern.find('*') != pattern.npos && recipe && recipe->size.empty();
}

// Only the painting itself matters here, so the result is dropped. The scale brings the longer
// side to 32 pixels, which keeps a run over every recipe quick. The assertion leaves just this
// function, so the caller goes on to the next name.
void drawSmall(const std::string& name) {
    auto recipe = findRecipe(name);
    ASSERT_TRUE(recipe) << name;
    Size size = sizeOf(*recipe);
    paintRecipe(*recipe, size, 32 / std::max(size.width, size.height));
}

TEST(PictureSheet, DrawsEveryRecipe) {
    const char* folder = std::getenv("SHOTS");
    // Stays empty without SHOTS, because the entries are made only when there is a folder. The
    // last loop relies on that: it would otherwise build a string from a null pointer.
    std::map<std::string, Sheet> sheets;
    for (const std::string& pattern : recipePatterns())
        for (const std::string& name : samplesOf(pattern)) {
            SCOPED_TRACE(name);
            if (isOpenPart(pattern, name)) continue;
            // A full sheet passes its pictures on to another with a longer name, such as icon,
            // icon+ and icon++.
            std::string sheet = pattern.substr(0, pattern.find('/'));
            while (folder && sheets[sheet].isFull()) sheet += "+";
            if (folder) sheets[sheet].add(name);
            else drawSmall(name);
        }
    if (folder) std::filesystem::create_directories(folder);
    for (auto& [name, sheet] : sheets) sheet.draw(std::string(folder) + "/pictures_" + name + ".png");
}

// A sign that sticks out of its picture loses its outline there.
TEST(PictureSheet, SignsFitTheirPictures) {
    // These patterns are looked up as they stand, without samplesOf.
    for (const std::string& name : recipePatterns()) {
        if (!name.starts_with("emoji/")) continue;
        auto recipe = findRecipe(name);
        const Pixels sign = paintRecipe(*recipe, sizeOf(*recipe), 1);
        int cut = 0;
        for (int y = 0; y < sign.height; ++y)
            for (int x = 0; x < sign.width; ++x) {
                // A painted pixel in the outermost rows or columns, one whose top byte is above
                // 128, means that the sign reaches the border and may be cut off there.
                const bool isEdge = x == 0 || y == 0 || x == sign.width - 1 || y == sign.height - 1;
                cut += isEdge && sign.row(y)[x] >> 24 > 128;
            }
        EXPECT_EQ(cut, 0) << name;
    }
}

// Whoever asks for an emoji gets the sign that somebody has drawn, not the font's picture.
TEST(PictureSheet, DrawnSignsTakeTheEmojisPlace) {
    // Both layers are painted alone at the same size, so their data must agree in every pixel.
    auto paint = [](const std::string& layer) {
        return paintRecipe(readRecipes("test 106x106\n    " + layer, "test.txt").front(), {106, 106}, 1).data;
    };
    EXPECT_EQ(paint("glyph text=❤️"), paint("picture name=emoji/❤️"));
}

}
