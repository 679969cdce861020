#pragma once
#include <functional>
#include <map>
#include <string>

struct NeutralNpcPlacement;

// What opens when a person of the town is asked, by the class that the maps give the person ("StorageNpc") or its craft
// ("Cooking"). A window enters itself.
struct Services : std::map<std::string, std::function<void(const NeutralNpcPlacement& person)>, std::less<>> {};
