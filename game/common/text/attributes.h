// The attributes of heroes, in words.
#pragma once
#include "protocol/holdings.h"

std::string getItemPropStr(int attrType);  // "Health": an EAttrType, or from 16 on a word of the battle

std::string getAttrValueStr(const AttrTriple& attr);  // "+120", or of a percentage "+7.5%"
std::string getAttrLine(const AttrTriple& attr);      // "Health +120"
