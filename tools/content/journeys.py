"""The mirage and the board game: maps, enemies and awards."""
from challenges import LINE_UP, guards, shown
from things import *
from writer import settings, table


def mirage():
    settings("mirage/tz_mirageBaseJson", {"refreshAbilityDiamond": 50})
    finds = {
        2: [money(HERO_EXP, 500), money(GOLD, 5000)],
        3: [money(HERO_EXP, 1000), (ITEM, 30101, 3)],
        4: [(BOX, 1002001, 1), money(DIAMOND, 50)],
        5: [money(GOLD, 5000)],
        6: [(ITEM, 30101, 5)],
        7: [(BOX, 1001002, 1), (ITEM, 30701, 1)]
    }
    table("mirage/tz_mirageEventAwardCsv", "layer,event,awardList",
          [[layer, event, [(type, id, count * layer) for type, id, count in awards]] for layer in (1, 2, 3)
           for event, awards in finds.items()])
    table("mirage/tz_mirageLayerCsv", "layer,awardList",
          [[1, [money(DIAMOND, 50), (ITEM, 30701, 1)]], [2, [money(DIAMOND, 100), (BOX, 1002001, 2)]],
           [3, [money(DIAMOND, 200), (BOX, 1002002, 1), money(GENERAL, 1)]]])
    # Each word is a row, which the server shuffles. Start, enemies (e E), guardian, boxes (b B X), abilities (a A),
    # altar (t), recruits, well, portal.
    signs = dict(zip("SeEGbBXaAtRwP", range(1, 14)))
    layers = ["S ae bew eR aEt Bw G P", "S ea Ewb AR eEt BE Awb eX G P", "S Ae eEB RA Etw EX EAE wt G X"]
    table("mirage/tz_mirageMapCsv", "layer,row,events",
          [[layer, row, [signs[sign] for sign in word]] for layer, words in enumerate(layers, 1)
           for row, word in enumerate(words.split(), 1)])
    # Enemies by layer and node. They have the level of the player's heroes; diff is a share of the heroes' strength.
    table("server/mirageNpcs", LINE_UP, [
        guards(layer * 100 + node, layer * 20 + node, 1, 0.22 + 0.095 * layer + 0.0045 * node, 4 + layer // 2 + node // 14)
        for layer in (1, 2, 3) for node in range(1, 24)
    ])


def board_game():
    settings("monopoly/tz_monopolyBaseJson", {"dice": {"recoverLimit": 30}, "fight": {"skipCost": 1}})
    levels = [22, 26, 30, 35, 40, 48, 56, 65]
    scenes = [14, 8, 13, 1, 116, 105, 11, 3]
    dangers = [101, 107, 105, 108, 102, 106, 103, 104]
    table(
        "monopoly/tz_monopolyCsv",
        "id,preShow,roleLvl,sceneId,eliteAwardRandid,bossAwardRandid,danger,awardList,"
        "eliteAwardList,eliteAwardShow,bossAwardList,bossAwardShow,icon,"
        "name=language.monopoly.name.{id},desc=language.monopoly.desc.{id}",
        [[
            n, 1, level, scene, 400 + n, 420 + n, danger, [money(DIAMOND, 50 + 10 * n), (ITEM, 30101, 20 * n)],
            [money(HERO_EXP, 1000 * n)], shown(400 + n), [money(HERO_EXP, 3000 * n), money(GOLD, 4000 * n)],
            shown(420 + n), f"board/isle/{n}"
        ] for n, (level, scene, danger) in enumerate(zip(levels, scenes, dangers), 1)]
    )
    lands = ["🏁", "⚔️", "🎓", "⛺", "🚪", "🪙", "✨", "📗", "🪨", "🕯️"]
    table("monopoly/tz_monopolyLandTypeCsv",
          "type,landIcon,name=language.monopolyLandType.name.{type},desc=language.monopolyLandType.desc.{type}",
          [[n, f"glyph/{picture}"] for n, picture in enumerate(lands, 1)])
    table("monopoly/tz_monopolyEventTypeCsv",
          "type,name=language.monopolyEventType.name.{type},desc=language.monopolyEventType.desc.{type}",
          [[n] for n in (*range(1, 8), *range(101, 109), 202, 203, *range(301, 320))])
    # The 28 cells: start, fight, ability, camp, surprise (?), gold, dust, experience, mithril, life. Each board shifts
    # the ring a little further.
    # the round a little further.
    kinds = dict(zip("Sfac?gdeml", range(1, 11)))
    ring = "gfad?fcemf?gafldf?ecfmag?fe"
    stuff = {"g": (GOLD, 500, 250), "d": (37, 20, 10), "e": (HERO_EXP, 300, 150), "m": (35, 10, 5)}
    rows = []
    for board in range(1, 9):
        turn = 3 * (board - 1)
        for cell, sign in enumerate("S" + ring[turn:] + ring[:turn], 1):
            id, base, more = stuff.get(sign, stuff["g"])
            rows.append([board * 100 + cell, kinds[sign], 440 + board, [1, id, base * board, more * board],
                         [money(HERO_EXP, 300 * board)], shown(440 + board)])
    table("monopoly/tz_monopolyLandMapCsv", "id,landType,npcAwardRandid,resOut,npcAwardList,npcAwardShow", rows)
    # By board: 1 to 4 roam its cells, 5 is the elite, 6 the guardian. They have the level of the player's heroes; diff is
    # a share of the heroes' strength.
    sizes = [(0.3, 4, False), (0.3, 4, False), (0.3, 5, False), (0.35, 6, False), (0.5, 6, True), (0.6, 6, True)]
    table("server/monopolyNpcs", LINE_UP, [
        guards(board * 100 + n, board * 7 + n, 1, diff, number, boss)
        for board in range(1, 9) for n, (diff, number, boss) in enumerate(sizes, 1)
    ])


def make():
    mirage()
    board_game()
