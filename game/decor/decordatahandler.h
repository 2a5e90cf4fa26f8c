#pragma once
// Which theme each object shows and which ones the player owns. Every scene with things to decorate has one; its record
// is loaded with the first question.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "game/records/theme.h"
#include "game/shell/monosingleton.h"

namespace game {

class DecorDataContainerSO;

// Saved under "unlocked_decoratables". Objects without an entry show the default theme, which everybody owns.
class DecoratablesData {
public:
    static constexpr const char* kRecord = "DecoratablesData";

    void UpdateDecoratableData(const std::string& id, const std::string& name, Theme theme);  // selects and owns it
    void UpdateUnlockedDecoratableData(const std::string& id, const std::string& name, Theme theme);  // only owns it
    bool HasThemeUnlocked(std::string_view id, Theme theme) const;
    Theme GetSelectedTheme(std::string_view id) const;
    void Fields(engine::FieldList& f);

private:
    struct DecoratableSaveData {
        std::string id, name;
        Theme selectedTheme = Theme::Default;
        std::vector<Theme> unlockedThemes;
        void Fields(engine::FieldList& f);
    };
    const DecoratableSaveData* GetData(std::string_view id) const;
    DecoratableSaveData& Own(const std::string& id, const std::string& name, Theme theme);

    std::vector<DecoratableSaveData> decoratablesData;
};

class DecorDataHandler : public MonoSingleton<DecorDataHandler> {
public:
    static inline engine::AppEvent<> OnNotificationStateChanged;  // a theme is new, or has been seen

    Theme GetSelectedTheme(std::string_view id) { return GetUnlockedDecoratables().GetSelectedTheme(id); }
    bool IsThemeUnlocked(std::string_view id, Theme theme);
    void UpdateDecoratableData(const DecorDataContainerSO& item, Theme theme);
    void UnlockTheme(const DecorDataContainerSO& item, Theme theme);  // as a present
    // Something that is there and does not have its first other theme yet; null when there is nothing left.
    const DecorDataContainerSO* GetRandomLockedDecor();
    DecoratablesData& GetUnlockedDecoratables();

    void Created() override;

private:
    std::optional<DecoratablesData> unlockedDecoratables;  // once it was asked for
};

}  // namespace game
