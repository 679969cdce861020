#include "model/GameItem.h"

const ScriptableItem* GameItem::Resolve() const { return definition_.item = ScriptableItem::Find(hashId); }
