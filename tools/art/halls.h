#pragma once
#include "things.h"

namespace art {

const std::vector<Thing>& hallThings();  // castle, dark dimension, caves

}  // namespace art
