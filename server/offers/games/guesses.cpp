// Games with a secret: what a scratch card hides, and the ciphers of the chest.
#include "game/common/foundation/any_of.h"
#include "protocol/event_games.h"
#include "protocol/scratch_card.h"
#include "server/common/lottery.h"
#include "server/offers/events/events.h"

using State = ECommonState;

// By event id.
static const Kept<std::map<std::string, std::vector<int>>> hiddenCards{"ScratchCards"};
static const Kept<std::map<std::string, std::vector<std::string>>> hiddenCiphers{"Ciphers"};

template <class Secret, class Kind>
static void forgetEnded(std::map<std::string, Secret>& secrets, const std::vector<Kind>& events) {
    std::erase_if(secrets, [&](auto& secret) {
        return std::ranges::none_of(events, [&](auto& event) { return event.BaseInfo.UUID == secret.first; });
    });
}

// --- The scratch card

static ScratchCardEvent& cardOf(Player& player, const GivenId& uuid) {
    return runningEvent(player, &OperateInfo::ScratchCardList, uuid);
}
static auto cardsOf(const Player& player) { return player.read(g_GameData::OperateInfo).ScratchCardList; }

// Most cards have a winning line, more often with a small prize. Players read the odds of all prizes in text 11787.
static std::vector<int> printCard(const ScratchCardEvent& card) {
    constexpr int WinningPercent = 80;
    std::vector<int> symbols(ScratchCells);
    for (int& symbol : symbols) symbol = random(1, ScratchSymbols);
    if (random(1, 100) > WinningPercent) return symbols;
    auto& target = drawLot(card.TargetList, [](auto& target) { return (target.Prize + 1) * (target.Prize + 1); });
    const ScratchLine& line = anyOf(scratchLines);
    for (std::size_t at = 0; at < line.size(); ++at) symbols[line[at]] = target.CardList.at(at);
    return symbols;
}

SERVE(GS_Operate_ScratchCard) {
    ScratchCardEvent& card = cardOf(player, req.UUID);
    need(req.Index >= 1 && req.Index <= ScratchCells && !card.ScratchList.at(req.Index - 1));
    player.pay({{EResourceType::Props, card.PropsId, 1}});
    forgetEnded(player[hiddenCards], cardsOf(player));
    std::vector<int>& hidden = player[hiddenCards][req.UUID];
    if (hidden.empty()) hidden = printCard(card);
    card.ScratchList[req.Index - 1] = hidden[req.Index - 1];
    for (ScratchTarget& target : card.TargetList)
        for (const ScratchLine& line : scratchLines)
            if (target.State == State::NO && showsTarget(card.ScratchList, line, target)) target.State = State::YES;
    ack.ScratchCardList = cardsOf(player);
}

SERVE(GS_Operate_ScratchCardTarget) {
    claimTarget(player, cardOf(player, req.UUID).TargetList, req.Index);
    ack.ScratchCardList = cardsOf(player);
}

// Pays out what was won and not claimed yet.
SERVE(GS_Operate_ScratchCardReset) {
    ScratchCardEvent& card = cardOf(player, req.UUID);
    need(std::ranges::any_of(card.ScratchList, [](int symbol) { return symbol > 0; }));
    player.pay(EMoneyType::Diamond, card.ResetDiamond);
    for (ScratchTarget& target : card.TargetList)
        if (std::exchange(target.State, State::NO) == State::YES) player.give(target.AwardList);
    card.ScratchList.assign(ScratchCells, 0);
    player[hiddenCards].erase(req.UUID);
    ack.ScratchCardList = cardsOf(player);
}

// --- The chest

static bool isCipher(const std::string& text) {
    return text.size() == CipherWheels &&
           std::ranges::all_of(text, [](char digit) { return digit >= '1' && digit <= '0' + CipherSymbols; });
}

static const std::vector<std::string>& ciphersOf(Player& player, const CipherBoxEvent& box) {
    forgetEnded(player[hiddenCiphers], player.read(g_GameData::OperateInfo).CipherBoxList);
    std::vector<std::string>& ciphers = player[hiddenCiphers][box.BaseInfo.UUID];
    while (ciphers.size() < box.TargetList.size()) {
        std::string cipher;
        while (cipher.size() < CipherWheels) cipher += std::to_string(random(1, CipherSymbols));
        if (!std::ranges::count(ciphers, cipher)) ciphers.push_back(cipher);
    }
    return ciphers;
}

// Shows the guess's correct symbols for the smallest prize that is left. A 0 is still secret.
static void giveClue(CipherBoxEvent& box, const std::vector<std::string>& ciphers, const std::string& guess) {
    for (std::size_t at = box.TargetList.size(); at-- > 0;) {
        CipherTarget& target = box.TargetList[at];
        if (target.State == State::YES) continue;
        target.Cipher.resize(CipherWheels, '0');
        for (int wheel = 0; wheel < CipherWheels; ++wheel)
            if (guess[wheel] == ciphers[at][wheel]) target.Cipher[wheel] = guess[wheel];
        return;
    }
}

// A cipher is revealed once it is guessed. After the last try, all of them are.
SERVE(GS_Operate_CipherBox) {
    CipherBoxEvent& box = runningEvent(player, &OperateInfo::CipherBoxList, req.UUID);
    need(isCipher(req.Cipher));
    need(box.Count++ < box.LimitNum, EErrorCode::NoAttempts);
    const std::vector<std::string>& ciphers = ciphersOf(player, box);
    AwardInfo award = CipherMissAward;
    for (std::size_t at = 0; at < box.TargetList.size(); ++at) {
        CipherTarget& target = box.TargetList[at];
        if (ciphers[at] == req.Cipher && std::exchange(target.State, State::YES) == State::NO) award = target.Award;
        if (target.State == State::YES || box.Count == box.LimitNum) target.Cipher = ciphers[at];
    }
    giveClue(box, ciphers, req.Cipher);
    player.give({award});
    ack.CipherBoxList = player.read(g_GameData::OperateInfo).CipherBoxList;
}
