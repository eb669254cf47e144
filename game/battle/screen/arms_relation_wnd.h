// Which type of hero beats which. A running battle pauses while the window is open.
#pragma once

void showArmsRelationWnd();
