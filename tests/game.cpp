#include "tests/game.h"

#include "engine/scene/button.h"
#include "engine/scene/edit_box.h"
#include "engine/scene/stage.h"
#include "tests/expect.h"

Game::Game(int width, int height, std::string language)
    : client({.screen = {.width = width, .height = height, .offscreen = true}, .language = std::move(language)}) {
    auto scene = std::make_unique<GameScene>("test");
    auto& field = Windows::layer()->add<Sprite>("backdrop/field_day");  // what windows are usually seen against
    field.position = {360, Windows::layer()->size().height / 2};
    stage().replace(std::move(scene));
    run(0.1f);
}

Game::~Game() {
    stage().replace(nullptr);
    stage().tick(0);
}

void Game::run(float seconds) {
    constexpr float Frame = 1 / 30.f;
    for (int frames = int(std::ceil(seconds / Frame)); frames-- > 0;) {
        clock.advance(Frame);
        client.frame();
    }
}

Node& Game::part(std::string_view id) {
    static Node none;
    auto dot = id.find('.');
    qnBaseWnd* wnd = dot == id.npos ? Windows::top() : Windows::find(id.substr(0, dot));
    Node* found = wnd ? wnd->root().find(id.substr(dot + 1)) : nullptr;
    EXPECT_TRUE(found) << (wnd ? wnd->winName() : "no window") << " has no part " << id;
    return found ? *found : none;
}

void Game::tap(Point screen) {
    stage().touchDown(0, screen);
    run(0.05f);
    stage().touchUp(0, screen);
    run(0.05f);
}
void Game::tap(std::string_view id) { tap(part(id).screenRect().center()); }

std::string Game::text(std::string_view id) {
    Node& node = part(id);
    if (auto* label = dynamic_cast<Label*>(&node)) return label->text();
    if (auto* button = dynamic_cast<Button*>(&node)) return button->title();
    if (auto* edit = dynamic_cast<EditBox*>(&node)) return edit->text();
    return "";
}

bool Game::shown(std::string_view id) { return part(id).shown(); }
std::string Game::top() { return Windows::top() ? Windows::top()->winName() : ""; }

void Game::shot(const std::string& name) {
    const char* folder = std::getenv("SHOTS");
    if (!folder) return;
    std::filesystem::create_directories(folder);
    client.screen().begin();
    stage().draw(client.screen(), client.screen().size());
    EXPECT_TRUE(client.screen().save(std::string(folder) + "/" + name + ".png"));
    client.screen().end();
}
