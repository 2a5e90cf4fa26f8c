#pragma once
// Each folder of the game lists in its types.cpp what its scene files may name: component types and kinds of data.

namespace game {

void AddShellTypes();
void AddPresentationTypes();
void AddPetTypes();
void AddActivityTypes();
void AddEconomyTypes();
void AddDecorTypes();
void AddMapTypes();
void AddSanctuaryTypes();
void AddTutorialTypes();

}  // namespace game
