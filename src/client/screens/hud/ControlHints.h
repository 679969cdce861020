#pragma once

class Player;
class Screens;

// Says once what the buttons for skills, food and gathering are for, each when it first is of use.
void ExplainControls(const Player& player, const Screens& all);
