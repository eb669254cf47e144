/*
 * Turns stored texts into typed records on first use, and finds out what a rule changed. `edit`
 * lists a slot as touched while its text still holds the old state. Afterwards listChanges
 * compares the two, and either `confirm` makes the new text the old one or rollBack restores the
 * values.
 */
#include "server/common/records.h"

#include "protocol/role.h"

// An empty text leaves the new record at its defaults. A second key with the same name but another
// type throws, as the caller would cast the value to the wrong type.
void Records::Slot::parse(std::string_view name, const Kind& as) {
    if (value) {
        if (as.codec != kind->codec) throw std::logic_error(std::string(name) + " names records of two types");
        return;
    }
    kind = &as;
    value = as.make();
    if (!text.empty()) readText(value.get(), *as.codec, text, {.file = name});
}

void* Records::edit(std::string_view name, const Kind& as) {
    auto found = slots_.find(name);
    if (found == slots_.end()) found = slots_.emplace(name, Slot{}).first;
    Slot& slot = found->second;
    slot.parse(name, as);
    if (!slot.touched) {
        if (slot.present && slot.text.empty()) slot.text = slot.write();  // takeAsGiven left it without a text
        slot.present = slot.touched = true;
        touched_.push_back(found);
    }
    return slot.value.get();
}

const void* Records::look(std::string_view name, const Kind& as) const {
    auto found = slots_.find(name);
    if (found == slots_.end() || !found->second.present) return nullptr;
    found->second.parse(name, as);
    return found->second.value.get();
}

bool Records::present() const { return read(g_GameData::RoleBaseInfo).RoleId != 0; }

std::string Records::write() const {
    std::string text = "{";
    for (auto& [name, record] : texts()) {
        if (name.starts_with(Kept<int>::Mark)) continue;
        text += (text.size() > 1 ? ",\"" : "\"") + name + "\":";
        text += record;
    }
    return text + "}";
}

std::map<std::string, std::string> Records::texts() const {
    std::map<std::string, std::string> texts;
    for (auto& [name, slot] : slots_)
        if (slot.present) texts[name] = slot.write();
    return texts;
}

// Replaces whole slots, so references handed out earlier for these names would dangle.
void Records::load(std::map<std::string, std::string> texts) {
    for (auto& [name, text] : texts) slots_[name] = {.text = std::move(text), .present = true};
}

void Records::listChanges(const std::string& owner, std::vector<Store::Row>& rows) const {
    for (auto entry : touched_)
        if (std::string text = entry->second.write(); text != entry->second.text)
            rows.push_back({owner, entry->first, std::move(text)});
}

void Records::confirm(std::span<Store::Row> saved) {
    for (Store::Row& row : saved) slots_[row.name].text = std::move(row.text);
    takeAsGiven();
}

void Records::takeAsGiven() {
    for (auto entry : std::exchange(touched_, {})) entry->second.touched = false;
}

void Records::rollBack() {
    for (auto entry : std::exchange(touched_, {})) {
        Slot& slot = entry->second;
        slot.touched = false;
        // Without an old text, the record was made by the rule and counts as missing again.
        slot.present = !slot.text.empty();
        if (slot.present && slot.write() == slot.text) continue;
        // Reset in place, so references stay valid. The text leaves out defaults: without the
        // reset, a field that the rule raised from a default of 0 to 5 would stay 5.
        slot.kind->reset(slot.value.get());
        if (slot.present) readText(slot.value.get(), *slot.kind->codec, slot.text, {});
    }
}
