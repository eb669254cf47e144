// Looks at the figures as a player does. SHOTS=shots saves the sheets to that folder. FIGURES="NAME ..." and
// MOVES="slash die ..." then choose the animations that are laid out as strips of frames.
#include "engine/base/text.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recipe.h"
#include "engine/draw/screen.h"
#include "engine/scene/skeleton.h"
#include "game/common/tables/hero_tables.h"
#include "tests/expect.h"

namespace {

std::string setting(const char* name, const char* usual) { return std::getenv(name) ? std::getenv(name) : usual; }

// Cells start at the upper left. Each figure stands near the lower edge of its cell.
class FigureSheet {
public:
    FigureSheet(int columns, int rows, Size cell)
        : columns(columns),
          rows(rows),
          cell(cell),
          screen({.width = int(columns * cell.width), .height = int(rows * cell.height), .offscreen = true}) {
        screen.begin({128, 156, 132});
    }
    void add(Skeleton& skeleton, float scale, float floor = 0.08f) {
        Point at{(count % columns + 0.5f) * cell.width, (rows - 1 - count / columns + floor) * cell.height};
        sharpenedPixels = 0;  // each cell counts as a frame
        skeleton.paint(screen, {scale, 0, 0, scale, at.x, at.y}, White, false);
        ++count;
    }
    void save(const std::string& name) {
        if (std::string folder = setting("SHOTS", ""); !folder.empty()) {
            std::filesystem::create_directories(folder);
            EXPECT_TRUE(screen.save(folder + "/" + name + ".png"));
        }
        screen.end();
    }

private:
    int columns, rows, count = 0;
    Size cell;
    Screen screen;
};

// The share of pixels that clearly differ between two pictures of the same size.
float difference(const Pixels& a, const Pixels& b) {
    constexpr int Clearly = 60;
    int differing = 0;
    for (std::size_t i = 0; i < a.data.size(); ++i) {
        int distance = 0;
        for (int shift : {0, 8, 16, 24})
            distance += std::abs(int(a.data[i] >> shift & 0xFF) - int(b.data[i] >> shift & 0xFF));
        differing += distance > Clearly;
    }
    return float(differing) / a.data.size();
}

TEST(FigureSheets, NoTwoPortraitsLookAlike) {
    std::vector<std::pair<int, Pixels>> portraits;
    for (auto& avatar : qnHeroAvatarTable) {
        auto recipe = findRecipe(format("portrait/icon/%d/808080", avatar.avatarId));  // the same background for all
        portraits.emplace_back(avatar.avatarId, paintRecipe(*recipe, sizeOf(*recipe), 0.25f));
    }
    for (auto& [one, a] : portraits)
        for (auto& [other, b] : portraits)
            EXPECT_TRUE(one <= other || difference(a, b) > 0.2f) << one << " and " << other << ": " << difference(a, b);
}

Pixels painted(const std::string& recipe) {
    auto found = findRecipe(recipe);
    return found ? paintRecipe(*found, sizeOf(*found), 1) : Pixels();
}

// Builds widen drawings, and the sheets that hold them have to grow along.
TEST(FigureSheets, NothingIsCutOffAtASheetsEdge) {
    constexpr std::uint32_t Faint = 40;  // a glow may fade out there
    for (auto& avatar : qnHeroAvatarTable)
        for (auto sheet : {"arm", "leg", "body", "head", "top", "nape", "cape", "weapon", "shield"}) {
            const Pixels pixels = painted(format("sheet/%s/%d", sheet, avatar.avatarId));
            std::uint32_t strongest = 0;
            for (int y = 0; y < pixels.height; ++y)
                for (int x = 0; x < pixels.width; ++x)
                    if (x == 0 || y == 0 || x == pixels.width - 1 || y == pixels.height - 1)
                        strongest = std::max(strongest, pixels.row(y)[x] >> 24);
            EXPECT_LT(strongest, Faint) << sheet << " of " << avatar.name << " " << avatar.avatarId;
        }
}

// A health bar rests on the tip of what a figure wears on its head.
TEST(FigureSheets, HeightsInTheTableAreTheDrawnOnes) {
    constexpr int Across = 300, Up = 500, BelowBar = 6;
    for (auto& avatar : qnHeroAvatarTable) {
        if (!findRecipe(format("who/%d/head", avatar.avatarId))) continue;  // animals hold their heads as they like
        auto recipe = readRecipes(format("test %dx%d\n    part name=who/%d/whole at=%d,20", Across, Up, avatar.avatarId,
                                         Across / 2),
                                  "test.txt")
                          .front();
        const Pixels pixels = paintRecipe(recipe, sizeOf(recipe), 1);
        int top = 0;
        while (std::ranges::none_of(std::span(pixels.row(top) + Across / 2 - 70, 110),
                                    [](auto pixel) { return pixel >> 24 > 128; }))
            ++top;
        const float height = (Up - 20 - top) * 0.6f * findFigure(avatar.bone)->scale;
        EXPECT_NEAR(avatar.hudOffsetY + BelowBar, height, 0.06f * height) << avatar.name << " " << avatar.avatarId;
    }
}

TEST(FigureSheets, EverybodyStandsInLine) {
    FigureSheet sheet(10, 7, {200, 260});
    for (auto& avatar : qnHeroAvatarTable) {
        Skeleton figure(findFigure(avatar.bone));
        figure.mirrored = true;
        sheet.add(figure, avatar.avatarId > 90000 ? 0.75f : 1.3f);
    }
    sheet.save("figures");
}

TEST(FigureSheets, AnimationsAsStrips) {
    constexpr int Frames = 10;
    auto names = split(setting("FIGURES", "animation/hero/character_kaisa/x"), " ");
    auto moves = split(setting("MOVES", "attack_normal attack_special behit die win run"), " ");
    FigureSheet sheet(Frames, int(names.size() * moves.size()), {200, 220});
    for (auto& name : names)
        for (auto& move : moves) {
            Skeleton figure(findFigure(name));
            ASSERT_TRUE(figure.play(move)) << name << " " << move;
            const bool small = name.starts_with("animation/hero");
            for (int frame = 0; frame < Frames; ++frame) {
                figure.advance(figure.duration(move) / (Frames + 1));
                sheet.add(figure, small ? 1 : 0.6f, name.starts_with("effect") ? 0.35f : 0.08f);
            }
        }
    sheet.save("strips");
}

}
