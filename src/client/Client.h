#pragma once

// The game with a window. Ends with the program's exit code.
int RunClient(int count, char** arguments);
