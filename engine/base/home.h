// Registers filled by lines in headers, such as SECTION in protocol/. These lines take long to compile, so they are
// compiled once and not in every file that includes the header: for each header of such a folder the build generates a
// source file that includes only that header (see CMakeLists.txt). That file is the home of the header's lines; a line
// in a .cpp file is at home there.
#pragma once

#ifndef HOME_LEVEL
#define HOME_LEVEL 0
#endif
#define IS_HOME (__INCLUDE_LEVEL__ <= HOME_LEVEL)

[[noreturn]] void hasNoHome(const char* name);  // for a line in a folder whose headers have no home
