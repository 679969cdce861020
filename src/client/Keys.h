#pragma once
class QKeyEvent;

// The code under which a key is kept among the shortcuts; 0: none.
int KeyCode(const QKeyEvent& event);
