// Damages everything that the client reads. It may warn, but neither crash nor take long. With FUZZ=100 the last text
// read is left as damaged_NAME in the temporary folder.
#include <unistd.h>

#include "engine/base/files.h"
#include "engine/base/literal.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/draw/image_file.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recipe.h"
#include "engine/draw/screen.h"
#include "engine/scene/layout/layout.h"
#include "engine/scene/layout/reader.h"
#include "engine/scene/skeleton.h"
#include "engine/sound/score.h"
#include "game/common/tables/table.h"
#include "tests/expect.h"
#include "tests/game.h"
#include "tests/spoil.h"

namespace {

// Holds one field of each kind that the table test wants converted, from plain numbers to nested
// lists and an optional value, so that damaged cells reach each conversion. The heading of the
// test's first sample names the same fields.
struct DamagedRow {
    int id = 0, level = 0;
    TextKey name;
    AwardList awards;
    std::vector<int> list;
    std::vector<std::array<int, 2>> pairs;
    std::optional<double> rate;
    bool open = false;
    FIELDS(DamagedRow, id, level, name, awards, list, pairs, rate, open)
};

// An unreadable file counts as an empty text, so it becomes an empty sample and doesn't stop the
// test.
std::string fileText(const std::string& path) { return readFile(path).value_or(""); }

std::vector<std::string> filesIn(const std::string& folder, std::string_view ending) {
    std::vector<std::string> texts;
    for (auto& name : listFiles(folder))
        if (name.ends_with(ending)) texts.push_back(fileText(folder + "/" + name));
    return texts;
}

// Keeps the damage away from other tests. The members save the log handler before the constructor
// body removes it, and the destructor puts it back and deletes the temporary files.
class Damaged : public testing::Test {
protected:
    // Gives each sample to its reader, damaged in many ways.
    void feed(const std::string& what, const std::vector<std::string>& samples, int times, auto read) {
        // The number of rounds exceeds the usual one only in a longer run, and only then is each
        // text saved below.
        const int rounds = fuzzRounds(times);
        for (int round = 0; round < rounds; ++round) {
            // The round number is the seed, so a failing round can be repeated with the same
            // damage. Samples take turns: of three samples, round 4 gets samples[1]. There must be
            // at least one, as the remainder is taken by their number.
            seedRandom(round);
            std::string text = spoil(samples[round % samples.size()]);
            // The temporary stream is closed at the end of this statement, before the text is
            // read. After a crash the file therefore holds the text that caused it.
            if (rounds > times) std::ofstream(testing::TempDir() + "damaged_" + what, std::ios::binary) << text;
            alarm(60);  // ends the program if reading takes too long
            read(text);
        }
        // Cancels the last alarm, which would otherwise end the program during a later test.
        alarm(0);
    }
    void put(const std::string& path, std::string_view text) {
        std::filesystem::create_directories(std::filesystem::path(path).parent_path());
        std::ofstream(path, std::ios::binary) << text;
    }
    // Takes the node over and destroys it after three frames: one in which no time passes, a short
    // one, and a jump of 3 that carries animations far ahead.
    void show(std::unique_ptr<Node> node) {
        arrangeNow(*node);
        screen.begin();
        for (float dt : {0.f, 0.1f, 3.f}) {
            node->tick(dt);
            node->draw(screen, {});
        }
        screen.end();
    }

    Damaged() {
        // Without a handler, the expected warnings can't make the test fail.
        g_onLog = nullptr;
        testing::internal::CaptureStdout();  // hides thousands of warnings
    }
    ~Damaged() override {
        std::istringstream lines(testing::internal::GetCapturedStdout());
        // Only a failed test prints what was captured, and even then without the warnings.
        // Capturing has ended by now, so these lines reach the real output.
        for (std::string line; HasFailure() && std::getline(lines, line);)
            if (!line.starts_with("warning:")) std::puts(line.c_str());
        g_onLog = std::move(log);
        purgePictures();
        // Some tests never create this folder, which remove_all accepts.
        std::filesystem::remove_all(folder);
    }
    std::function<void(std::string_view)> log = g_onLog;
    // The process number keeps test programs that run at the same time out of each other's files.
    std::string folder = testing::TempDir() + "damaged_" + std::to_string(getpid());
    Screen screen{{.width = 300, .height = 400, .offscreen = true}};
};

}

TEST_F(Damaged, Layouts) {
    auto samples = filesIn("assets/layout", ".xml");
    for (auto& text : filesIn("tests/engine/layout", ".xml")) samples.push_back(text);
    feed("layout", samples, 300, [this](const std::string& text) {
        if (auto element = parseLayout(text, "damaged.xml")) show(makeLayout(element));
        // Reads the same text as styles too, whether or not it was still a layout.
        LayoutStyles().read(text, "damaged.xml");
    });
}

TEST_F(Damaged, Recipes) {
    feed("recipe", filesIn("assets/picture", ".txt"), 60, [](const std::string& text) {
        auto recipes = readRecipes(text, "damaged.txt");
        // The step grows with the number of recipes, so at most four are painted: of 10 recipes
        // these are 0, 3, 6 and 9.
        for (std::size_t i = 0; i < recipes.size(); i += 1 + recipes.size() / 4) {
            Size size = sizeOf(recipes[i]);
            // Limits the painted width to about 100 pixels: a width of 400 gives the scale 0.25,
            // while one of 50 stays at 1.
            paintRecipe(recipes[i], size, std::min(1.f, 100 / size.width));
        }
    });
}

TEST_F(Damaged, Pictures) {
    Pixels pixels(40, 30, 0x80FF0000);
    std::string file = folder + "/a.png";
    std::filesystem::create_directories(folder);
    // Writes a whole picture first. Its bytes are read as the sample before the first round
    // overwrites the same file.
    savePng(pixels, file);
    feed("picture", {fileText(file)}, 300, [&](const std::string& text) {
        put(file, text);
        loadImage(file);
    });
}

TEST_F(Damaged, Skeletons) {
    std::filesystem::create_directories(folder + "/damaged");
    auto before = setAssetFolders({folder, "assets/"});
    int count = 0;
    feed("skeleton", filesIn("assets/skeleton", ".json"), 150, [&](const std::string& text) {
        // A new name for each round, so that a figure remembered from an earlier round can't be
        // found instead of the new file.
        std::string name = "damaged/" + std::to_string(++count);
        put(folder + "/" + name + ".json", text);
        auto figure = findFigure(name);
        if (!figure) return;
        for (auto& animation : figure->data->animations) {
            auto skeleton = std::make_unique<Skeleton>(figure);
            skeleton->play(animation.name, true);
            show(std::move(skeleton));
        }
    });
    // Figures made from damaged files must not remain for the tests that follow.
    forgetFigures();
    setAssetFolders(before);
}

TEST_F(Damaged, Sounds) {
    feed("sound", {fileText("assets/sound/recipes.json")}, 30, [](const std::string& text) {
        SoundBook book(text);
        for (auto name : {"audio/sound/tz_ui_award.mp3", "audio/music/tz_login.mp3", "audio/sound/tz_bomb_2.mp3"})
            if (auto score = book.find(name)) {
                // Damage can turn a number into a huge one. Cutting notes and length before the
                // synthesis bounds its work.
                score->notes.resize(std::min<std::size_t>(score->notes.size(), 6));
                score->length = std::min(score->length, 3.f);
                synthesise(*score);
            }
    });
}

TEST_F(Damaged, Tables) {
    // The first sample packs the syntax into two rows: a note line, quotes doubled within a quoted
    // cell, and empty cells. Row 1 leaves name and rate empty, the columns whose headings carry a
    // pattern, and row 2 fills them.
    feed("table",
         {"id,level,name=language.hero.name.{id},awards,list,pairs,rate=0.{level},open\n"
          "# a note\n1,2,,1:2:100 5:1001:1,5 6 7,1:2 3:4,,1\n2,3,\"a, \"\"b\"\"\",3:4:5,,,0.5,0\n",
          fileText("config/hero/tz_heroAvatarCsv.csv")},
         3000, [](const std::string& text) {
             TableData<DamagedRow> table("damaged");
             table.read(text);
             table.find({1});
         });
}

TEST_F(Damaged, Languages) {
    feed("language",
         {fileText("config/language/english/stringtable.txt"), fileText("config/language/english/hero.txt")}, 30,
         [this](const std::string& text) {
             put(folder + "/stringtable.txt", text);
             TextTable table(folder);
             // Passes a whole number, a text and a fraction, whatever placeholders the damaged
             // line still contains.
             for (auto& [key, line] : table.entries()) format(line, 1, "two", 3.5);
             table.find("stringTable.10001");
         });
}

TEST_F(Damaged, Settings) {
    std::string old = userFolder(), good = R"({"music_value":"80","gamelanguage":"3","a":"ü"})";
    int count = 0;
    feed("settings", {good}, 50, [&](const std::string& text) {
        std::string own = folder + "/" + std::to_string(++count);
        put(own + "/settings.json", text);
        // Odd rounds keep the copy whole and even rounds damage it as well, so both situations
        // occur.
        put(own + "/settings.copy.json", count % 2 ? good : spoil(good));
        setUserFolder(own);
        qnGameCore::setConfigValue("new", count);
        qnGameCore::saveConfig(true);
        // Reading a value under the old folder makes the settings leave this round's folder. The
        // value checked after the return should then come from the saved file, not from memory.
        setUserFolder(old);
        qnGameCore::getConfigValue("");
        setUserFolder(own);
        EXPECT_EQ(qnGameCore::getConfigValue("new"), std::to_string(count));
        setUserFolder(old);
        qnGameCore::getConfigValue("");
    });
}

TEST_F(Damaged, Literals) {
    feed("literal", {R"({1, -2.5, {x = 'a\65', ["b c"] = true}, [7] = nil; {{}}})"}, 5000, [](const std::string& text) {
        // Whatever the damaged text yields is written out and read again, so the writer meets odd
        // values too.
        jxUnserialize(jxSerialize(jxUnserialize(text)));
        parseStr2Table(text);
        shapeText(text, {.wrapWidth = 80, .maxLines = 3});
    });
}

// The player's data as the server sends it, in every window that shows it.
TEST_F(Damaged, PlayerData) {
    Game game({.start = Start::InGame});
    feed("player", {g_GameData::own.write()}, 20, [&](const std::string& text) {
        Json data = fromJson<Json>(text);
        // Player data has to be a map, so a text whose damage has changed that is skipped.
        if (!data.isMap()) return;
        g_GameData::own.read(data);
        for (auto& [name, open] : windowSamples()) {
            try {
                open();
            } catch (const std::out_of_range&) {  // the damage has taken what it would show
            }
            // Lets the window live for a moment, since some of its work may happen only in later
            // frames. The top window is then hidden before the next sample opens.
            game.run(0.1);
            if (Windows::top()) Windows::top()->hide();
        }
    });
}
