// Which type of hero beats which. A running battle waits while it is read.
#pragma once

void showArmsRelationWnd();
