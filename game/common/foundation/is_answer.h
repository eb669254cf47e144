#pragma once

struct Request;
bool isAnswer(int messageId);                    // false for notices from the server and for unknown messages
bool isAnswerTo(const Request&, int messageId);  // false for a refusal, too
