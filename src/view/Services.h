#pragma once
#include <functional>
#include <map>
#include <string>

struct NeutralNpcPlacement;

// The windows that people of the town open, by the class that the map gives the person ("StorageNpc") or by the
// person's craft ("Cooking"). Each window adds itself here.
struct Services : std::map<std::string, std::function<void(const NeutralNpcPlacement& person)>, std::less<>> {};
