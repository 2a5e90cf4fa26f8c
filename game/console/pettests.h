#pragma once
// What testers do to all pets of a room at once.

namespace game {

void TestForceHatch();
void TestEndSleep();
void TestRandomizeWalk();
void TestAskNeed();                       // the one that is open
void TestAskSpecificNeed(int needIndex);  // in the pet's list
void TestRemoveNeeds();
void TestIncreaseAge();
void TestSetPetsToGrown();

// The age changer: from now on the pets no longer grow by themselves.
void TestSetToChild();
void TestSetToAdult();
void TestSetAgeAlpha(float alpha);
void TestSetPetScale(float scaleAlpha);  // 0 smallest, 1 largest

}  // namespace game
