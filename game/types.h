#pragma once
// Each folder of the game lists in its types.cpp what its scene files may name: component types and kinds of data.

namespace game {

void AddActivityTypes();
void AddAnimationTypes();
void AddCalendarTypes();
void AddCareTypes();
void AddCompanionTypes();
void AddConsoleTypes();
void AddDecorTypes();
void AddDressupTypes();
void AddEconomyTypes();
void AddHudTypes();
void AddMapTypes();
void AddMarketTypes();
void AddPartyTypes();
void AddPetTypes();
void AddPowerTypes();
void AddPropsTypes();
void AddRoomTypes();
void AddSanctuaryTypes();
void AddShellTypes();
void AddStageTypes();
void AddTouchTypes();
void AddToyTypes();
void AddTutorialTypes();
void AddUiTypes();
void AddWalletTypes();

// The small games, each in a namespace of its own.
void AddFindBunniesTypes();
void AddJumperTypes();
void AddMatch2Types();
void AddFindMissingObjectsTypes();
void AddRunnerTypes();
void AddBubbleShooterTypes();

}  // namespace game
