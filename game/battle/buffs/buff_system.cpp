// Gives, renews, counts down and removes buffs.
#include "game/battle/buffs/buff_system.h"

#include "engine/base/log.h"

std::unique_ptr<BattleBuffs> makeBattleBuffs(Battle& battle) { return std::make_unique<qnBuffSystem>(battle); }

// Finds the slot by the unit's serial and enlarges the table when needed: serial 7 makes it 8
// long. Const queries come through here too, so a unit that never had a buff simply gets an empty
// slot.
qnBuffSystem::Carried& qnBuffSystem::of(const qnHero& hero) const {
    if (std::size_t(hero.serial) >= bySerial_.size()) bySerial_.resize(hero.serial + 1);
    return bySerial_[hero.serial];
}

// Oldest first.
std::vector<qnBaseBuff*> qnBuffSystem::carriedBy(const qnHero& hero) const {
    // A separate list of pointers lets callers go on while buffs are added or marked as removed.
    // The pointers last until endWhatIsOver erases the marked buffs, so they shouldn't be kept
    // beyond the current step.
    std::vector<qnBaseBuff*> carried;
    for (auto& buff : of(hero).buffList)
        if (!buff->removed) carried.push_back(buff.get());
    return carried;
}

// ---- Giving

static bool refuses(qnHero& hero, const HeroBuffRow& buff) {
    if (buff.bossImmune && hero.isBigBoss()) return true;
    // A soul takes no further buff at all, not even another Soul.
    if (hero.has(BuffId::Soul)) return true;
    if (buff.id == BuffId::Soul && hero.isDie()) return true;  // souls don't die, so nothing could end it
    if (buff.id == BuffId::Burning && hero.has(BuffId::IceShield)) return true;
    // Immunity comes from the modifier or from an id on the ArmsImmunity list. Either way it stops
    // debuffs only: a listed buff without the Debuff tag still gets in.
    bool immune = hero.mods(Mod::ImmuneDebuff) > 0 || std::ranges::count(hero.armsList(BuffId::ArmsImmunity), buff.id);
    return immune && buff.is(EBuffTag::Debuff);
}

// The order matters. A refused debuff breaks no chain, chains break before the debuff is given,
// and a buff that can be renewed isn't made again. An id with a record but no maker gives nothing.
void qnBuffSystem::createCommonBuff(qnHero* attacker, qnHero& hero, int buffId, BuffValues values) {
    if (battle_.isFinished() || hero.getTemplateId() == BossTemplate::Rune) return;
    const HeroBuffRow* record = qnHeroBuffTable.getRecord(buffId);
    if (!record) return warning("buffid is not exist: %d", buffId);
    if (refuses(hero, *record)) return;

    BuffSeat seat{attacker, hero, *record, values};
    // Chained itself is left out, because giving it to a unit already in chains could otherwise
    // break the chains of the whole side.
    if (record->is(EBuffTag::Debuff) && buffId != BuffId::Chained) spreadAlongChain(seat);
    if (auto held = getHeroHasBuff(hero, buffId); held && renew(*held, values)) return;
    if (auto make = findBuffMaker(buffId)) add(seat, *make);
}

// A debuff on a chained unit breaks every chain on its side, and all units that were chained get the debuff too.
void qnBuffSystem::spreadAlongChain(const BuffSeat& seat) {
    auto breakChain = [this](qnHero& hero) {
        if (!hero.has(BuffId::Chained)) return false;
        // The effect has to come before the removal, since showTrigger looks the buff up and finds
        // nothing once it is gone.
        showTrigger(hero, BuffId::Chained);
        removeHeroBuffById(hero, BuffId::Chained);
        return true;
    };
    // The first unit gets its debuff from the caller, so only its chain is dealt with here.
    // Without a chain on it nothing spreads.
    if (!breakChain(seat.hero)) return;
    // Each ally's chain is gone before its debuff is given, so the nested call finds none on that
    // ally and spreads no further. That call also checks the ally's own immunities.
    for (qnHero* ally : seat.hero.side.living())
        if (breakChain(*ally)) createCommonBuff(seat.attacker, *ally, seat.record.id, seat.values);
}

// True: the existing buff takes the place of a new one.
bool qnBuffSystem::renew(qnBaseBuff& held, const BuffValues& values) {
    // While the unit will charge, the held buff stands unchanged; otherwise a new one is made.
    if (held.buffId == BuffId::Charging) return held.hero.willCharge;
    if (held.buffId == BuffId::Crippled) {
        held.resetRound();
        return true;
    }
    // Adding layers needs the CanAdd tag and at least one layer left, and a missing param1 adds
    // one. Otherwise a buff with absorption left is topped up. With neither, as for a used-up
    // shield, the answer is false and the caller makes a new buff.
    if (held.buffRecord.is(EBuffTag::CanAdd) && held.buffLayer > 0) held.addLayer(int(values.param1.value_or(1)));
    else if (held.absorb.left > 0) held.addAbsorbValue(values.param1);
    else return false;
    held.resetRound();
    battle_.log.add(REPORT_TYPE_BUFFENTER, held.hero, held.buffId);
    return true;
}

void qnBuffSystem::add(const BuffSeat& seat, const BuffMaker& make) {
    const HeroBuffRow& record = seat.record;
    // The old buff goes before the maker runs, so it is gone even if the maker then refuses.
    // Without replaceadd, several buffs of one id can stand side by side.
    if (record.replaceadd) removeWhere(seat.hero, Exit::Silent, [&](auto& buff) { return buff.buffId == record.id; });
    auto buff = make(seat);
    if (!buff) return;
    buff->showBubble();
    // The buff isn't on the list yet, so a lookup of its id during initMy doesn't find it.
    buff->initMy();
    of(seat.hero).buffList.push_back(std::move(buff));
    of(seat.hero).watched = true;
    if (record.buffType == EBuffType::Normal) battle_.log.add(REPORT_TYPE_BUFFENTER, seat.hero, record.id);
}

// ---- Time

void qnBuffSystem::update() {
    for (const qnCombatPlayer* side : {&battle_.right, &battle_.left})
        for (const qnHero* hero : side->heros) {
            Carried& carried = of(*hero);
            // Most ticks can skip a unit. It is looked at after a buff was added or removed, while
            // one is watchful, when it has fallen with a buff that ends with it, or when the
            // battle is over.
            if (carried.watched || (carried.endWithHero && hero->curHp <= 0) || battle_.isFinished())
                endWhatIsOver(carried);
        }
}

void qnBuffSystem::endWhatIsOver(Carried& carried) {
    auto& buffList = carried.buffList;
    // Buffs are only marked in this loop and erased after it, so the indices hold even if update
    // or free removes others. Going by index also allows for additions to the list.
    for (std::size_t i = buffList.size(); i-- > 0;) {
        qnBaseBuff& buff = *buffList[i];
        if (buff.removed) continue;
        buff.update();
        if (buff.isEnd()) remove(buff, Exit::Silent);
    }
    std::erase_if(buffList, [](auto& buff) { return buff->removed; });
    // Worked out anew from the buffs that remain, so a unit with nothing left to watch drops out
    // of the next ticks.
    carried.watched = std::ranges::any_of(buffList, &qnBaseBuff::watchful);
    carried.endWithHero = std::ranges::any_of(buffList, [](auto& buff) { return buff->buffRecord.removeWhenDied; });
}

void qnBuffSystem::newHeroRoundBegin(qnHero& hero) {
    // Works on a copy of the list, so a buff given by another one's newHeroRound doesn't have this
    // turn counted.
    auto carried = carriedBy(hero);
    for (auto buff = carried.rbegin(); buff != carried.rend(); ++buff) (*buff)->newHeroRound();
}

// With the usual counting, a buff of 2 rounds stands at 1 after its unit's first turn and stays,
// then reaches 2 in the second and ends here, with a log entry.
void qnBuffSystem::newHeroRoundEnd(qnHero& hero) { removeWhere(hero, Exit::Logged, &qnBaseBuff::isAllEnd); }

void qnBuffSystem::resetHeroAllDebuff(qnHero& hero) {
    for (auto buff : carriedBy(hero))
        if (buff->isDebuff()) buff->resetRound();
}

// ---- Removing

void qnBuffSystem::remove(qnBaseBuff& buff, Exit exit) {
    // The mark comes before free, so if free calls back into this system the buff is neither found
    // nor freed again. Setting watched makes the next update erase it.
    buff.removed = of(buff.hero).watched = true;
    if (exit == Exit::Logged) battle_.log.add(REPORT_TYPE_BUFFEXIT, buff.hero, buff.buffId);
    buff.free();
}

// Newest first. Buffs added in the meantime are ignored.
int qnBuffSystem::removeWhere(const qnHero& hero, Exit exit, const Test& test, int most) {
    auto& buffList = of(hero).buffList;
    int count = 0;
    for (std::size_t i = buffList.size(); i-- > 0 && count < most;) {
        qnBaseBuff& buff = *buffList[i];
        // Buffs already marked are passed over first, so they don't use up the limit given by
        // most.
        if (buff.removed || !test(buff)) continue;
        remove(buff, exit);
        ++count;
    }
    return count;
}

void qnBuffSystem::removeHeroBuffById(qnHero& hero, int buffId) {
    removeWhere(hero, Exit::Logged, [buffId](auto& buff) { return buff.buffId == buffId; });
}

void qnBuffSystem::removeHeroAllBuff(qnHero& hero) {
    removeWhere(hero, Exit::Logged, [](auto&) { return true; });
}

// Only buffs whose record has canClear can go this way. Removal by id, removal of all buffs and
// the breaking of shields don't ask for it.
int qnBuffSystem::clear(const qnHero& hero, const Test& test, int most) {
    return removeWhere(hero, Exit::Logged, [&](auto& buff) { return buff.buffRecord.canClear && test(buff); }, most);
}

int qnBuffSystem::removeHeroTypebuff(qnHero& hero, int buffTag) {
    return clear(hero, [buffTag](auto& buff) { return buff.buffRecord.is(buffTag); }, Newest);
}

// The text appears once for each broken shield, so three shields give three texts.
void qnBuffSystem::clearHeroShield(qnHero& hero) {
    for (int broken = removeWhere(hero, Exit::Silent, &qnBaseBuff::isShield); broken > 0; --broken)
        hero.showText(ECombatBubble::ClearShield);
}

void qnBuffSystem::clearHeroAbsorbShield(qnHero& hero) { removeWhere(hero, Exit::Silent, &qnBaseBuff::isAbsorbShield); }

// ---- Queries

qnBaseBuff* qnBuffSystem::getHeroHasBuff(const qnHero& hero, int buffId) const {
    for (auto& buff : of(hero).buffList)
        if (buff->buffId == buffId && !buff->removed) return buff.get();
    return nullptr;
}

bool qnBuffSystem::heroHasDebuff(const qnHero& hero) const {
    return std::ranges::any_of(carriedBy(hero), &qnBaseBuff::isDebuff);
}

// startRound is fixed when a buff is made, so a debuff from an earlier round that was merely
// renewed in this one doesn't count.
bool qnBuffSystem::heroHasDebuffThisRound(const qnHero& hero) const {
    int round = battle_.rounds.getCurRound();
    return std::ranges::any_of(carriedBy(hero),
                               [round](auto buff) { return buff->isDebuff() && buff->startRound == round; });
}

bool qnBuffSystem::heroHasShield(const qnHero& hero) const {
    return std::ranges::any_of(carriedBy(hero), &qnBaseBuff::isShield);
}

bool qnBuffSystem::hasAllLayers(const qnHero& hero, int buffId) const {
    auto buff = getHeroHasBuff(hero, buffId);
    return buff && buff->layerIsFull();
}

int qnBuffSystem::layersOf(const qnHero& hero, int buffId) const {
    auto buff = getHeroHasBuff(hero, buffId);
    return buff ? buff->buffLayer : 0;
}

Absorb qnBuffSystem::absorbOf(const qnHero& hero, int buffId) const {
    Absorb sum;
    for (auto buff : carriedBy(hero)) {
        // An id of 0 stands for all buffs. Two shields with 30 left of 100 and 50 left of 50 then
        // add up to 80 left of 150.
        if (buffId && buff->buffId != buffId) continue;
        sum.left += buff->absorb.left;
        sum.total += buff->absorb.total;
    }
    return sum;
}

std::vector<BuffIcon> qnBuffSystem::iconsOf(const qnHero& hero) const {
    std::vector<BuffIcon> icons;
    // One icon for each id: if a unit carries several buffs of it, the oldest provides the layers
    // and the last-round mark.
    for (auto buff : carriedBy(hero))
        if (!buff->buffRecord.showIcon.empty() && !std::ranges::count(icons, buff->buffId, &BuffIcon::buffId))
            icons.push_back({buff->buffId, buff->buffLayer, buff->isOneRoundEnd()});
    return icons;
}

// ---- Using

void qnBuffSystem::useLayer(qnHero& hero, int buffId) {
    // Only lowers the count and ends nothing. It doesn't check for 0, so the caller has to know
    // that a layer is there.
    if (auto buff = getHeroHasBuff(hero, buffId)) --buff->buffLayer;
}

// Returns the damage that gets through, draining the oldest shield first. With 30 and 50 left and
// a damage of 60, the first gives 30 and the second 30, which leaves it 20, and 0 is returned.
// Damage below 0 takes nothing from a shield and comes back unchanged.
double qnBuffSystem::absorb(qnHero& hero, double damage) {
    for (auto shield : carriedBy(hero)) {
        if (!shield->isAbsorbShield()) continue;
        hero.showEffect(shield->buffRecord.triggerEffectId);
        double taken = std::clamp(shield->absorb.left, 0.0, std::max(damage, 0.0));
        shield->absorb.left -= taken;
        damage -= taken;
        if (damage <= 0) break;
    }
    return damage;
}

void qnBuffSystem::showTrigger(qnHero& hero, int buffId) {
    // This is for show only, so a battle that nobody watches can skip the lookup without changing
    // its outcome.
    if (!battle_.isWatched() || battle_.isFinished()) return;
    if (auto buff = getHeroHasBuff(hero, buffId)) hero.showEffect(buff->buffRecord.triggerEffectId);
}
