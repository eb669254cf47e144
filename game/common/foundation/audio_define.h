// Music and sounds of the screens. Battle sounds are in the tables of skills and effects.
#pragma once

// Holds paths for playMusic and playSound, so that a screen names a track or sound by a constant
// instead of by its file. The paths with %d are patterns and must be given a number before they
// are played.
struct AudioDefine {
    static constexpr const char *BGM_LOGIN = "audio/music/tz_login.mp3", *BGM_WORLD = "audio/music/tz_world.mp3",
                                *BGM_MONOPOLY = "audio/music/tz_monopoly.mp3", *BGM_PATA = "audio/music/tz_pata.mp3";
    // Numbered tracks; the music state picks one: format(BGM_CITY, number).
    static constexpr const char *BGM_CITY = "audio/music/tz_cityworld%d.mp3", *BGM_FORCE = "audio/music/tz_force%d.mp3",
                                *BGM_FIGHT = "audio/music/tz_fight%d.mp3";
    // isJingle compares a path with these four: they don't loop, start at full volume and let the
    // track before them fade in 0.5 instead of 1.5 seconds. Another track of that kind must be
    // added there too.
    static constexpr const char *BGM_FIGHT_CHEER_WIN = "audio/music/tz_cheer_win.mp3",
                                *BGM_FIGHT_CHEER_LOSE = "audio/music/tz_cheer_lose.mp3",
                                *BGM_FIGHT_BALANCE_WIN = "audio/music/tz_balance_win.mp3",
                                *BGM_FIGHT_BALANCE_LOSE = "audio/music/tz_balance_lose.mp3";

    // Buttons reach such files by a word as well: soundOfTag turns "itemget" into the path of
    // UI_ITEM_GET, and an empty word into UI_CLICK.
    static constexpr const char *UI_CLICK = "audio/sound/tz_ui_click.mp3", *UI_AWARD = "audio/sound/tz_ui_award.mp3",
                                *UI_ITEM_GET = "audio/sound/tz_ui_itemget.mp3",
                                *UI_NEWHERO = "audio/sound/tz_ui_newhero.mp3",
                                *UI_HERO_STAR = "audio/sound/tz_ui_herostar.mp3",
                                *UI_HERO_UPGRADE = "audio/sound/tz_ui_heroupgrade.mp3",
                                *UI_EQUIP_UPGRADE = "audio/sound/tz_ui_equipupgrade.mp3",
                                *UI_TECH_UPGRADE = "audio/sound/tz_ui_techupgrade.mp3",
                                *UI_NORMAL_UPGRADE = "audio/sound/tz_ui_upgrade.mp3",
                                *UI_BUILDING = "audio/sound/tz_ui_building.mp3",
                                *UI_BATTLE_MPFULL = "audio/sound/tz_ui_mpfull.mp3",
                                *UI_OPEN_GIFT = "audio/sound/tz_ui_opengift.mp3";
};
