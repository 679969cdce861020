#pragma once

// While they are on, memory that is new to this process comes in pages of 2 MB in place of 4 KB, where the system has
// them. Each page costs a virtual machine a moment when it is first touched: a server to which thousands come back at
// once would spend half of its work on that. But a large page takes longer at a time, and some memory lies idle.
void UseLargePages(bool on);
