"""The player's own growth and looks, what people say, and settings that belong to no other table."""
import os
import re

from things import FRAME_QUALITIES
from writer import ROOT, read_texts, settings, table


def growth():
    exp = [0, 0, 20, 40, 60, 100, 150, 200, 250, 300, 400]
    for level in range(11, 201):
        exp.append(exp[-1] * (1.11 if level <= 30 else 1.06 if level <= 80 else 1.03))
    table("tz_playerUpgradeCsv", "level,exp,tili", [[
        level, int(round(exp[level], -1 if exp[level] < 10000 else -2)), 0 if level == 1 else 30 if level <= 30 else 50
    ] for level in range(1, 201)])


def looks():
    table(
        "tz_headFrameCsv",
        "id,propsId,quality,sort,rate,icon,name=language.headFrame.name.{id},desc=language.headFrame.desc.{id}",
        [[
            n, -1 if n == 0 else 3000018 if n == 14 else 20000 + n, quality, n, 0.005 * (quality - 3) if n else 0,
            f"frame/worn_{n}" if n else "frame/head_q1"
        ] for n, quality in enumerate(FRAME_QUALITIES)]
    )
    table("tz_playerStyleCsv", "id,propsId,sort,icon,longIcon,getdesc=language.playerStyle.getdesc.{id}",
          [[n, -1 if n == 1 else 51000 + n, n, f"style/{name}", f"style/{name}_long"]
           for n, name in enumerate(("classic", "sun", "moon"), 1)])
    places = ["city_day", "sea_dusk", "mountain_snow", "forest_night", "sky_magic", "altar_magic"]
    table("tz_loginStyleCsv", "id,icon,name=language.loginStyle.name.{id}",
          [[id, f"backdrop/{place}"] for id, place in enumerate(places, 501)])


def words():

    def ids(module, field):
        return [int(key.split(".")[1]) for key in read_texts(module) if key.startswith(field + ".")]

    table("tz_sloganCsv", "id,desc=language.slogan.desc.{id}", [[n] for n in ids("slogan", "desc")])
    table("tz_mainTalkCsv", "id,desc=language.mainTalk.desc.{id}", [[n] for n in ids("mainTalk", "desc")])
    for kind in ("chatTemp", "scrollTemp", "logTemp"):
        table(f"temp/tz_{kind}Csv", f"id,temp=language.{kind}.temp.{{id}}", [[n] for n in ids(kind, "temp")])

    # The gladiator speaks and shows the way, unless a comment names somebody else.
    gladiator = 1092
    others = {"elf": 1, "catapulter": 1192}
    with open(os.path.join(ROOT, "config/language/english/guideTalk.txt"), encoding="utf-8") as file:
        lines = [(int(talk), int(turn), others.get(who, gladiator))
                 for who, talk, turn in re.findall(r"(?:# The (\w+):\n)?desc\.(\d+)\.(\d+) = ", file.read())]
    rows = []
    for talk, turn, speaker in lines:
        right = next((who for other, _, who in lines if other == talk and who != gladiator), 0)
        rows.append([
            talk, turn, 1 if speaker == gladiator else 2, speaker, [(gladiator, 2)] if turn == 1 else [],
            [(right, 2)] if turn == 1 and right else []
        ])
    table("tz_guideTalkCsv", "talkId,turn,camp,avatarId,pLeft,pRight,desc=language.guideTalk.desc.{talkId}.{turn}",
          rows)


def ways():
    pictures = {
        1: "🗺️", 2: "🎖️", 3: "👹", 4: "🎲", 5: "🍺", 6: "🔦", 7: "🌍", 8: "🗼", 9: "💪", 10: "🐲", 11: "🏟️", 12: "🥇", 13: "🌫️",
        21: "🏪", 22: "💜", 23: "🎖️", 24: "🏅", 25: "🔄", 26: "👑", 27: "👑", 28: "🛍️", 29: "🎁", 30: "👑", 31: "👑", 32: "📦",
        33: "📦", 34: "📅", 35: "⬆️", 41: "🛡️", 42: "🤲", 43: "🤲", 44: "🎲", 45: "🍗", 51: "🖊️", 52: "✅", 53: "🎩", 54: "🏆",
        55: "🌙", 56: "🌙", 57: "🌙", 58: "🌙", 59: "🌙", 60: "🌙", 61: "⏱️", 62: "⚡", 71: "🎉", 72: "🎉", 73: "🎉", 81: "🔥",
        82: "🔥", 83: "🔥", 84: "🤝", 85: "🌟", 91: "🏡", 92: "🎗️", 93: "🤝", 94: "⛏️"
    }
    table("tz_getwayClientCsv", "id,icon", [[way, f"glyph/{picture}"] for way, picture in pictures.items()])


def common():
    settings("tz_gameCommonJson", {
        "equip": {"levelLimit": 10},
        "flag": {"changeDiamond": 100},
        "gem": {"castCost": [3, 4220401, 1], "decompose": [3, 4220401, 1]},
        "like": {"levelLimit": 5},
        "muilt5": {"lvLimit": 30, "vipLimit": 3}
    })
    servers = {"startServer": 1, "endServer": 9999}
    # The news, five pages at most, about something open to everybody: the sign-in or the arena. A page comes at every
    # login, so it only runs for the first three days of its month.
    signIn, arena = ("banner/city_day/🎁", 19404, 19405), ("banner/arena_dusk/🏆", 10108, 19406)
    news = [("2027-01", *signIn), ("2027-04", *arena), ("2027-07", *signIn), ("2027-10", *arena), ("2028-01", *signIn)]
    months = [f"{year}-{month:02}-01 00:00:00" for year in range(2026, 2046) for month in range(1, 13)]
    settings("tz_subjectJson", {
        "list": [{
            "spritePath": picture,
            "startTime": f"{month}-01 00:00:00",
            "endTime": f"{month}-04 00:00:00",
            **servers,
            "stringTableId": title,
            "descStringTableId": text
        } for month, picture, title, text in news],
        "holidaylist": [{
            "startTime": start,
            "endTime": end,
            **servers,
            "holidayCsvId": (n + 5) % 12 + 1  # one a month, the first in August
        } for n, (start, end) in enumerate(zip(months, months[1:]))]
    })


def make():
    growth()
    looks()
    words()
    ways()
    common()
