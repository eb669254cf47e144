// The buffs that rules and skills know by name. Durations, tags and pictures stand in qnHeroBuffTable.
#pragma once

// States.
constexpr int BUFF_TYPE_CONTROL_HUNMI = 101;      // stunned
constexpr int BUFF_TYPE_CONTROL_CHENMO = 102;     // silenced
constexpr int BUFF_TYPE_CONTROL_TIAOXIN = 103;    // taunted
constexpr int BUFF_TYPE_CONTROL_SILIE = 104;      // torn, in layers
constexpr int BUFF_TYPE_CONTROL_DIANRAN = 105;    // burning
constexpr int BUFF_TYPE_CONTROL_ZHONGDU = 106;    // poisoned, in layers
constexpr int BUFF_TYPE_CONTROL_ZHIYU = 107;      // mending, in layers
constexpr int BUFF_TYPE_CONTROL_SUODING = 108;    // locked on
constexpr int BUFF_TYPE_CONTROL_QIANGHUA = 109;   // strengthened
constexpr int BUFF_TYPE_CONTROL_XULI = 110;       // charging
constexpr int BUFF_TYPE_CONTROL_GUANCHUAN = 111;  // piercing
constexpr int BUFF_TYPE_CONTROL_XUANYUN = 113;    // dazed, in layers
constexpr int BUFF_TYPE_CONTROL_LINGHUN = 114;    // a soul
constexpr int BUFF_TYPE_CONTROL_YUANHUA = 115;    // guarding
constexpr int BUFF_TYPE_CONTROL_YUANHUB = 116;    // guarded
constexpr int BUFF_TYPE_CONTROL_SUOLIAN = 117;    // chained
constexpr int BUFF_TYPE_CONTROL_TIANMING = 118;   // destiny
constexpr int BUFF_TYPE_CONTROL_YONGMENG = 119;   // valour
constexpr int BUFF_TYPE_CONTROL_KONGHUANG = 120;  // panic
constexpr int BUFF_TYPE_CONTROL_RONGHUA = 121;    // melting
constexpr int BUFF_TYPE_CONTROL_JINLIAO = 122;    // beyond healing
constexpr int BUFF_TYPE_CONTROL_CANFEI = 123;     // crippled
constexpr int BUFF_TYPE_CONTROL_DUREN = 124;      // poisoned blade
constexpr int BUFF_TYPE_CONTROL_JIANSU = 125;     // slowed
constexpr int BUFF_TYPE_CONTROL_DONGJIE = 126;    // frozen
constexpr int BUFF_TYPE_CONTROL_ZAIDONG = 129;    // acts once more
constexpr int BUFF_TYPE_CONTROL_PIBEI = 199;      // fatigue, in layers

// Properties, up and down.
constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC_U = 201, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC_D = 208;
constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC_U = 202, BUFF_TYPE_PROPERTY_DAMAMGE_MAGIC_D = 209;
constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC_U = 203, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC_D = 210;
constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC_U = 204, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC_D = 211;
constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC_U = 205, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_MAGIC_D = 212;
constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC_U = 206;
constexpr int BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC_D = 213;
constexpr int BUFF_TYPE_PROPERTY_MAXHP_U = 207, BUFF_TYPE_PROPERTY_MAXHP_D = 214;
constexpr int BUFF_TYPE_PROPERTY_VIOLENT_DAMA = 215;  // critical hits hurt more
constexpr int BUFF_TYPE_PROPERTY_VIOLENT_RATE = 216;  // and come more often

// Immunities.
constexpr int BUFF_TYPE_IMMUNE_PHYSICDAMAGE = 301;
constexpr int BUFF_TYPE_IMMUNE_MAGICDAMAGE = 302;
constexpr int BUFF_TYPE_IMMUNE_WUDI = 303;            // invincible
constexpr int BUFF_TYPE_IMMUNE_REBORN_IMMNUNE = 305;  // invincible after the side's rebirth

// Shields. Three of them absorb.
constexpr int BUFF_TYPE_SHIELD_REDUCEVALUE = 401;  // plain: absorbs
constexpr int BUFF_TYPE_SHIELD_HUOYAN = 402;       // of fire
constexpr int BUFF_TYPE_SHIELD_JIANSHANG = 403;    // of iron
constexpr int BUFF_TYPE_SHIELD_LUOMA = 404;        // Roman
constexpr int BUFF_TYPE_SHIELD_BING = 405;         // of ice: absorbs
constexpr int BUFF_TYPE_SHIELD_JIANCI = 406;       // of thorns
constexpr int BUFF_TYPE_SHIELD_XIANXUE = 407;      // of blood: absorbs
constexpr int BUFF_TYPE_SHIELD_JUDU = 408;         // of poison

// What only bosses give.
constexpr int BUFF_TYPE_MISC_JINGXIANG_L = 528;     // a mirror's model
constexpr int BUFF_TYPE_MISC_HUOYANLONGZHAO = 529;  // the dragon's cage of flames
constexpr int BUFF_TYPE_MISC_JINGXIANG_R = 530;     // a mirror's image

// Arms abilities that list another buff, and when that one comes.
constexpr int BUFF_TYPE_ARMS_20600 = 20600;  // on the hero, when he first falls to half health
constexpr int BUFF_TYPE_ARMS_20601 = 20601;  // taken from whomever he hits
constexpr int BUFF_TYPE_ARMS_20602 = 20602;  // on whomever he hits in the first round
constexpr int BUFF_TYPE_ARMS_20603 = 20603;  // in the first two rounds
constexpr int BUFF_TYPE_ARMS_20604 = 20604;  // never: he is immune to it
constexpr int BUFF_TYPE_ARMS_20605 = 20605;  // on the first ally whom he heals
constexpr int BUFF_TYPE_ARMS_20606 = 20606;  // on himself, at his turn of the first round
constexpr int BUFF_TYPE_ARMS_20607 = 20607;  // on a neighbour, at his turn of the first round
constexpr int BUFF_TYPE_ARMS_20608 = 20608;  // on the first two allies whom he heals
constexpr int BUFF_TYPE_ARMS_20609 = 20609;  // on himself, at his turns of the first two rounds
constexpr int BUFF_TYPE_ARMS_20610 = 20610;  // on a neighbour, at his turns of the first two rounds

// Rune suits.
constexpr int BUFF_TYPE_MOWEN_40001 = 40001;  // more physical damage
constexpr int BUFF_TYPE_MOWEN_40002 = 40002;  // hits the nearly dead critically
constexpr int BUFF_TYPE_MOWEN_40003 = 40003;  // the allies deal more damage
constexpr int BUFF_TYPE_MOWEN_40004 = 40004;  // normal attacks may take all morale
constexpr int BUFF_TYPE_MOWEN_40005 = 40005;  // fewer critical hits from physical attackers
constexpr int BUFF_TYPE_MOWEN_40006 = 40006;  // may halve a hit
constexpr int BUFF_TYPE_MOWEN_40007 = 40007;  // heals more
constexpr int BUFF_TYPE_MOWEN_40008 = 40008;  // heals the badly wounded more
constexpr int BUFF_TYPE_MOWEN_40009 = 40009;  // more magic damage
constexpr int BUFF_TYPE_MOWEN_40010 = 40010;  // hits the healthiest enemy harder
constexpr int BUFF_TYPE_MOWEN_40011 = 40011;  // takes less magic damage
constexpr int BUFF_TYPE_MOWEN_40012 = 40012;  // invincible once, close to death
constexpr int BUFF_TYPE_MOWEN_40013 = 40013;  // more critical hits
constexpr int BUFF_TYPE_MOWEN_40014 = 40014;  // dodges more
constexpr int BUFF_TYPE_MOWEN_40015 = 40015;  // begins each wave with morale

// For a whole side.
constexpr int BUFF_PLAYER_LEGIONBOSS_IMMUNE = 601, BUFF_PLAYER_LEGIONBOSS_DAMAGE = 602;
constexpr int BUFF_PLAYER_PROPERTY_MAXHP = 701;
constexpr int BUFF_PLAYER_PROPERTY_PHYSICATTACK = 702, BUFF_PLAYER_PROPERTY_PHYSICDEFEND = 703;
constexpr int BUFF_PLAYER_PROPERTY_MAGICATTACK = 704, BUFF_PLAYER_PROPERTY_MAGICDEFEND = 705;
constexpr int BUFF_PLAYER_30001 = 30001;      // heals count less
constexpr int BUFF_PLAYER_30002 = 30002;      // hits do less damage
constexpr int BUFF_PLAYER_BLESS_5010 = 5010;  // morale for the chosen
