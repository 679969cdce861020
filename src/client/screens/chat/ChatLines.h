#pragma once
#include "client/controls/Rows.h"
#include "view/ChatUIController.h"

// Turns a chat message into a row for the screens. Row::note is the sender's name, for an answer; a whisper is
// `checked`.
Row ChatLine(const ChatMessage& message);
