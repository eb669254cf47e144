#include "server/common/serve.h"

static std::unordered_map<int, RuleEntry>& rules() {
    static std::unordered_map<int, RuleEntry> map;
    return map;
}

void refuse(int code) { throw Refusal{code}; }

bool addRule(const std::string& request, RuleEntry entry) {
    return rules().emplace(MSG_ID(request), std::move(entry)).second;
}

const RuleEntry* findRule(int requestId) {
    auto found = rules().find(requestId);
    return found == rules().end() ? nullptr : &found->second;
}
