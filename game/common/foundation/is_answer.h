#pragma once

bool isAnswer(int messageId);  // false for notices from the server and for unknown messages
