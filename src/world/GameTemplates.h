#pragma once

// What the game's objects are made of; both roles call it once, before their worlds run. One line for each family.
void RegisterGameTemplates();
