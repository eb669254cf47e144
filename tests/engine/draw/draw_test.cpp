/*
 * Paints on an offscreen screen of 100 x 100 and compares single pixels, and checks recipes and
 * text layout by their pixels, sizes and line counts. Drawing owns the screen and begins a black
 * frame; PictureFiles adds a folder with sample pictures and puts it before the real assets while
 * a test runs. A test draws and then calls at(), which flushes first, so it can look at a frame
 * that hasn't ended. Asset folders, text language and held pictures are global, so a test that
 * changes them has to put them back or purge them.
 */
#include <unistd.h>

#include "engine/base/aside.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/draw/image_file.h"
#include "engine/draw/line_ends.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recipe.h"
#include "engine/draw/screen.h"
#include "engine/scene/node.h"
#include "tests/expect.h"

namespace {

constexpr Color Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255};

struct Drawing : testing::Test {
    Drawing() { screen.begin(Black); }
    // From the lower left corner, as for everything that is drawn.
    Color at(int x, int y) {
        screen.flush();
        // The rows that are read run from the top, so y = 0 is row 99. A pixel holds alpha, red,
        // green and blue from the highest byte down; alpha is left out here.
        std::uint32_t p = screen.device().read().row(99 - y)[x];
        return {std::uint8_t(p >> 16), std::uint8_t(p >> 8), std::uint8_t(p)};
    }
    Screen screen{{.width = 100, .height = 100, .offscreen = true}};
};

TEST_F(Drawing, ClipsNestAndEnd) {
    // The second clip is cut by this one, which leaves x 30 to 50 and y 10 to 50 for the red. Once
    // it is popped, this one holds again and cuts the green to x 10 to 20.
    screen.pushClip({10, 10, 40, 40});
    screen.pushClip({30, 0, 70, 100});
    screen.fill({}, {0, 0, 100, 100}, Red, Red);
    screen.popClip();
    screen.fill({}, {0, 0, 20, 100}, Green, Green);
    screen.popClip();
    screen.fill({}, {90, 90, 10, 10}, Blue, Blue);
    EXPECT_EQ(at(40, 40), Red);
    EXPECT_EQ(at(25, 40), Black);
    EXPECT_EQ(at(15, 40), Green);
    EXPECT_EQ(at(15, 5), Black);
    EXPECT_EQ(at(95, 95), Blue);
    EXPECT_EQ(at(89, 95), Black);
}

TEST_F(Drawing, PagesThatTakeTurnsShareCallsUnlessTheyCoverEachOther) {
    TextureRef green = makeTarget({10, 10});  // has its own texture page
    screen.pushTarget(*green, Green);
    screen.popTarget();
    // Each plate is a plain box with a picture from another page on top. At 32 apart the plates
    // don't touch, so the boxes can go into one call and the pictures into a second. At 6 apart
    // each box covers part of the picture before it, so the order has to be kept, at two calls for
    // each of three plates.
    auto callsForThreePlates = [&](float apart) {
        screen.begin(Black);
        for (float x : {2.f, 2 + apart, 2 + 2 * apart}) {
            screen.fill({}, {x, 2, 12, 12}, Red, Red);
            screen.picture(*green, {}, {0, 0, 10, 10}, {x + 4, 2, 8, 12}, White);
        }
        screen.end();
        return screen.counts.calls;
    };
    EXPECT_EQ(callsForThreePlates(32), 2);
    EXPECT_EQ(at(67, 8), Red);
    EXPECT_EQ(at(74, 8), Green);
    EXPECT_EQ(callsForThreePlates(6), 6);
    // The second plate's green reaches from 12 to 20, so red at 15 shows that the third box was
    // painted after it.
    EXPECT_EQ(at(15, 8), Red);
    EXPECT_EQ(at(22, 8), Green);
}

TEST_F(Drawing, AFadeThatOvershootsDoesNotBlink) {
    struct Plate : Node {
        void paint(Canvas& canvas, const Transform& place, Color tint, bool) override {
            canvas.fill(place, {0, 0, 100, 100}, tint, tint);
        }
    } plate;
    plate.color = Red;
    // 1.02 * 255 is 260, which would wrap to 4 in a byte and make the plate all but vanish.
    plate.opacity = 1.02f;
    plate.draw(screen, {});
    EXPECT_EQ(at(50, 50), Red);
}

TEST_F(Drawing, TargetHasItsOwnCorner) {
    screen.pushClip({0, 0, 1, 1});  // applies to the frame, not to the target
    TextureRef target = makeTarget({20, 10});
    screen.pushTarget(*target, Clear);
    // Fills only the lower left quarter of the target. Drawn at (50, 50), green has to end at x 60
    // and y 55; a target that was turned over would show it above that.
    screen.fill({}, {0, 0, 10, 5}, Green, Green);
    screen.popTarget();
    screen.popClip();
    screen.picture(*target, {}, {0, 0, 20, 10}, {50, 50, 20, 10}, White);
    EXPECT_EQ(at(52, 52), Green);
    EXPECT_EQ(at(52, 57), Black);
    EXPECT_EQ(at(65, 52), Black);
}

TEST_F(Drawing, AddedLightNeverDarkens) {
    screen.fill({}, {0, 0, 100, 100}, Red, Red);
    // The channels are summed one by one: red stays at 255, green becomes 100 and blue 200. The
    // point (10, 10) lies well inside the triangle.
    Vertex light[] = {{{0, 0}, {0, 100, 200}, {}}, {{100, 0}, {0, 100, 200}, {}}, {{0, 100}, {0, 100, 200}, {}}};
    int order[] = {0, 1, 2};
    screen.triangles(nullptr, light, order, Canvas::Add);
    EXPECT_EQ(at(10, 10), (Color{255, 100, 200}));
}

// A picture of 8 x 8 with a red edge of 2 around green.
struct PictureFiles : Drawing {
    PictureFiles() {
        Pixels pixels(8, 8, 0xFFFF0000);
        for (int y = 2; y < 6; ++y) std::fill_n(pixels.row(y) + 2, 4, 0xFF00FF00);
        std::filesystem::create_directories(folder + "/test");
        savePng(pixels, folder + "/test/frame.png");
        // The signature and header of a PNG take 33 bytes, so this file still passes for one until
        // its pixels are read.
        writeFile(folder + "/test/torn.png", readFile(folder + "/test/frame.png")->substr(0, 60));
        // Gives back the folders that were set before, which the destructor needs.
        packaged = setAssetFolders({folder, "assets"});
    }
    ~PictureFiles() override {
        // The folders go back first, so that no lookup is left pointing at the one that is removed
        // next.
        setAssetFolders(packaged);
        std::filesystem::remove_all(folder);
    }
    std::string folder = testing::TempDir() + "draw_test_" + std::to_string(getpid());  // tests run in parallel
    std::vector<std::string> packaged;
};

TEST_F(PictureFiles, StretchKeepsTheEdges) {
    TextureRef frame = findTexture("test/frame");
    ASSERT_EQ(frame->size, (Size{8, 8}));
    // Two pixels on each side keep their size and only the middle grows.
    frame->stretch = {2, 2, 2, 2};
    screen.stretched(*frame, {}, {10, 10, 60, 30}, White);
    for (auto [x, y] : {std::pair{11, 11}, {68, 38}, {40, 11}, {11, 25}}) EXPECT_EQ(at(x, y), Red) << x << " " << y;
    // Scaled as a whole, the left edge would be 2 / 8 * 60 = 15 wide and the lower one 7.5 high,
    // and (22, 17) would be red.
    for (auto [x, y] : {std::pair{22, 17}, {57, 32}, {40, 25}}) EXPECT_EQ(at(x, y), Green) << x << " " << y;
    EXPECT_EQ(at(9, 25), Black);
    EXPECT_EQ(at(71, 25), Black);
}

TEST_F(PictureFiles, TakeTheirRecipesPlaceAndSizeWhereverThoseAreUsed) {
    for (auto shelf : {"hero/icon", "emoji"}) std::filesystem::create_directories(folder + "/" + shelf);
    for (auto hero : {"1", "1001"}) savePng(Pixels(256, 256, 0xFF00FF00), folder + "/hero/icon/" + hero + ".png");
    savePng(Pixels(50, 25, 0xFF00FF00), folder + "/emoji/💎.png");
    setAssetFolders({folder, "assets"});  // notices the new folders
    purgePictures();
    // The files are 256 x 256, but a picture reports the size its recipe gives. These names are
    // different ways to arrive at the same art.
    for (auto name : {"hero/icon/1001", "image/tz_icon/hero/1001.png", "medallion/hero/icon/1001", "item/q5/💎"}) {
        TextureRef picture = findTexture(name);
        EXPECT_EQ(picture->size, sizeOf(*findRecipe(name))) << name;
        screen.picture(*picture, {}, {0, 0, picture->size.width, picture->size.height}, {0, 0, 100, 100}, White);
        EXPECT_EQ(at(50, 50), Green) << name;
    }
    EXPECT_EQ(findTexture("emoji/💎")->size, (Size{106, 53})) << "keeps its proportions";
    EXPECT_EQ(findRecipe("hero/icon/99")->file, "") << "is still missing, though the one that stands in has art";
    purgePictures();
}

TEST_F(PictureFiles, DamagedInTheMiddleTheyGiveWayToTheirRecipe) {
    std::filesystem::create_directories(folder + "/ui");
    const std::string file = folder + "/ui/dot.png";
    savePng(Pixels(300, 300, 0xFF00FF00), file);
    std::string bytes = *readFile(file);
    // The damage begins behind the header, so the size can still be read and the fault only shows
    // when the pixels are decoded.
    std::fill_n(bytes.begin() + 60, 40, 'x');
    writeFile(file, bytes);
    setAssetFolders({folder, "assets"});  // notices the new file
    purgePictures();
    expectWarning("dot.png: damaged picture, drawn by its recipe");
    TextureRef dot = findTexture("ui/dot");
    screen.picture(*dot, {}, {0, 0, dot->size.width, dot->size.height}, {0, 0, 100, 100}, White);
    EXPECT_NE(at(50, 50), Black);
    // purgePictures keeps what someone still holds, so the reference has to go first.
    dot.reset();
    purgePictures();
}

TEST_F(PictureFiles, ArePreparedAsSharpAsTheScreen) {
    savePng(Pixels(800, 800, 0xFF00FF00), folder + "/missing.png");
    setAssetFolders({folder, "assets"});  // notices the new file
    purgePictures();
    helpFor(0);  // no painting for now
    paintsAside = true;
    // Returns at once, with the painting still to be done; it happens when helpFor gives time for
    // it below.
    TextureRef picture = preparePicture("missing");
    helpFor(10'000);
    for (int frame = 0; frame < 2; ++frame) {  // a busy one leaves new pixels to the next
        screen.begin(Black);
        screen.end();
    }
    const auto held = heldPictures();
    // The file is 800 x 800, but only 100 x 100 pixels of four bytes are held.
    EXPECT_EQ(std::ranges::find(held, "missing", &PictureUse::name)->bytes, 100 * 100 * 4);
    // Both this switch and the helpers outlive the test unless they are turned off.
    paintsAside = false;
    stopHelpers();
}

TEST_F(PictureFiles, EmptyEdgesTakeNoRoomAndChangeNothing) {
    Pixels hat(40, 40);
    // Rows count from the top, so rows 4 to 11 lie at y 28 to 35 when the picture is drawn
    // upright, the same range as the columns.
    for (int y = 4; y < 12; ++y) std::fill_n(hat.row(y) + 28, 8, 0xFF00FF00);
    savePng(hat, folder + "/test/hat.png");
    TextureRef picture = findTexture("test/hat");
    picture->stretch = {5, 5, 5, 5};
    screen.picture(*picture, {}, {0, 0, 40, 40}, {0, 0, 40, 40}, White);
    // The part is counted from the picture's lower left corner: its green begins 8 above the
    // part's lower edge and ends at column 36, that is at 90 + 6 = 96 on the screen.
    screen.picture(*picture, {}, {30, 20, 10, 20}, {90, 80, 10, 20}, White);
    screen.stretched(*picture, {}, {40, 0, 40, 40}, White);  // as a mesh
    // The texture's v runs from the top, and here v = 0 is at the lower edge, y = 40. So the green
    // rows 4 to 11 appear at y 44 to 51. Coordinates from 0 to 1 still span the whole 40 x 40,
    // even though only a part of it is stored.
    const Vertex strip[] = {
        {{0, 40}, White, {0, 0}}, {{40, 40}, White, {1, 0}}, {{0, 80}, White, {0, 1}}, {{40, 80}, White, {1, 1}}};
    screen.triangles(picture.get(), strip, std::array{0, 1, 2, 2, 1, 3});
    for (int x : {0, 40}) {
        for (auto [dx, y] : {std::pair{28, 28}, {35, 35}}) EXPECT_EQ(at(x + dx, y), Green) << x << " " << dx;
        for (auto [dx, y] : {std::pair{27, 30}, {36, 30}, {30, 27}, {30, 36}, {2, 2}}) EXPECT_EQ(at(x + dx, y), Black);
    }
    for (auto [x, y] : {std::pair{28, 44}, {35, 51}}) EXPECT_EQ(at(x, y), Green) << "upside down " << x;
    for (auto [x, y] : {std::pair{27, 47}, {36, 47}, {30, 43}, {30, 52}}) EXPECT_EQ(at(x, y), Black) << x << " " << y;
    EXPECT_EQ(at(95, 95), Green);
    EXPECT_EQ(at(96, 95), Black);
    const auto held = heldPictures();
    // The 8 x 8 green pixels and an empty border of one pixel all round.
    EXPECT_EQ(std::ranges::find(held, "test/hat", &PictureUse::name)->bytes, 10 * 10 * 4);
}

TEST_F(PictureFiles, LargeOnesWithEmptyEdgesAreDrawnByGraphicsCardsToo) {
    // The green part is 340 to 359 wide, so both round sizes such as 352 and odd ones get a page.
    for (int width = 400; width < 420; ++width) {  // large ones have pages of their own
        Pixels wall(width, 4);
        for (int y = 0; y < 4; ++y) std::fill_n(wall.row(y) + 30, width - 60, 0xFF00FF00);
        const std::string name = format("test/wall%d", width);
        savePng(wall, folder + "/" + name + ".png");
        screen.begin(Black);
        screen.picture(*findTexture(name), {}, {0, 0, float(width), 4}, {-100, 0, float(width), 100}, White);
        EXPECT_EQ(at(50, 50), Green) << width;
    }
}

TEST_F(PictureFiles, AFrameIsOnlyPaintedIfItLooksDifferent) {
    savePng(Pixels(8, 8, 0xFFFF0000), folder + "/test/red.png");
    savePng(Pixels(8, 8, 0xFF00FF00), folder + "/test/green.png");
    // Paints one complete frame and returns the pixel in its middle. When a frame looks like the
    // one before, nothing is painted and counts.calls is 0, yet the pixel still has to be right.
    auto frameOf = [&](const Texture& picture, float x = 0, float visible = 100, Color background = Black) {
        screen.begin(background);
        screen.pushClip({0, 0, visible, 100});
        screen.picture(picture, {}, {0, 0, 8, 8}, {x, 0, 100, 100}, White);
        screen.popClip();
        screen.end();
        return at(50, 50);
    };
    EXPECT_EQ(frameOf(*findTexture("test/red")), Red);
    EXPECT_GT(screen.counts.calls, 0);
    EXPECT_EQ(frameOf(*findTexture("test/red")), Red);
    EXPECT_EQ(screen.counts.calls, 0);
    // Frees the red picture's place for the green one. The next frame then has the same corners on
    // the same page and differs only in the pixels beneath them.
    purgePictures();
    EXPECT_EQ(frameOf(*findTexture("test/green")), Green) << "where the red one's pixels were";
    EXPECT_EQ(frameOf(*findTexture("test/green"), 60), Black) << "moved";
    EXPECT_EQ(frameOf(*findTexture("test/green"), 60, 100, Blue), Blue) << "on another background";
    EXPECT_EQ(frameOf(*findTexture("test/green")), Green);
    EXPECT_EQ(frameOf(*findTexture("test/green"), 0, 40), Black) << "cut off";
    const TextureRef one = makeTarget({8, 8}), other = makeTarget({8, 8});
    auto fill = [&](Texture& target, Color color) {
        screen.pushTarget(target, color);
        screen.popTarget();
    };
    fill(*one, Red);
    fill(*other, Green);
    EXPECT_EQ(frameOf(*one), Red);
    EXPECT_EQ(frameOf(*other), Green) << "on another page";
    // Neither the page nor the corners change here, so the frame has to notice that the target's
    // content did.
    fill(*other, Blue);
    EXPECT_EQ(frameOf(*other), Blue) << "drawn into between two frames";
}

TEST_F(PictureFiles, AGreyOneIsKeptForWhoHoldsOnlyTheColouredOne) {  // figures do this from frame to frame
    TextureRef frame = findTexture("test/frame");
    // The grey one is held only weakly here, so it lives through the purge only if it is kept
    // along with the coloured one.
    const std::weak_ptr<Texture> grey = greyTexture(frame);
    purgePictures();
    ASSERT_FALSE(grey.expired());
    screen.picture(*grey.lock(), {}, {0, 0, 8, 8}, {0, 0, 80, 80}, White);
    // Green has a weight of 0.587 in the usual formula for grey: 255 * 0.587 is 149.7, cut to 149.
    EXPECT_EQ(at(40, 40), (Color{149, 149, 149}));
    // With the coloured one let go, the next purge has to take the grey one too.
    frame.reset();
    purgePictures();
    EXPECT_TRUE(grey.expired());
}

TEST_F(PictureFiles, DamagedOrMissingOnesGetABoxAndOneWarning) {
    expectWarning("torn.png: damaged picture");
    expectWarning("no file and no recipe for picture 'test/none'");
    EXPECT_GT(findTexture("test/torn")->size.width, 0);
    // The box is held under its name, so the second lookup finds the same one and gives no second
    // warning.
    EXPECT_EQ(findTexture("test/none"), findTexture("test/none"));
    EXPECT_FALSE(textureExists("test/none"));
    EXPECT_TRUE(textureExists("test/frame"));
}

// The JPEG library is loaded by name when it is needed, so the linker wouldn't notice a wrong name.
TEST(ImageFiles, AJpegIsRead) {
    auto pixels = loadImage("tests/engine/draw/red.jpg");
    ASSERT_TRUE(pixels);
    EXPECT_EQ(std::pair(pixels->width, pixels->height), std::pair(16, 8));
    // JPEG changes colours a little, so the lower four bits of each colour are ignored; alpha has
    // to be exact.
    EXPECT_EQ(pixels->row(4)[8] & 0xFFF0F0F0, 0xFFC02020);
    EXPECT_EQ(sizeOfImage("tests/engine/draw/red.jpg"), (Size{16, 8}));
}

TEST_F(PictureFiles, AJpegThatWasCutOffIsDamaged) {  // though its reader fills in what is missing
    const std::string whole = *readFile("tests/engine/draw/red.jpg"), torn = folder + "/test/torn.jpg";
    writeFile(torn, whole.substr(0, whole.size() - 10));
    EXPECT_FALSE(loadImage(torn));
    // The size stands near the beginning and could still be read, but a torn file is refused here
    // as well.
    EXPECT_FALSE(sizeOfImage(torn));
}

TEST(Recipes, FillInWhatTheNameLeavesOpen) {
    // No recipe has this exact name: "q5" and the sign are filled into the layers of a more
    // general one.
    auto recipe = findRecipe("item/q5/🗡️");
    ASSERT_TRUE(recipe);
    EXPECT_EQ(recipe->layers.front()["name"], "frame/q5");
    EXPECT_EQ(recipe->layers.back()["text"], "🗡️");
    // An open place takes one part of a name and doesn't reach across a slash.
    EXPECT_FALSE(findRecipe("item/q5/a/b"));
    EXPECT_FALSE(findRecipe("ui/button_pink"));
}

TEST(Recipes, DrawWhatIsSoundInADamagedOne) {
    expectWarning("bad.txt:1: unknown shape 'bax'");
    expectWarning("bad.txt:1: unknown shape 'M 0 0 Q 9 9 9 0 Z'");
    expectWarning("no color 'nocolor'");
    expectWarning("bad.txt:1: no recipe for picture 'none'");
    // Each faulty layer is skipped or mended by itself. The red box is still painted, opaque, in
    // spite of the unreadable "x" and the "@900", and covers what the layers before it may have
    // left at (5, 5). An oval of size 0 draws nothing and needs no warning.
    auto recipes =
        readRecipes("bad 10x10\n    bax\n    box fill=nocolor\n    picture name=none\n    oval size=0 fill=#00F\n"
                    "    box in=2,x fill=#F00@900\n    path d=\"M 0 0 Q 9 9 9 0 Z\" fill=#00F",
                    "bad.txt");
    ASSERT_EQ(recipes.size(), 1u);
    EXPECT_EQ(paintRecipe(recipes[0], {10, 10}, 1).row(5)[5], 0xFFFF0000);
}

TEST(Recipes, TurnClockwise) {
    // Shapes are measured in hundredths with y upwards, so the roof fills the top from 60 to 100.
    // A quarter turn clockwise takes it to the right, where column 15 of 20 lies at about 75;
    // turned the other way it would fill column 5.
    auto recipes = readRecipes("roof 20x20\n    path d=\"M 0 60 L 50 100 L 100 60 Z\" turn=90 fill=#F00", "roof.txt");
    Pixels roof = paintRecipe(recipes.at(0), {20, 20}, 1);
    EXPECT_EQ(roof.row(10)[15], 0xFFFF0000);
    EXPECT_EQ(roof.row(10)[5], 0u);
}

TEST(Recipes, APictureInsideIsCutToTheShapeBefore) {
    // The corner lies outside the oval and has to stay empty, while the middle has to show the
    // cell and no longer the oval's red.
    auto recipes = readRecipes("coin 20x20\n    oval fill=#F00\n    picture name=ui/cell in=0 inside", "coin.txt");
    Pixels coin = paintRecipe(recipes.at(0), {20, 20}, 1);
    EXPECT_EQ(coin.row(0)[0], 0u);
    EXPECT_NE(coin.row(10)[10], 0xFFFF0000);
}

TEST(Texts, MeasureWrapAndEnd) {
    constexpr auto Long = "A text that runs over several lines";
    TextStyle style{.size = 20};
    Size line = shapeText(Long, style)->size;
    EXPECT_EQ(shapeText("A text [color=0xFF0000]that[/color] runs over several lines", style)->size, line);
    // A color needs six digits. With four the tag is no tag, and its letters are shown and widen
    // the line.
    EXPECT_GT(shapeText("A text [color=0xFF00]that[/color] runs over several lines", style)->size.width, line.width);
    EXPECT_EQ(shapeText("one\ntwo", style)->size.height, 2 * line.height);
    // An empty text has no width but keeps the height of a line.
    EXPECT_EQ(shapeText("", style)->size, (Size{0, line.height}));

    // Half the width still takes three lines, since words stay whole and can't fill two lines
    // exactly.
    style.wrapWidth = line.width / 2;
    TextRef wrapped = shapeText(Long, style);
    EXPECT_EQ(wrapped->lines, 3);
    EXPECT_LE(wrapped->size.width, style.wrapWidth);
    style.maxLines = 2;
    TextRef ended = shapeText(Long, style);
    EXPECT_EQ(ended->lines, 2);
    EXPECT_LE(ended->size.width, style.wrapWidth);

    EXPECT_TRUE(shapeText("مرحبا بالعالم", style)->rightToLeft);
    EXPECT_FALSE(shapeText("hello مرحبا", style)->rightToLeft);
}

TEST(Texts, AnArabicSentenceMayBeginWithALatinName) {
    // In Arabic a Latin word at the beginning doesn't decide the direction when Arabic follows. In
    // the English setting, as checked above, the first word does. A text without any Arabic
    // letters still runs from the left.
    setTextLanguage("ar");
    EXPECT_TRUE(shapeText("Rich انضم إلينا", {})->rightToLeft);
    EXPECT_FALSE(shapeText("⭐ 3 / 40", {})->rightToLeft);
    setTextLanguage("en");
}

TEST_F(Drawing, InArabicANumberKeepsItsSignsWhereTheyAre) {
    setTextLanguage("ar");
    // Draws the text in the lower left corner and returns the pixels of its leftmost part. An
    // Arabic text runs to the left, so a number at its end stands there and has to look just as it
    // does alone.
    auto leftPart = [&](const std::string& text, int width) {
        screen.begin(Black);
        shapeText(text, {.size = 20})->draw(screen, {}, White);
        screen.flush();
        const Pixels pixels = screen.device().read();
        std::vector<std::uint32_t> part;
        for (int y = 70; y < 100; ++y) part.insert(part.end(), pixels.row(y), pixels.row(y) + width);
        return part;
    };
    for (const std::string number : {"+5%", "-3", "$10", "#1", "06-15"}) {
        const int width = int(shapeText(number, {.size = 20})->size.width);
        // With and without a space, because a sign right after a letter could otherwise be drawn
        // on the other side of its number.
        for (const char* before : {"قوة ", "قوة"})
            EXPECT_EQ(leftPart(before + number, width), leftPart(number, width)) << before << number;
    }
    setTextLanguage("en");
}

TEST(Texts, LettersWithManyStrokesGrowLessBeneathAnOutline) {
    // Returns how much wider a text gets through its outline. All four samples have four letters,
    // so their growth can be compared directly.
    auto growth = [](const char* text) {
        TextStyle style{.size = 40};
        const float plain = shapeText(text, style)->size.width;
        style.outline = Black;
        return shapeText(text, style)->size.width - plain;
    };
    EXPECT_GT(growth("gift"), 0);
    for (const char* dense : {"선물코드", "繁體中文", "レジェン"})
        EXPECT_LT(growth(dense), growth("gift") * 0.6f) << dense;
}

TEST(Texts, ALineKeepsASignWithItsNumber) {
    for (auto [language, begin, number] : {std::array{"th", "สปาร์ตาคัส+", "7"}, {"en", "Opens at Lv.", "60"}}) {
        setTextLanguage(language);
        // Just enough room for everything up to the sign. If the line broke between sign and
        // number, it would be exactly this wide; being narrower shows that the sign went down with
        // the number.
        float withSign = shapeText(begin, {})->size.width;
        TextRef wrapped = shapeText(std::string(begin) + number, {.wrapWidth = withSign + 1});
        EXPECT_EQ(wrapped->lines, 2) << begin;
        EXPECT_LT(wrapped->size.width, withSign - 1) << begin;
    }
    setTextLanguage("en");
}

TEST(Texts, ALineDoesNotEndInAShortPartOfAWordOrAPreposition) {
    // Gives the widest line as a share of the beginning's width. There is no room for the end, so
    // 1 means that the break came right between the two, and less means that the last word of the
    // beginning moved down as well.
    auto widthIfParted = [](const std::string& begin, const std::string& end) {
        const float room = shapeText(begin, {})->size.width;
        return shapeText(begin + end, {.wrapWidth = room + 1})->size.width / room;
    };
    EXPECT_LT(widthIfParted("Смотри, в траве кто-", "то лежит"), 0.9f);
    EXPECT_LT(widthIfParted("За нами идут. С", " рогаткой"), 0.95f);
    // Here the part after the hyphen is long enough to stand on a line of its own, so this break
    // is allowed.
    EXPECT_EQ(widthIfParted("Кто там? Кто-", "нибудь!"), 1);
}

TEST(Texts, ThaiWordsKeepTheirLastLetter) {
    setTextLanguage("th");
    // Has to be set before the text is shaped, as the breaks are chosen then.
    thaiLoanwords = {"ดาเมจ"};  // "damage"
    for (auto [begin, last] : {std::array{"แวร์ซินเจโทริก", "ซ์"}, {"ได้รับดาเม", "จ"}}) {
        float withoutLast = shapeText(begin, {})->size.width;
        // The room ends just before the last letter. The whole word has to move down, which makes
        // the widest line narrower than the part without that letter.
        TextRef wrapped = shapeText(std::string(begin) + last, {.wrapWidth = withoutLast + 1});
        EXPECT_LT(wrapped->size.width, withoutLast - 1) << begin;
    }
    setTextLanguage("en");
}

TEST(Texts, NothingIsWiderThanItsLine) {
    // None of these offers a good place to break, so they have to be parted inside a word or
    // between tabs. One pixel above the 100 is allowed for rounding.
    for (const char* text : {"Lv.111111111111111111111111111", "ก์ก์ก์ก์ก์ก์ก์ก์ก์ก์ก์ก์", "하하하하하하하하하하하하하하하하하하하",
                             "so\t\t\t\t\t\t\t\tfar"})
        for (int lines : {0, 1})
            EXPECT_LT(shapeText(text, {.wrapWidth = 100, .maxLines = lines})->size.width, 101) << text;
}

TEST(Texts, ALongKoreanTextHoldsUpNoFrame) {
    std::string text;
    // Gives 18,000 letters and spaces, enough for work that grows with the square of the length to
    // go past the limit.
    for (int word = 0; word < 3000; ++word) text += "안녕하세요 ";
    const double begun = threadTime();
    shapeText(text, {.wrapWidth = 400});
    EXPECT_LT(threadTime() - begun, 300) << "milliseconds, on a busy machine";
}

// The last two bytes begin a letter of three, so the word ends before them, after six bytes.
TEST(Texts, AWordMayEndWithinALetter) { EXPECT_EQ(wordLength("안녕\xEA\xB1"), std::string_view("안녕").size()); }

TEST(Texts, CentredLinesAreAboutAsLongAsEachOther) {
    const char* text = "Once anybody gets so far, everybody is rewarded";
    // One less than the text needs, which forces a second line. Aligned to the left, the first
    // line takes as many words as fit; centred, both should come near half the width.
    TextStyle style{.size = 20, .wrapWidth = shapeText(text, {.size = 20})->size.width - 1};
    EXPECT_GT(shapeText(text, style)->size.width, 0.75f * style.wrapWidth);
    style.align = TextStyle::Center;
    EXPECT_EQ(shapeText(text, style)->lines, 2);
    EXPECT_LT(shapeText(text, style)->size.width, 0.6f * style.wrapWidth);
}

TEST(Texts, CentredLinesDoNotPartAWordToBeEven) {
    for (auto [language, first, second] :
         {std::array{"th", "หอกลีโอนิดัส", " ทองคำ"},
          {"ja", "覇者の道を解放すると各レベルで追加報酬、", "ランキングが利用できます。"}}) {
        setTextLanguage(language);
        // The first part just fits on a line. Making the lines more even would mean a break within
        // it, so the widest line has to stay exactly this wide.
        const float width = shapeText(first, {})->size.width;
        const TextStyle style{.wrapWidth = width + 1, .align = TextStyle::Center};
        EXPECT_EQ(shapeText(std::string(first) + second, style)->size.width, width) << language;
    }
    setTextLanguage("en");
}

TEST(Texts, KoreanAndJapaneseNamesBreakBetweenWords) {
    auto widest = [](std::string_view text, std::string_view longestWord) {
        // Room for the longest word and a little more, so that a line filled up with part of the
        // next word would be wider than that word alone.
        float room = 1.3f * shapeText(longestWord, {})->size.width;
        return shapeText(text, {.wrapWidth = room})->size.width;
    };
    setTextLanguage("ja");
    EXPECT_EQ(widest("黄金・レオニダス", "レオニダス"), shapeText("レオニダス", {})->size.width);
    EXPECT_EQ(widest("私たちの力になります", "力になります"), shapeText("力になります", {})->size.width);
    setTextLanguage("ko");
    EXPECT_EQ(widest("얼려 버립니다", "버립니다"), shapeText("버립니다", {})->size.width);
    // Fits everything but the particle at the end, which may not stand alone and takes the number
    // along to the next line.
    const float withoutParticle = shapeText("피해 1454309", {})->size.width + 1;
    EXPECT_EQ(shapeText("피해 1454309를", {.wrapWidth = withoutParticle})->size.width,
              shapeText("1454309를", {})->size.width);
    setTextLanguage("en");
}

TEST(Texts, JapaneseLinesEndBetweenWords) {
    auto width = [](const std::string& text) { return shapeText(text, {})->size.width; };
    setTextLanguage("ja");
    // Each pair is a place where a line may end, in front of polite prefixes, numbers, brackets
    // and words in other scripts among others.
    for (auto [line, next] : {std::array{"金額は", "お支払い"},
                              {"削除を", "取り消せます"},
                              {"英雄を", "6人に"},
                              {"分ごとに", "1回復"},
                              {"今までに", "5ステージ"},
                              {"英雄を", "レベル3に"},
                              {"相手に", "[気絶]を"},
                              {"与える", "魔法"},
                              {"今までに", "再ログイン"},
                              {"今までの", "チャージ額"},
                              {"今までに", "3か所。"}}) {
        // One less than the whole needs, so there has to be a break. If it comes between the two
        // parts, the widest line is the longer of them.
        const float all = width(std::string(line) + next);
        EXPECT_EQ(shapeText(std::string(line) + next, {.wrapWidth = all - 1})->size.width,
                  std::max(width(line), width(next)))
            << line << next;
    }
    setTextLanguage("en");
}

}
