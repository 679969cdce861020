#pragma once
class QKeyEvent;

// The number under which the player's shortcuts store this key; 0 for a key that cannot be a shortcut.
int KeyCode(const QKeyEvent& event);
