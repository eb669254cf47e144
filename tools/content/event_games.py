"""The events that are small games, and the holiday's tasks: their odds, prizes and rounds."""
from event_calendar import *
from shops import CHAIN_PRICES

FESTIVAL = {"plan": HOLIDAY, "begins": SATURDAY, "level": 25}
LANTERN_FRAME, CLAW_FRAME = (PROPS, 20015, 1), (PROPS, 20016, 1)
GREETINGS = [  # by the number of the language
    "节日快乐，万事如意！", "節日快樂，萬事如意！", "Enjoy the festival, everyone!", "Selamat berpesta semua!", "Chúc lễ hội vui vẻ!",
    "Selamat berpesta, semua!", "楽しいお祭りを！", "즐거운 축제 보내세요!", "ขอให้สนุกกับเทศกาล!", "Всех с праздником!", "Viel Spaß beim Fest!",
    "Belle fête à tous !", "¡Felices fiestas a todos!", "Boa festa a todos!", "Buona festa a tutti!", "Herkese iyi eğlenceler!",
    "مهرجان سعيد للجميع!", "Maligayang pista sa lahat!"]


def wheel(name, kind, rates, slots, draws, boxes, **when):
    """`slots`: awards with their chances in per cent, the big prize first. Hero 0 stands for the event's hero."""
    assert round(sum(rate for _, rate in slots), 2) == 100, f"The chances of {name} aren't 100 % together"
    table(rates, "type,id,count,rate", [[*award, rate] for award, rate in slots])
    shown = [((type, id or draws["HeroTid"], count), int(rate <= 2)) for (type, id, count), rate in slots]
    event(name, kind, {"BaseData": {"OnceCost": 1, "TenCost": 10, **draws}, "RandList": numbered("AwardDetail Rare", shown), **boxes},
          every=14, level=30, **when)


def wheels():
    def fragments(count): return (HERO_FRAG, 0, count)
    wheel("roulette", "LimitTimeRouletteList", "operate/tz_limitTimeRouletteCsv", [
        ((HERO, 0, 1), 0.5), (gold(50000), 18), (pearls(50), 14), (fragments(5), 8), (diamonds(500), 2), (gems(2), 14),
        (tickets(3), 9), (money(HERO_EXP, 20000), 14), (fragments(30), 1.5), (runes(1), 8), (seals(10), 6), (money(GENERAL, 1), 5)],
        {"HeroTid": 2301, "OnceLucky": 1, "MaxLucky": 30},
        targets([10, 20, 40, 60, 80, 120, 160], lambda n: [seals(50 * n) if n % 2 else money(JADE, n)]), begins=WEDNESDAY)
    wheel("vipWheel", "LimitVipHeroList", "operate/tz_limitVipHeroCsv", [
        ((HERO, 0, 1), 0.5), (gold(30000), 16), (pearls(20), 14), (fragments(2), 9), (gems(2), 9), (tickets(1), 8), (money(HERO_SOUL, 50), 8),
        (fragments(20), 1.5), (money(HERO_EXP, 10000), 12), (runes(1), 7), (seals(5), 6), (diamonds(300), 2), (money(GENERAL, 1), 3),
        (gold(200000), 4)],
        {"HeroTid": 2201, "LimitVip": 3, "OnceLucky": 10, "MaxLucky": 1200},
        targets([10, 30, 60, 100, 150], lambda n: [seals(100 * n) if n % 2 else money(VIP_TICKET, 2 * n)]), begins=SUNDAY)


def lanterns():
    floors = [[gold(50000), pearls(20), gems(2), tickets(1)], [gold(100000), pearls(50), runes(1), diamonds(80)],
              [seals(40), gems(3), tickets(2), diamonds(150)]]
    table("operate/tz_prayLanternAwardCsv", "id,floor,award",
          [[4 * below + n, below + 1, award] for below, awards in enumerate(floors) for n, award in enumerate(awards, 1)])
    wishes = [LANTERN_FRAME, seals(200), runes(2, 2), money(GENERAL, 5), gems(5)]
    event("wishes", "PrayLanternList", {
        "TargetList": [{"Floor": n, "Award": award} for n, award in enumerate([money(LANTERN_COIN, 2), tickets(5), seals(100)], 1)],
        "Ultimate": {"UltimateAwardList": numbered("Award", [[wish] for wish in wishes])}}, **FESTIVAL)


def guesses():
    lines = [(0, 1, diamonds(500)), (1, 2, seals(60)), (2, 3, tickets(2)), (3, 4, gems(3)), (3, 5, pearls(40)), (3, 6, gold(80000))]
    event("scratch", "ScratchCardList", {
        "PropsId": SCRATCH_TICKET, "ResetDiamond": 20, "ScratchList": [0] * 9,
        "TargetList": numbered("Prize CardList AwardList", [(prize, [symbol] * 3, [award]) for prize, symbol, award in lines])}, **FESTIVAL)
    prizes = [diamonds(1000), seals(200), money(GENERAL, 3), tickets(10), runes(2), gems(4), diamonds(200), pearls(100)]
    event("cipher", "CipherBoxList", {"LimitNum": 15, "TargetList": [{"Award": award} for award in prizes]}, **FESTIVAL)


def claw():
    event("claw", "LimitTimeCatcherList", {
        "HeroList": [1001, 1101, 1102, 1213, 1604], "FragPerCoin": 1, "TargetList": [{"Id": n} for n in (1, 2, 3)],
        "AwardList": [CLAW_FRAME, seals(150)]}, begins=TUESDAY, level=30)


def gifts():
    small, middle, large = CHAIN_PRICES
    table("server/giftChain", "place,goodsId,score,awardList", [[place, *link] for place, link in enumerate([
        (0, 0, [gold(30000)]), (0, 10, [pearls(10), money(STAMINA, 30)]), (small, 20, [diamonds(100), tickets(1)]), (0, 0, [gems(2)]),
        (0, 10, [gold(50000), money(HERO_EXP, 10000)]), (middle, 60, [diamonds(500), seals(10)]), (0, 0, [tickets(2)]),
        (0, 10, [pearls(40), runes(1)]), (0, 0, [money(CLAW_COIN, 3)]), (large, 120, [diamonds(1000), money(GENERAL, 3)]),
        (0, 10, [seals(10), gold(150000)]), (0, 0, [gems(3, 2)])], 1)])
    event("giftChain", "InfiniteGiftList", {"DailyFreeState": 0, "DailyFreeAward": [diamonds(20)],
          **targets([30, 100, 240, 480, 960], lambda n: [tickets(2 * n)])}, begins=THURSDAY, level=25)
    event("greeting", "BarrageCmdList", {"LimitNum": 3, "AwardList": [diamonds(10)],
          "LangList": [{"Lang": n, "Content": words} for n, words in enumerate(GREETINGS, 1)]}, **FESTIVAL)


def holiday_tasks():
    def record(hero, goods):
        return {"HeroId": hero, "GoodsId": goods, "Level": 1, "ExchangeList": numbered("ScoreCost LimitCount AwardList", [
            (500, 4, [(HERO_FRAG, hero, 5)]), (300, 3, [seals(100)]), (150, 5, [tickets(1)]), (60, 10, [pearls(20)]), (20, 0, [gold(10000)])])}
    event("holidayTasks", "HolidayTaskList", record(2201, 330051), every=14, begins=SATURDAY, level=25)
    event("festivalTasks", "HolidayTaskList", record(2301, 330052), **FESTIVAL)


FAMILIES = (wheels, lanterns, guesses, claw, gifts, holiday_tasks)
