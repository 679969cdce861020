#pragma once

// Runs the game with a window until it is closed; returns the program's exit code.
int RunClient(int count, char** arguments);
