#pragma once
#include "engine/objects/World.h"

// A template lists the components of a kind of object. Server and client build the same components from the template of
// the same name. Families of kinds ("Monster/Spider") register a template for each kind when their content is read.
namespace Templates {
using Fill = std::function<void(Object&)>;
void Register(const std::string& name, Fill fill);
bool Exists(std::string_view name);
Object& Create(World& world, const std::string& name, Vector2 place = {});  // throws for an unknown name
// On the wire the name's hash stands for it.
uint32_t KeyOf(std::string_view name);
Object* Create(World& world, uint32_t key, Vector2 place = {});  // nullptr for an unknown key
}
