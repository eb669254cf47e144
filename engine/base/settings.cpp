#include "engine/base/settings.h"

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/record.h"
#include "engine/base/write_aside.h"

namespace {

struct Settings {
    std::string path = userPath("settings.json");
    std::string copy = userPath("settings.copy.json");
    std::map<std::string, std::string> values;
    bool changed = false;
    bool unconfirmed = false;  // written in the background, which may have failed
    double saved = -1;         // global time of the last save

    Settings() {
        for (auto& from : {path, copy})
            if (auto text = readFile(from); text && readJson(values, *text, {.file = from})) {
                changed = from == copy;  // restores the main file from its copy
                return;
            }
    }
    ~Settings() { save(); }
    bool isSafe() const { return !changed && !unconfirmed; }

    // The copy is written second, so that one of the two is intact even if the disk loses the other.
    void save() {
        finishWrites();
        if (isSafe()) return;
        auto text = toJson(values);
        changed = !writeFile(path, text) || !writeFile(copy, text);
        unconfirmed = false;
        saved = getGlobalTime();
    }
    void saveAside() {
        if (!std::exchange(changed, false)) return;
        auto text = toJson(values);
        writeFileAside(path, text);
        writeFileAside(copy, text);
        unconfirmed = true;
        saved = getGlobalTime();
    }
};

// Created at the first use, and again when the user folder changes.
Settings& settings() {
    static std::unique_ptr<Settings> settings;
    if (!settings || settings->path != userPath("settings.json")) {
        settings.reset();
        settings = std::make_unique<Settings>();
    }
    return *settings;
}

}

std::string qnGameCore::getConfigValue(const std::string& key) {
    auto& values = settings().values;
    auto found = values.find(key);
    return found == values.end() ? "" : found->second;
}

void qnGameCore::set(const std::string& key, std::string value) {
    auto& old = settings().values[key];
    if (old == value) return;
    old = std::move(value);
    settings().changed = true;
}

bool qnGameCore::saveConfig(bool now) {
    // A dragged slider changes its setting every frame, and phones are slow to write.
    const bool isDue = std::abs(getGlobalTime() - settings().saved) >= 1;
    if (now) settings().save();
    else if (isDue) settings().saveAside();
    return settings().isSafe();
}
