#include "engine/base/LargePages.h"

#include <mimalloc.h>

#pragma weak mi_option_set_enabled  // programs with a sanitizer have another allocator

void UseLargePages(bool on) {
    if (&mi_option_set_enabled) mi_option_set_enabled(mi_option_large_os_pages, on);
}
