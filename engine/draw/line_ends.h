// Where a text can be parted by the ends of its lines. Labels and edit boxes know wordLength and caretStops from
// engine/scene/canvas.h.
#pragma once
#include "engine/std.h"

typedef struct _PangoAttrList PangoAttrList;
typedef struct _PangoLayout PangoLayout;

// Marks what no line's end may part, unless it is wider than a line, whose `room` is in letters.
void keepTogether(std::string_view text, PangoAttrList* list, float room);
inline std::vector<std::string_view> thaiLoanwords;  // that the Thai dictionary lacks; set by the game

// For each line, Pango seeks a break in all that is left of a word. With thousands of letters that takes a second, so
// such a text may break anywhere.
bool hasEndlessWord(std::string_view text);

// Makes centred lines about as long as each other, so that none holds a single word.
void evenOut(PangoLayout* layout, int mostLines);
