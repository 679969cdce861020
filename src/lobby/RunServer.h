#pragma once

// The headless program: a server by "settings.json", until SIGTERM, Ctrl-C or an administrator ends it. The process's exit code.
int RunServer();
