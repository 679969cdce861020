#pragma once
#include "engine/objects/World.h"

// What an object is made of, by name: server and client build the same components from the same template. A family of
// kinds ("Monster/Spider") registers one template for each kind when its content is read.
namespace Templates {
using Fill = std::function<void(Object&)>;
void Register(const std::string& name, Fill fill);
bool Exists(std::string_view name);
Object& Create(World& world, const std::string& name, Vector2 place = {});  // an error for an unknown name
// The name's hash travels in its place.
uint32_t KeyOf(std::string_view name);
Object* Create(World& world, uint32_t key, Vector2 place = {});  // none for an unknown key
}
