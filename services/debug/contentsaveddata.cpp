/*
 * Lists the game snapshots of one storage type, with popups to create and delete them and to log
 * in to the online store. GameSnapshotController does the storing; its answers and events come
 * back here and can lead to a new request for the list, whose result passes through ShowEntries
 * and Sort into rows. Init comes first, as Enabled uses the controls it makes. Listening to
 * messages lasts from Enabled to Disabled, and listRequest tells the newest list request from
 * outdated ones.
 */
#include "services/debug/contentsaveddata.h"

#include <strings.h>

#include <algorithm>
#include <cstdio>
#include <tuple>

#include "engine/core/log.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "engine/ui/textfield.h"
#include "services/debug/pagelayout.h"

namespace services {

using Message = GameSnapshotController::Message;

namespace {

constexpr float kCommandButton = 120, kNameWidth = 640;
constexpr engine::Vec2 kPopupSize{680, 222};
constexpr float kPopupTop = 60;
constexpr engine::Color kShade{0, 0, 0, 0.6f};

// Any fraction of the second is cut off, 9.7 giving 09, whereas DateOf compares the whole value,
// so snapshots within one second are still in order.
std::string GetFormattedLabel(const GameSnapshot& snapshot) {
    const engine::DateTime& d = snapshot.creation_date;
    char date[64];
    std::snprintf(date, sizeof date, "%04d-%02d-%02d %02d:%02d:%02d ", d.date.year, d.date.month, d.date.day, d.hour,
                  d.minute, static_cast<int>(d.second));
    return date + snapshot.name;
}

auto DateOf(const GameSnapshot& snapshot) {
    const engine::DateTime& d = snapshot.creation_date;
    return std::tuple(d.date, d.hour, d.minute, d.second);
}

// Over the whole page, so that nothing else can be touched. What is returned takes the content.
engine::GameObject& Popup(engine::GameObject& page, const std::string& name) {
    engine::GameObject& popup = layout::Area(page, name);
    layout::Paint(popup, kShade);
    popup.SetActive(false);
    engine::GameObject& box = layout::Area(popup, "Box");
    layout::Paint(box, layout::kRowColor);
    auto& rect = engine::MakeRect(box);
    rect.SetAnchors({0.5f, 1}, {0.5f, 1});
    rect.SetPivot({0.5f, 1});
    rect.SetAnchoredPosition({0, -kPopupTop});
    rect.SetSizeDelta(kPopupSize);
    return layout::Column(layout::Area(box, "Content", {12, 12}, {12, 12}), "Column");
}

// Climbs from the column that Popup returned over Content and Box to the shade that is switched on
// and off. Another level in Popup needs another step here.
engine::GameObject& PopupOf(engine::GameObject& column) {
    return *column.Parent()->Parent()->Parent();
}

}  // namespace

void ContentSavedData::Init(SnapshotStorageType type) {
    storageType = type;
    const float top = 2 * layout::kLine + 14;
    engine::GameObject& head = layout::Column(layout::Area(object(), "Head", {4, 4}, {4, 4}), "Column");
    engine::GameObject& row = layout::Row(head);
    layout::Button(row, "Create", kCommandButton, [this] {
        nameInput->SetText("");
        // An empty name isn't to be confirmed, and the button may still be enabled from the last
        // time.
        createButton->SetInteractable(false);
        createPopup->SetActive(true);
    });
    layout::Button(row, "Refresh", kCommandButton, [this] {
        ResetInfoText();
        CreateSnapshotEntries();
    });
    layout::Button(row, "Reset Data", kCommandButton, [this] {
        ResetInfoText();
        GameSnapshotController::ResetSavedData();
    });
    sortParameter = &layout::Picker(row, {"Name", "Date"}, kCommandButton);
    sortOrder = &layout::Picker(row, {"ASC", "DSC"}, kCommandButton);
    for (engine::Dropdown* picker : {sortParameter.Get(), sortOrder.Get()}) {
        // Index 1 is Date in one picker and DSC in the other, so the newest snapshot comes first.
        // It is set before the handler is added, because Sort needs the list that is created
        // further down.
        picker->SetValueSilently(1);
        picker->onValueChanged.Add(this, [this](int) { Sort(); });
    }
    infoText = &layout::Text(layout::Row(head), "", 1200);
    snapshotsGroup = &layout::List(layout::Area(object(), "List", {4, 4}, {4, top}));
    AddPopups();

    // Added once here and not removed in Disabled, so a demand to log in also reaches the page
    // while it is hidden.
    GameSnapshotController::NotAuthenticatedActionEvent().Add(this, &ContentSavedData::ShowLogin);
}

void ContentSavedData::AddPopups() {
    engine::GameObject& create = Popup(object(), "CreateSnapshotPopup");
    createPopup = &PopupOf(create);
    layout::Paragraph(create, "Name of the snapshot");
    nameInput = &layout::Field(create, "name", 0);
    nameInput->onValueChanged.Add(this, [this](const std::string& text) {
        // Checked in the trimmed form, which is the one OnSaveSnapshot passes on.
        createButton->SetInteractable(GameSnapshotController::IsValidName(std::string(engine::Trimmed(text))));
    });
    engine::GameObject& buttons = layout::Row(create);
    layout::Button(buttons, "Cancel", kCommandButton, [this] { createPopup->SetActive(false); });
    createButton = &layout::Button(buttons, "Confirm", kCommandButton, [this] { OnSaveSnapshot(); });

    engine::GameObject& question = Popup(object(), "ConfirmationDialogPopup");
    confirmationPopup = &PopupOf(question);
    popupLabel = &layout::Paragraph(question, "");
    engine::GameObject& answers = layout::Row(question);
    layout::Button(answers, "Cancel", kCommandButton, [this] { confirmationPopup->SetActive(false); });
    layout::Button(answers, "Delete", kCommandButton, [this] {
        confirmationPopup->SetActive(false);
        // The action is taken out before it runs, so one question leads to at most one deletion.
        if (const auto confirmed = std::exchange(onConfirm, {})) confirmed();
    });

    engine::GameObject& login = Popup(object(), "LoginForm");
    loginForm = &PopupOf(login);
    usernameInput = &layout::Field(login, "user name", 0);
    passwordInput = &layout::Field(login, "password", 0);
    passwordInput->content = engine::TextContent::Password;
    layout::Button(layout::Row(login), "Login", kCommandButton, [this] { OnSubmitForm(); });
    loginInfo = &layout::Paragraph(login, "");
}

void ContentSavedData::Enabled() {
    ResetLogin();
    // Without a session token the online page starts with the login form and asks for no list;
    // OnLoginAnswer does that after a success.
    loginForm->SetActive(storageType == SnapshotStorageType::Online && !GameSnapshotController::HasSessionToken());
    GameSnapshotController::MessageEvent().Add(this, &ContentSavedData::OnReceivedMessage);
    GameSnapshotController::OnSnapshotDeletedEvent().Add(this, &ContentSavedData::OnSnapshotDeleted);
    if (storageType == SnapshotStorageType::Online)
        GameSnapshotController::FailedCommunicatingWithServerEvent().Add(this, [this] {
            OnReceivedMessage({"Failed communicating with server.", Message::Type::Error});
        });
    if (storageType == SnapshotStorageType::Local || GameSnapshotController::HasSessionToken()) CreateSnapshotEntries();
}

void ContentSavedData::Disabled() {
    GameSnapshotController::MessageEvent().Remove(this);
    GameSnapshotController::OnSnapshotDeletedEvent().Remove(this);
    GameSnapshotController::FailedCommunicatingWithServerEvent().Remove(this);
    // Makes answers still on their way outdated, so they don't fill a closed page.
    ++listRequest;
}

// --- the list --------------------------------------------------------------------------------------------------------

void ContentSavedData::CreateSnapshotEntries() {
    // The number is raised with each request and compared on arrival: if 4 is sent before 3 has
    // answered, the answer to 3 is dropped. The reference is tested too, as the page may have gone
    // meanwhile.
    GameSnapshotController::GetSnapshots(
        storageType, [page = engine::Ref(this), request = ++listRequest](GameSnapshotController::Snapshots found) {
            if (page && page->listRequest == request) page->ShowEntries(std::move(found));
        });
}

void ContentSavedData::ShowEntries(GameSnapshotController::Snapshots found) {
    snapshots = std::move(found);
    Sort();
}

// Works on the snapshots already held, so another order needs no new request. The rows are rebuilt
// from scratch.
void ContentSavedData::Sort() {
    const bool byName = sortParameter->Value() == 0, ascending = sortOrder->Value() == 0;
    std::ranges::stable_sort(snapshots, [&](const GameSnapshot& a, const GameSnapshot& b) {
        // Descending order swaps the operands, since a negated result would call equal items
        // smaller than each other, which the sort doesn't allow. With "east" as a and "west" as b,
        // descending asks whether west comes before east, gets false, and west ends up first.
        const GameSnapshot &first = ascending ? a : b, &second = ascending ? b : a;
        return byName ? strcasecmp(first.name.c_str(), second.name.c_str()) < 0 : DateOf(first) < DateOf(second);
    });
    engine::GameObject& list = snapshotsGroup->content->object();
    for (engine::GameObject* row : list.Children()) row->Destroy();
    for (const GameSnapshot& snapshot : snapshots) AddEntry(snapshot);
}

// Each handler copies its snapshot, because sorting and refreshing rearrange the vector and a
// reference could then mean another one.
void ContentSavedData::AddEntry(const GameSnapshot& snapshot) {
    engine::GameObject& row = layout::Row(snapshotsGroup->content->object());
    layout::Text(row, GetFormattedLabel(snapshot), kNameWidth);
    layout::Button(row, "Load", kCommandButton, [snapshot] { GameSnapshotController::Load(snapshot); });
    layout::Button(row, "Delete", kCommandButton, [this, snapshot] { AskToDelete(snapshot); });
}

void ContentSavedData::AskToDelete(const GameSnapshot& snapshot) {
    popupLabel->SetText("Delete '" + snapshot.name + "' snapshot?");
    onConfirm = [snapshot] { GameSnapshotController::RemoveSnapshot(snapshot); };
    confirmationPopup->SetActive(true);
}

void ContentSavedData::OnSaveSnapshot() {
    const std::string name(engine::Trimmed(nameInput->Text()));
    createPopup->SetActive(false);
    ResetInfoText();
    GameSnapshotController::CreateSnapshot(name, storageType);
    if (storageType == SnapshotStorageType::Online)
        Start(RefreshLater());
    else
        CreateSnapshotEntries();
}

engine::Routine ContentSavedData::RefreshLater() {
    co_await engine::RealSeconds(1);
    CreateSnapshotEntries();
}

void ContentSavedData::OnSnapshotDeleted(GameSnapshot snapshot) {
    // The event isn't tied to a storage type, so a page for the other type must leave its list and
    // message alone.
    if (snapshot.storage_type != storageType) return;
    OnReceivedMessage({"Deleted '" + snapshot.name + "' snapshot", Message::Type::Success});
    CreateSnapshotEntries();
}

void ContentSavedData::OnReceivedMessage(Message message) {
    infoText->SetText(message.text);
    infoText->color = message.GetTextColor();
}

void ContentSavedData::ResetInfoText() {
    OnReceivedMessage({});
}

// --- the login -------------------------------------------------------------------------------------------------------

void ContentSavedData::ShowLogin(Message message) {
    if (storageType != SnapshotStorageType::Online) return;
    loginInfo->SetText(message.text);
    loginInfo->color = message.GetTextColor();
    loginForm->SetActive(true);
}

void ContentSavedData::OnSubmitForm() {
    const std::string user = usernameInput->Text(), password = passwordInput->Text();
    // Trimming serves this test alone; what is sent is the text as typed.
    if (engine::Trimmed(user).empty() || engine::Trimmed(password).empty())
        return ShowLogin({"Username/password cannot be empty.", Message::Type::Error});
    // Comes before the call, so that an answer given at once isn't overwritten by this message.
    ShowLogin({"Authenticating...", Message::Type::Info});
    GameSnapshotController::Authenticate(user, password, [page = engine::Ref(this)](const std::string& status) {
        // An answer that comes after the page has gone or closed is ignored.
        if (page && page->IsActiveAndEnabled()) page->OnLoginAnswer(status);
    });
}

void ContentSavedData::OnLoginAnswer(const std::string& status) {
    // An empty status stands for no answer from the server. Success loads the list at once and
    // leaves the form up for half a second, so its message can be read; a refusal empties both
    // fields, an unknown status keeps them for another try.
    if (status.empty()) return ShowLogin({"Failed communicating with server.", Message::Type::Error});
    if (status == "success") {
        ShowLogin({"Authenticated successfully.", Message::Type::Success});
        CreateSnapshotEntries();
        Start(HideLogin());
        return;
    }
    if (status == "failed") {
        usernameInput->SetText("");
        passwordInput->SetText("");
        return ShowLogin({"Authentication failed.", Message::Type::Error});
    }
    engine::LogWarning("Unhandled login response with status: " + status);
    ShowLogin({"Unhandled response from server.", Message::Type::Error});
}

void ContentSavedData::ResetLogin() {
    usernameInput->SetText("");
    passwordInput->SetText("");
    loginInfo->SetText("");
}

engine::Routine ContentSavedData::HideLogin() {
    co_await engine::RealSeconds(0.5f);
    ResetLogin();
    loginForm->SetActive(false);
}

}  // namespace services
