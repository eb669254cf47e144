"""All that turns things into things: shops, boxes, draws, smelting, villages, events ... Read from the tables, for loops.py.

A new table of offers counts by itself: each row that has a price and an award, without a limit until OFFERS tells more. If it gives
awards and names no price, NO_OFFERS must tell why. Any other new way to turn things into things needs a line in one of the functions.
Fights, tasks and dice aren't trades."""
import csv
import json
import re
import sys
from collections import Counter, defaultdict
from functools import cache
from pathlib import Path

from event_calendar import CLAW_COIN, HERO_TICKET, LANTERN_COIN, VIP_TICKET
from things import *
from writer import ROOT

ESSENCE, ORE, PICKAXE, ONCE = 55, 10002, 10003, float("inf")
DIAMONDS, CART, SCORE = (MONEY, DIAMOND), (MONEY, "points in the cart"), (MONEY, "points for draws")
OFFERS = {  # where; for how many days a limit holds, which is one if the table has none; what a plain price is paid in
    "shop1": ["the shop"], "shop2": ["the soul shop"], "shop3": ["the honour shop"], "shop4": ["the merit shop"],
    "voucherShop": ["the premium shop", 0, CART], "directShop": ["the gift packs"], "seasonShop": ["the season's shop", 30],
    "seasonChallengeShop": ["the challenge's shop", 30], "seasonNewerShop": ["the first season", ONCE], "noviceDiscount7": ["the first week", ONCE],
    "vipLevelPack": ["the VIP levels", ONCE], "elfOffers": ["the elf's offers", 1], "mineExchanges": ["the mine", 7, (PROPS, ORE)],
    "eventShop": ["the pedlar's cart", 1], "wildVillageUpgrade": ["a village", 1], "wildEventAward": ["the wilderness", 1]}
NO_OFFERS = re.compile(  # what these give is earned, costs real money, or is counted by one of the functions
    "Task|Target|[Rr]ank|Boss|Login|JiZi|RandList|GoodsList|Level(Award|s)?$|^(bgzBox|deposit|dungeonChapter|force(Elite)?|functionUnlock|"
    "giftChain|grade|handbook|home(Force|HandBook)|minePlots|mirage.*|monopoly.*|ops.*|overlordExchange|pataPassAward|peerage|"
    "prayLanternAward|sign|trial|vip(DailyPack|Shop)|wildEventFight)$")
KINDS = {MONEY: "money", PROPS: "props", ITEM: "item", EQUIP: "equip", HERO: "hero", EQUIP_FRAG: "equip", HERO_FRAG: "hero",
         BOX: "box", GEM: "gem", RUNE: "mowen", FLAG: "flag"}
FILES = {re.sub("^tz_|(Csv|Json)(?=[.])", "", path.name): path for path in sorted(Path(ROOT, "config").rglob("*.*"))}
trades = []  # (words, cost, gain), the last two as {(type, id): count}
turns = {"double loot": 0}  # what has a limit also costs a turn. Each day brings so many of them


def listed(awards): return awards if isinstance(awards[0], (list, tuple)) else [awards]


def trade(words, cost, gain, daily=None, turn=None):
    """cost, gain: awards, also with a chance. daily: the limit, if there is one. Trades with the same `turn` share it."""
    flows = Counter(), Counter()
    for flow, awards in zip(flows, (cost, gain)):
        for type, id, count, *chance in listed(awards):
            flow[type, id] += count * (chance or [1])[0]
    if daily is not None:
        turn = turn or len(trades)
        turns[turn], flows[0][turn] = daily, 1
    trades.append((words if "{" in words else words + " {cost}: {gain}", +flows[0], +flows[1]))


def drawn(entries):
    """One of these awards, by the weight that follows each."""
    return [(*entry[:3], entry[3] / sum(each[3] for each in entries)) for entry in entries]


def settings(name): return json.loads(re.sub("(?m)^//.*", "", FILES[f"{name}.json"].read_text("utf-8")))


@cache
def table(name):
    """The rows as the game reads them."""
    def value(cell):
        if re.fullmatch(r"(\d+(:[\d.]+)+( |$))+", cell):
            return [[float(number) for number in part.split(":")] for part in cell.split()]
        return float(cell) if re.fullmatch(r"-?\d+(\.\d+)?", cell) else cell
    text = re.sub("(?m)^(#.*)?\n", "", FILES[f"{name}.csv"].read_text("utf-8"))
    columns, *lines = csv.reader(text.splitlines())
    columns = dict(column.partition("=")[::2] for column in columns)
    rows = [dict(zip(columns, line)) for line in lines]
    return [{name: value(row.get(name) or default.format(**row)) for name, default in columns.items()} for row in rows]


def offers(name, rows, where, days=0, paid=DIAMONDS):
    before, gives = len(trades), False
    for row in rows if not NO_OFFERS.search(name) else []:
        cost = next((row[key] for key in row if re.search("[Cc]ost|price|[a-z]Price|saleDiamond|PropsNum|SrcList|^Score", key) and row[key]), None)
        gain = sum((listed(row[key]) for key in row if re.search("[Aa]ward(?![Ss]how)|DstList", key) and isinstance(row[key], list)), [])
        if "moneyType" in row:
            paid, gain = (MONEY, row["moneyType"]), gain or [(row["type"], row["id"], row["count"])]
        gives = gives or gain
        if cost and gain:
            limit = next((row[key] for key in row if re.match("[Ll]imit", key)), 1 if days else 0)
            period = (ONCE, 1, 7, 30)[int(row["refresh"])] if "refresh" in row else days or 1
            cost = cost if isinstance(cost, list) else (*paid, cost * (1 - row["discount"] / 10 if paid == CART else 1))
            trade(f"buy {{gain}} for {{cost}} in {where}", cost, gain, limit / period if limit else None, (where, next(iter(row.values()))))
    if gives and len(trades) == before:
        sys.exit(f"{name} gives awards, but names no price that tools/content/trades.py knows. If it sells nothing, tell NO_OFFERS there")


def events():
    every = {row["name"]: row["every"] for row in table("eventRounds")}
    for kind, records in settings("eventRecords").items():
        for event in records if isinstance(records, list) else [records]:
            name, draw = event["BaseInfo"]["UUID"], event.get("BaseData", {})
            paid = (PROPS, event["PropsId"]) if "PropsId" in event else SCORE if "OnceScore" in draw else DIAMONDS
            for key, part in event.items():
                if isinstance(part, list) and part and isinstance(part[0], dict):
                    unlimited = [{**row, "limit": 0} for row in part]  # unless it has a limit before that
                    offers(f"{kind} {key}", unlimited, f"the event {name}", every[name], paid)
            if paid == SCORE:
                trade("draw a guest for", money(HERO_TICKET, draw["OnceCost"]), (*SCORE, draw["OnceScore"]))
            for hero in event.get("HeroList", []):
                trade("catch a hero with", money(CLAW_COIN, 1), (HERO_FRAG, hero, event["FragPerCoin"]))
    for name, ticket in ("limitTimeRoulette", JADE), ("limitVipHero", VIP_TICKET):
        prizes = [(row["type"], row["id"] or 2201, row["count"], row["rate"]) for row in table(name)]  # 0 stands for the event's hero
        trade("turn the wheel for", money(ticket, 1), drawn(prizes))
    trade("light a lantern for", money(LANTERN_COIN, 1), drawn([(*row["award"][0], 1) for row in table("prayLanternAward")]))
    pickaxes = settings("endlessMineBase")["pickaxe"]
    trade("buy {gain} for {cost} in the mine", money(DIAMOND, pickaxes["diamond"]), (PROPS, PICKAXE, pickaxes["count"]), pickaxes["dailyNum"])
    trade("dig with", (PROPS, PICKAXE, 1), drawn([(*(row["awardList"] or [money(GOLD, 0)])[0], row["weight"]) for row in table("minePlots")]))


def moneys():
    strikes = drawn([(MONEY, GOLD, each["factor"], each["weight"]) for each in settings("vipShop")["strikes"]])
    luck = {GOLD: sum(factor * chance for _, _, factor, chance in strikes)}
    for row in table("moneyExchange"):
        prices = [float(price) for price in str(row["cost"]).split()]  # they rise during a day, and the last one repeats
        for price in set(prices):
            trade("exchange", money(row["costId"], price), money(row["id"], row["count"] * luck.get(row["id"], 1)),
                  None if price == prices[-1] else prices.count(price))
    for row in table("moneyDiscount"):
        trade("exchange", money(DIAMOND, row["cost"]), money(row["id"], 1))
        trade("exchange", money(DIAMOND, row["cost"] / 2), money(row["id"], 1), 1)  # the day's first
    for row in table("deposit"):
        most, interest = row["depositMax"], row["dailyRate"] * 7
        trade("save for a week", money(DIAMOND, most), money(DIAMOND, most * (1 + interest)), 1 / 7, "savings")
    for row in table("diamondShop"):
        trade("exchange", money(VOUCHER, row["price"]), money(DIAMOND, row["diamond"]))
    for row in table("vipDailyPack"):  # cheaper for whoever buys all
        price = row["price"] * settings("vipShop")["allPacksPercent"] / 100
        awards = [(*award[:2], award[2] * row["days"]) for award in row["awardList"]]
        trade("buy {gain} for {cost} in a daily pack", money(VOUCHER, price), awards, 1 / row["days"])
    trade("pay {gain} with {cost}", money(VOUCHER, 1), (*CART, 1))
    for row in table("voucherCoupon"):  # for the price at which it saves most
        saved, price = (row["value"], row["least"]) if row["type"] == 1 else (row["most"], 100 * row["most"] / row["value"])
        trade("pay {gain} with {cost}", [(PROPS, row["propsId"], 1), money(VOUCHER, price - saved)], (*CART, price))
    guild, dish = settings("legionBase"), table("legionLevel")[-1]["tili"]
    trade("have the better dish at the guild's party for", money(DIAMOND, guild["dinner"]["diamondCost"]), money(STAMINA, dish), 3)
    for kind, paid in ("gold", GOLD), ("diamond", DIAMOND):
        gift = guild["donate"][kind]
        trade("give the guild", money(paid, gift["cost"]), gift["award"], guild["donate"]["dailyCount"], "donations")


def bag():
    pools = defaultdict(list)
    for row in table("randBox"):
        pools[row["pid"]] += [(row["type"], row["id"], row["count"], row["weight"])] if row["weight"] else []
    for box in table("box"):
        everything, one = [entry[:3] for entry in pools[box["box"]]], drawn(pools[box["box"]])
        for content in {2: everything, 4: [everything]}.get(box["type"], [one]):  # 2: the player chooses; 4: gives all
            trade("open", (BOX, box["id"], box["boxCost"] or 1), content)
    for type in ITEM, PROPS:
        for row in table(KINDS[type]):
            trade("sell", (type, row["id"], 1), money(row["sellMoney"], row["sellPrice"]))
            if row.get("itemCompose"):
                trade("combine", [(ITEM, *part) for part in row["itemCompose"]], (ITEM, row["id"], 1))


def smelting():
    qualities = {row["quality"]: row for row in table("equipQuality")}
    for row in table("equip"):
        quality, kind = qualities[row["quality"]], "fate" if row["type"] <= 2 else "suit"
        trade("smelt", (EQUIP_FRAG, row["id"], 1),
              [money(EQUIP_SOUL, quality["smeltEquipSoul"]), (ITEM, quality[f"{kind}Item"], quality[f"{kind}ItemNum"])])
        trade("smelt", (EQUIP, row["id"], 1), (EQUIP_FRAG, row["id"], quality["composeFragNum"]))  # for what these bring
    treasures = {row["quality"]: row["decompose"] for row in table("treasureQuality")}
    for row in table("treasure"):
        trade("smelt", (ITEM, row["itemId"], 1), treasures[row["quality"]])
    for rune in table("mowen"):
        levels = [level for level in table("mowenLevelUpgrade") if level["id"] == rune["upId"]]
        won = max(level["deExp"] - sum(each["exp"] for each in levels[1:n]) for n, level in enumerate(levels, 1))
        trade("raise and break down", (RUNE, rune["id"], 1), money(DUST, won))
    gems = defaultdict(list)
    for row in table("gem"):
        gems[row["gemShape"], row["type"]].append((GEM, row["id"], 1, 1))
    for (shape, level), alike in gems.items():
        higher, last = gems.get((shape, level + 1)), settings("gameCommon")["gem"]["decompose"]
        for gem in alike:
            trade("combine", (*gem[:2], 5 if higher else 1), drawn(higher) if higher else last)


def heroes():
    rarities, steps = {row["rarity"]: row for row in table("heroRarity")}, table("heroStarUpgrade")
    for row in table("hero"):
        if rarity := rarities.get(row["rarity"]):
            fragments = sum(step["costFrag"] for step in steps if (step["star"], step["starLvl"]) <= (rarity["star"], 0))
            trade("get again", (HERO, row["id"], 1), (HERO_FRAG, row["id"], fragments))
            trade("smelt", (HERO_FRAG, row["id"], 1), money(HERO_SOUL, rarity["soul"]))
    gifts = {kind: [(*award, 1 / terms["targetNum"]) for award in terms["targetAwardList"]] for kind, terms in settings("barBase").items()}
    for bar, ticket, extra, kind in (1, TICKET, HERO_SOUL, "normal"), (2, GENERAL, HERO_SOUL, "special"), (3, JADE, ESSENCE, "season"):
        found = [(HERO, row["heroId"], 1, row["probability"]) for row in table("barProbabilityDetail") if row["barType"] == bar]
        trade("recruit with", money(ticket, 1), [*drawn(found), *gifts.get(kind, []), money(extra, 10)])
    for row in table("seasonHeroList"):  # the prices and monthly limits of makeSeasonPool
        for n, (score, limit) in enumerate([(200, 6), (1500, 1), (80, 10), (150, 5), (100, None)], 1):
            trade("buy {gain} for {cost} in the season", money(ESSENCE, score), row[f"exchangeList{n}"], limit and limit / 30, f"season {n}")
    for name, stamina in ("forceLevel", 5), ("forceEliteLevel", settings("forceEliteBase")["constTili"]):
        for row in table(name):  # once won, a level needs no fight
            trade(f"loot level {row['id']:.0f} for", money(STAMINA, stamina), row["awardList"])
            trade(f"loot level {row['id']:.0f} for", money(STAMINA, stamina), row["awardList"] * 2, 0, "double loot")


def collect():
    for family in events, moneys, bag, smelting, heroes:
        family()
    for name, kind in [file.split(".") for file in FILES]:
        if kind == "csv":
            offers(name, table(name), *OFFERS.get(name, [f"the table {name}"]))
