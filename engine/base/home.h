// Registers that fill themselves from lines in headers, such as SECTION in protocol/. What a line registers takes long to
// compile, so that is done once and not in every file that includes the header: for each header of such a folder the
// build makes a source file that includes it alone (see CMakeLists.txt). That file is the home of the header's lines; a
// line in a .cpp file is at home there.
#pragma once

#ifndef HOME_LEVEL
#define HOME_LEVEL 0
#endif
#define IS_HOME (__INCLUDE_LEVEL__ <= HOME_LEVEL)

[[noreturn]] void hasNoHome(const char* name);  // a line in a folder whose headers have none
