#pragma once
// The page that makes, loads and removes copies of all saved data. There is one for this device and, where the build
// knows the testers' server, one for that.

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "services/debug/gamesnapshotcontroller.h"

namespace engine {
class Button;
class Dropdown;
class Label;
class ScrollRect;
class TextField;
}  // namespace engine

namespace services {

class ContentSavedData final : public engine::Component {
public:
    void Init(SnapshotStorageType type);
    void Enabled() override;
    void Disabled() override;

private:
    void AddPopups();
    void CreateSnapshotEntries();
    void ShowEntries(GameSnapshotController::Snapshots found);
    void AddEntry(const GameSnapshot& snapshot);
    void Sort();
    void OnSaveSnapshot();
    engine::Routine RefreshLater();
    void AskToDelete(const GameSnapshot& snapshot);
    void OnSnapshotDeleted(GameSnapshot snapshot);
    void OnReceivedMessage(GameSnapshotController::Message message);
    void ResetInfoText();

    void ShowLogin(GameSnapshotController::Message message);
    void ResetLogin();
    void OnSubmitForm();
    void OnLoginAnswer(const std::string& status);
    engine::Routine HideLogin();

    SnapshotStorageType storageType = SnapshotStorageType::Local;
    GameSnapshotController::Snapshots snapshots;
    int listRequest = 0;  // an answer to an older one is dropped

    engine::Ref<engine::Label> infoText, popupLabel, loginInfo;
    engine::Ref<engine::ScrollRect> snapshotsGroup;
    engine::Ref<engine::Dropdown> sortParameter, sortOrder;
    engine::Ref<engine::GameObject> createPopup, confirmationPopup, loginForm;
    engine::Ref<engine::TextField> nameInput, usernameInput, passwordInput;
    engine::Ref<engine::Button> createButton;
    std::function<void()> onConfirm;
};

}  // namespace services
