/*
 * Translates between message ids and the numbers of a server through three maps, which
 * readMessageNumbers fills from a JSON file. A key without an entry comes back unchanged, so with
 * no file at all the ids serve as numbers.
 */
#include "protocol/numbers.h"

#include "engine/base/files.h"
#include "protocol/message.h"

namespace {
struct MessageNumber {
    std::optional<int> MsgID, cmd;
    FIELDS(MessageNumber, MsgID, cmd)
};
}
static std::map<int, int> numbers, commands, ids;

void readMessageNumbers() {
    // Without this, a second call would keep entries that the file no longer gives.
    for (auto* map : {&numbers, &commands, &ids}) map->clear();
    const std::string file = "config/messageNumbers.json";
    std::map<std::string, MessageNumber> given;
    readJson(given, readAsset(file).value_or("{}"), {.file = file, .knownOnly = true});
    for (auto& [name, number] : given) {
        if (number.MsgID) {
            numbers[MSG_ID(name)] = *number.MsgID;
            // The inverse of the line above; both must change together, or answers would map to
            // wrong ids.
            ids[*number.MsgID] = MSG_ID(name);
        }
        if (number.cmd) commands[MSG_ID(name)] = *number.cmd;
    }
}

static int findIn(const std::map<int, int>& map, int key) {
    auto found = map.find(key);
    return found == map.end() ? key : found->second;
}
int numberOf(int id) { return findIn(numbers, id); }
int commandOf(int id) { return findIn(commands, id); }
int idOf(int number) { return findIn(ids, number); }
