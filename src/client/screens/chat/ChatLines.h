#pragma once
#include "client/controls/Rows.h"
#include "view/ChatUIController.h"

// A line of the chat for the screens: `note` is whom one can answer, as he is called.
Row ChatLine(const ChatMessage& message);
