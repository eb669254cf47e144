// A text with colours and faces, as players and tables write it: "[color=0xFF4A4A]Help![/color] [face=3]". Every label
// supports colours; this one also draws faces and tolerates invalid colours. As a tag: <rich text="..." wrap="yes"/>
#pragma once
#include "engine/scene/label.h"

class RichLabel : public Label {
public:
    void setRichString(std::string_view text);
};
