#pragma once

// Such as "1.0.0-6a1d57". The build makes it: tools/version.cmake says how. A server lets in clients of its own version
// alone.
extern const char* const GameVersion;
