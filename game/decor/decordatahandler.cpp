#include "game/decor/decordatahandler.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/decor/decordatacontainer.h"
#include "game/shell/datahandler.h"

namespace game {

static constexpr const char* SAVE_DATA_KEY = "unlocked_decoratables";

const DecoratablesData::DecoratableSaveData* DecoratablesData::GetData(std::string_view id) const {
    auto found = std::ranges::find(decoratablesData, id, &DecoratableSaveData::id);
    return found == decoratablesData.end() ? nullptr : &*found;
}

void DecoratablesData::UpdateDecoratableData(const std::string& id, const std::string& name, Theme theme) {
    if (!GetData(id)) decoratablesData.push_back({id, name, theme, {}});
    auto& data = const_cast<DecoratableSaveData&>(*GetData(id));
    data.selectedTheme = theme;
    if (!HasThemeUnlocked(id, theme)) data.unlockedThemes.push_back(theme);
}

bool DecoratablesData::HasThemeUnlocked(std::string_view id, Theme theme) const {
    const DecoratableSaveData* data = GetData(id);
    return data && std::ranges::find(data->unlockedThemes, theme) != data->unlockedThemes.end();
}

Theme DecoratablesData::GetSelectedTheme(std::string_view id) const {
    const DecoratableSaveData* data = GetData(id);
    return data ? data->selectedTheme : Theme::Default;
}

void DecoratablesData::DecoratableSaveData::Fields(engine::FieldList& f) {
    f("id", id);
    f("name", name);
    f("selectedTheme", selectedTheme);
    f("unlockedThemes", unlockedThemes);
}

void DecoratablesData::Fields(engine::FieldList& f) {
    f("decoratablesData", decoratablesData);
}

void DecorDataHandler::Created() {
    MonoSingleton::Created();
    DataHandler::OnSave(SaveStep::Decor).Add(this, [this] {
        DataManager::SaveData(SAVE_DATA_KEY, GetUnlockedDecoratables());
    });
}

DecoratablesData& DecorDataHandler::GetUnlockedDecoratables() {
    if (!initialized)
        unlockedDecoratables = DataManager::LoadData<DecoratablesData>(SAVE_DATA_KEY).value_or(DecoratablesData());
    initialized = true;
    return unlockedDecoratables;
}

bool DecorDataHandler::IsThemeUnlocked(std::string_view id, Theme theme) {
    return theme == Theme::Default || GetUnlockedDecoratables().HasThemeUnlocked(id, theme);
}

void DecorDataHandler::UpdateDecoratableData(const DecorDataContainerSO& item, Theme theme) {
    GetUnlockedDecoratables().UpdateDecoratableData(item.Id(), item.name, theme);
}

}  // namespace game
