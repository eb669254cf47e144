#pragma once

bool isAnswer(int messageId);  // else the server says it unasked, or nobody here knows it
