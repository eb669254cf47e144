// Where a text can be parted: by the ends of its lines, and by a caret.
#pragma once
#include "engine/std.h"

typedef struct _PangoAttrList PangoAttrList;
typedef struct _PangoLayout PangoLayout;

// Korean and Japanese lines may end between any two letters, but are read faster if words stay whole. The bytes of the
// word that `text` begins with: Korean, or Japanese with its endings, which are in hiragana. Nothing for other
// languages, and for what is longer than any word.
std::size_t wordLength(std::string_view text);

// Marks what no line's end may part, unless it is wider than a line, whose `room` is in letters.
void keepTogether(std::string_view text, PangoAttrList* list, float room);
inline std::vector<std::string_view> thaiLoanwords;  // that the Thai dictionary lacks; set by the game

// For each line, Pango seeks a break in all that is left of a word. With thousands of letters that takes a second, so
// such a text may break anywhere.
bool hasEndlessWord(std::string_view text);

// Makes centred lines about as long as each other, so that none holds a single word.
void evenOut(PangoLayout* layout, int mostLines);

// Both ends of a text and all places between its letters, in bytes. A letter may consist of several characters.
std::vector<std::size_t> caretStops(std::string_view text);
