// Hero attributes as text.
#pragma once
#include "protocol/holdings.h"

std::string getItemPropStr(int attrType);  // "Health"; takes an EAttrType, or from 16 on a battle term

std::string getAttrValueStr(const AttrTriple& attr);  // "+120", or "+7.5%" for a percentage
std::string getAttrLine(const AttrTriple& attr);      // "Health +120"
