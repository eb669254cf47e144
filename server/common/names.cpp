/*
 * Refuses names with blanks around them, too many letters or a non-zero fault.
 */
#include "server/common/names.h"

#include "engine/base/text.h"
#include "server/common/serve.h"

void needName(const std::string& name, int (*faultOf)(std::string_view)) {
    need(name == trim(name) && letterCount(name) <= MAX_ROLENAME_LEN && !faultOf(name), EErrorCode::NameIllegal);
}
