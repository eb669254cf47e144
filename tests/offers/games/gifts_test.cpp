// The scratch card, the cipher chest, the gift chain and the greetings.
#include "game/common/foundation/message.h"
#include "protocol/event_games.h"
#include "protocol/scratch_card.h"
#include "tests/offers/games/playing.h"
#include "tests/server/ask.h"

using State = ECommonState;
using SmallGames = Playing;

// Checks the small gift games at two levels: the plain tests call a rule or ask the server
// directly through ask() and refusal(), while the SmallGames tests play through the windows. There
// settleAt() closes awards before the next press, and onServer() arranges states that would
// otherwise take long or depend on luck. Tickets and diamonds are counted before an action and
// compared after it. Lambdas such as card() and box() fetch the event anew at each call, since an
// answer can change it.
TEST(ScratchCard, ALineWinsFromEitherEnd) {
    ScratchTarget target{.CardList = {3, 5, 6}};
    for (auto [top, wins] : {std::pair{std::vector{3, 5, 6}, true}, {{6, 5, 3}, true}, {{5, 3, 6}, false}}) {
        // The three symbols are padded with zeros to a whole card. 3 5 6 and 6 5 3 win but 5 3 6
        // doesn't: the order counts, the direction does not.
        top.resize(ScratchCells);
        EXPECT_EQ(showsTarget(top, scratchLines[0], target), wins) << top[0];
    }
}

TEST_F(SmallGames, AWinningLineGlowsUntilItIsClaimed) {
    openInHoliday(EOperateType::ScratchCard);
    auto card = [] { return events().ScratchCardList[0]; };
    auto glowing = [&] {
        int count = 0;
        for (int cell = 1; cell <= 9; ++cell) count += game.in(format("cell%d", cell)).part("glow").visible;
        return count;
    };
    game.tap("reset");
    EXPECT_EQ(game.notice(), "Scratch at least one square first.");
    // Ten cards of nine squares need 90 tickets at most, so 100 last for the whole loop.
    game.player().give(EResourceType::Props, card().PropsId, 100);
    for (int cards = 0; cards < 10; ++cards) {
        game.run(1.5);
        auto tickets = props(card().PropsId);
        // Square 1 is pressed twice and must cost one ticket, so ten presses take nine.
        for (int cell : {1, 1, 2, 3, 4, 5, 6, 7, 8, 9}) game.press(format("cell%d", cell), "scratch");
        EXPECT_EQ(props(card().PropsId), tickets - 9);
        if (glowing()) break;
        game.press("reset");
        game.press("confirm");
    }
    game.shot("scratched");
    ASSERT_GE(glowing(), 3);
    // card() returns a copy, so the loop isn't disturbed when a claim changes the client's list.
    for (auto& target : card().TargetList)
        if (target.State == State::YES) game.press(format("tzOperateWnd_Scratch.target%d", target.Index), "button");
    settleAt("tzOperateWnd_Scratch");
    EXPECT_EQ(glowing(), 0);
    auto before = diamonds();
    game.press("reset");
    game.press("confirm");
    EXPECT_EQ(diamonds(), before - card().ResetDiamond);
    EXPECT_EQ(card().ScratchList, std::vector(9, 0));
}

TEST_F(SmallGames, ACipherIsSetOnItsWheels) {
    CipherBoxEvent& box = onServer().CipherBoxList[0];
    box.LimitNum = 1;
    box.TargetList.resize(1);
    // The cipher is kept apart from the event, under its UUID, and setting it here tells the test
    // which wheels to turn.
    game.player()[Kept<std::map<std::string, std::vector<std::string>>>{"Ciphers"}][box.BaseInfo.UUID] = {"5125"};
    openInHoliday(EOperateType::CipherBox);
    for (auto wheel : {"wheel1", "wheel2", "wheel3"}) game.press(wheel, "up");
    game.tap("check");
    EXPECT_EQ(game.notice(), "Set all the wheels first.");
    // From unset, up gives 1 and down gives the last symbol, 5. So wheel4 shows 5, wheel1 goes
    // from 1 back round to 5, wheel2 makes a full turn to 1 again and wheel3 reaches 2: 5125.
    game.press("wheel4", "down");
    game.press("wheel1", "down");
    for (int turns = 0; turns < CipherSymbols; ++turns) game.press("wheel2", "up");
    game.press("wheel3", "up");
    game.press("check");
    game.press("confirm");
    settleAt("tzOperate_CipherBox");
    EXPECT_EQ(game.text("tries"), "Attempts left: 0/1");
    EXPECT_EQ(game.text("check"), "All opened");
    EXPECT_EQ(events().CipherBoxList[0].TargetList[0].State, State::YES) << "the wheels wrap at both ends";
}

TEST(CipherBox, ACipherIsSecretUntilItIsGuessedAndPaysOnce) {
    TestClock clock;
    TestPlayer player(Rich);
    player[g_GameData::OperateInfo].CipherBoxList.at(0).LimitNum = 1;
    const GivenId uuid = player.read(g_GameData::OperateInfo).CipherBoxList[0].BaseInfo.UUID;
    auto guess = [&](std::string cipher) {
        return ask<GS_Operate_CipherBox_Ack>(player, GS_Operate_CipherBox_Req{uuid, cipher});
    };
    // 6 is no symbol of the wheels. The refusal must not use up the single try, which the next
    // guess needs.
    EXPECT_EQ(refusal(player, GS_Operate_CipherBox_Req{uuid, "1116"}), EErrorCode::ParamError);
    // With no try left after it, this answer tells the ciphers, and the first of them is used as
    // the right guess below.
    auto told = guess("1111").CipherBoxList[0].TargetList;  // the last try
    EXPECT_EQ(refusal(player, GS_Operate_CipherBox_Req{uuid, "1111"}), EErrorCode::NoAttempts);

    auto& again = player[g_GameData::OperateInfo].CipherBoxList.at(0);
    again.LimitNum = 10;
    // Keeps the award and resets the rest, so the chests are closed and their ciphers hidden
    // again, although the ciphers themselves stay the same.
    for (auto& target : again.TargetList) target = {.Award = target.Award};
    auto ack = guess(told[0].Cipher);
    EXPECT_EQ(ack.AwardList->at(0).Count, told[0].Award.Count);
    EXPECT_EQ(ack.CipherBoxList[0].TargetList[0].Cipher, told[0].Cipher);
    EXPECT_EQ(ack.CipherBoxList[0].TargetList[1].Cipher, "");
    EXPECT_EQ(guess(told[0].Cipher).AwardList->at(0).Count, 10'000);
}

TEST_F(SmallGames, ACipherIsNarrowedDownByItsClues) {
    openInHoliday(EOperateType::CipherBox);
    auto box = [] { return events().CipherBoxList[0]; };
    auto guess = [&](std::string cipher) {
        send(GS_Operate_CipherBox_Req{box().BaseInfo.UUID, cipher});
        game.run(1);
        settleAt("tzOperate_CipherBox");
    };
    // Each guess shows where its symbol stands. What is still 0 after 1 to 4 must be 5: for 5125
    // the clue would be 0120, and replacing the zeros completes it.
    for (auto cipher : {"1111", "2222", "3333", "4444"}) guess(cipher);
    game.press("preview");
    game.shot("cipher_clue");
    std::string clue = box().TargetList.back().Cipher;
    std::ranges::replace(clue, '0', '5');
    guess(clue);
    EXPECT_EQ(box().TargetList.back().State, State::YES);
    auto first = box().TargetList.front();
    EXPECT_TRUE(first.State == State::YES || first.Cipher.empty()) << "the bigger prizes get no clue yet";
}

TEST_F(SmallGames, TheChainScrollsByALineAndItsScoreFlies) {
    const std::string wnd = "tzOperate_InfiniteGift";
    open(EOperateType::InfiniteGift);
    auto label = [&](int at) { return game.in(format("%s.goods%d", wnd, at)).part<Button>("take").title(); };
    game.tap(game.in("goods2").part("take").screenRect().center());
    EXPECT_EQ(game.notice(), "Take the earlier gifts first.");
    game.press("goods1", "take");
    settleAt(wnd);
    EXPECT_EQ(label(1), "Claimed");

    float top = game.part("goods1").position.y;
    game.tap(game.in("goods2").part("take").screenRect().center());
    ASSERT_TRUE(game.until([&] { return game.part(wnd + ".goods1").position.y > top + 100; }));
    game.shot("chain_scrolls");
    EXPECT_EQ(events().InfiniteGiftList[0].BuyCount, 2);
    // The gift is already counted, but its ten points are still in flight, so the label keeps the
    // old score until they land.
    EXPECT_EQ(std::ranges::count(game.part(wnd + ".flight").children(), true, &Node::visible), 10);
    EXPECT_EQ(game.text(wnd + ".progress"), "0/30");
    game.run(1.5);
    settleAt(wnd);
    EXPECT_EQ(game.text("progress"), "10/30");
    // A line holds two gifts, so after two are taken goods1 stands for the third, which costs
    // money.
    EXPECT_EQ(label(1), "$0.99");
    EXPECT_GT(game.part("goods1").position.x, game.part("goods2").position.x) << "it winds back";

    payInStore(game.in("goods1").part("take"));
    settleAt(wnd);
    EXPECT_EQ(game.text("progress"), "30/30");
    game.press("prize", "claim");
    settleAt(wnd);
    EXPECT_EQ(game.text("progress"), "0/70");
    auto before = diamonds();
    game.press("daily");
    EXPECT_EQ(diamonds(), before + 20);
    EXPECT_FALSE(game.shown(wnd + ".daily"));
}

TEST_F(SmallGames, ARefusedGiftIsNotPlayedAsTaken) {
    open(EOperateType::InfiniteGift);
    game.press("goods1", "take");
    settleAt("tzOperate_InfiniteGift");
    // Set back behind the client's back, the server refuses the second gift. The count returns to
    // 1 before the sync, so the client is told nothing new.
    onServer().InfiniteGiftList[0].BuyCount = 0;
    game.press("goods2", "take");
    onServer().InfiniteGiftList[0].BuyCount = 1;
    game.player().sync<GS_Operate_Data_Req>();
    EXPECT_FALSE(game.until([&] { return game.top() == "tzModelWnd"; }, 3));
    EXPECT_EQ(game.text("progress"), "0/30");
    auto uuid = onServer().InfiniteGiftList[0].BaseInfo.UUID;
    onServer().InfiniteGiftList[0].BuyCount = 2;
    EXPECT_EQ(refusal(game.player(), GS_Operate_InfiniteGiftAward_Req{uuid, 3}), EErrorCode::Locked)
        << "it costs money";
}

TEST_F(SmallGames, ACancelledPurchaseIsNotWaitedFor) {
    onServer().InfiniteGiftList[0].BuyCount = 2;
    open(EOperateType::InfiniteGift);
    answerStore(game.in("goods1").part("take"), Cancel);
    EXPECT_EQ(game.top(), "tzOperate_InfiniteGift");
    EXPECT_EQ(events().InfiniteGiftList[0].BuyCount, 2);
    onServer().InfiniteGiftList[0].BuyCount = 3;  // as if bought on another phone
    game.player().sync<GS_Operate_Data_Req>();
    // If the cancelled purchase were still awaited, this new count would be taken for its result
    // and played.
    EXPECT_FALSE(game.until([&] { return game.top() == "tzModelWnd"; }, 3));
    EXPECT_EQ(game.in("goods1").part<Button>("take").title(), "Claimed");
}

TEST_F(SmallGames, ThePlayersGreetingFliesNextAndEarnsAGift) {
    openInHoliday(EOperateType::BarrageCmd);
    auto before = diamonds();
    for (int n = 0; n < 3; ++n) {
        game.press("go");
        settleAt("tzOperateWnd_RedBag");
    }
    EXPECT_EQ(game.in("own").part<Label>("words").text(), "Enjoy the festival, everyone!");
    game.run(3);
    game.shot("greetings");
    EXPECT_EQ(game.text("left"), "Attempts left: 0");
    game.press("spent");
    EXPECT_EQ(diamonds(), before + 30);
}

TEST(ScratchCard, NewCardsHideAsManyPrizesAsTheRulesSay) {
    constexpr int Cards = 500;
    TestClock clock;
    TestPlayer player(Rich);
    auto card = [&] { return player.read(g_GameData::OperateInfo).ScratchCardList.at(0); };
    const GivenId id = card().BaseInfo.UUID;
    player.stack(EResourceType::Props, card().PropsId).Count = Cards * ScratchCells;
    std::map<int, int> won;
    for (int n = 0; n < Cards; ++n) {
        for (int cell = 1; cell <= ScratchCells; ++cell)
            ask<GS_Operate_ScratchCard_Ack>(player, GS_Operate_ScratchCard_Req{id, cell});
        for (auto& target : card().TargetList) won[target.Index] += target.State == ECommonState::YES;
        ask<GS_Operate_ScratchCardReset_Ack>(player, GS_Operate_ScratchCardReset_Req{id});
    }
    // The index starts at 0 and is raised before it is used, so the rates belong to targets 1 to
    // 6.
    for (int index = 0; int perThousand : {25, 64, 128, 217, 217, 217}) {
        // The spread of such a count is about the square root of its mean. At 217 the mean is
        // 108.5 and four times the spread is 41.7, so chance alone seldom fails the test.
        double expected = Cards * perThousand / 1000.;
        EXPECT_NEAR(won[++index], expected, 4 * std::sqrt(expected)) << index;
    }
}
