/*
 * Switches between two versions of the purse, starting with the default one, and lets
 * addCoinsButton open getCoinsPanel.
 */
#include "game/wallet/moneypanel.h"

#include "engine/core/fields.h"
#include "engine/ui/button.h"

namespace game {

using namespace engine;

void MoneyPanel::Started() {
    SetupMoneyPanel(MoneyPanelType::Default);
    addCoinsButton->onClick.Add(this, [this] { getCoinsPanel->SetActive(true); });
}

void MoneyPanel::SetupMoneyPanel(MoneyPanelType type) {
    // Both are set on every call, so exactly one is switched on, whichever was shown before.
    moneyPanel->SetActive(type == MoneyPanelType::Default);
    moneyPanelNoAds->SetActive(type == MoneyPanelType::NoButtons);
}

void MoneyPanel::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("moneyPanel", moneyPanel);
    f("moneyPanelNoAds", moneyPanelNoAds);
    f("addCoinsButton", addCoinsButton);
    f("getCoinsPanel", getCoinsPanel);
}

}  // namespace game
