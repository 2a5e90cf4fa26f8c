/*
 * Lists the tests held by AppConfig as rows whose buttons hand a test and a variant to
 * ABTesting::Assign, under a head that shows the present ids and takes typed ones. Init has to run
 * before the first Update, which uses the labels and fields it creates. The rows are built when
 * the config is loaded and built anew whenever its state becomes Loaded again.
 */
#include "services/debug/contentab.h"

#include <cstdio>

#include "engine/core/log.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "engine/ui/textfield.h"
#include "services/base/abtesting.h"
#include "services/base/appconfig.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

constexpr float kLabelWidth = 760, kButton = 110;

// The share is kept as a fraction: 0.125 is shown as 12.50%.
std::string TitleOf(const AppConfigABTest& test) {
    char percentage[32];
    std::snprintf(percentage, sizeof percentage, "%.2f%%", test.percentage * 100);
    return engine::Format("Test {}   countries: {}   share: {}   variants: {}", test.test_id, test.enabled_countries,
                          percentage, test.variants.size());
}

}  // namespace

void ContentAB::Init() {
    engine::GameObject& head = layout::Column(layout::Area(object(), "Head", {4, 4}, {4, 4}), "Column");
    engine::GameObject& row = layout::Row(head);
    current = &layout::Text(row, "", 360);
    customTest = &layout::Field(row, "test", 150);
    customVariant = &layout::Field(row, "variant", 150);
    customTest->content = customVariant->content = engine::TextContent::Integer;
    customAssign = &layout::Button(row, "Assign", kButton, [this] { AssignCustomTest(); });
    content = &layout::List(layout::Area(object(), "List", {4, 4}, {4, layout::kLine + 10}));

    // The config may have been loaded before this page existed, and then no change of state would
    // fill the list.
    if (AppConfig::GetState() == AppConfig::State::Loaded) InitEntries();
    AppConfig::OnStateChanged().Add(this, [this](AppConfig::State state) {
        if (state == AppConfig::State::Loaded) InitEntries();
    });
}

void ContentAB::Update() {
    current->SetText(engine::Format("Current test: {}   variant: {}", ABTesting::TestId(), ABTesting::VariantId()));
    customAssign->SetInteractable(!customTest->Text().empty() && !customVariant->Text().empty());
}

void ContentAB::InitEntries() {
    for (engine::GameObject* row : content->content->object().Children()) row->Destroy();
    if (!AppConfig::Data()) return;
    for (const AppConfigABTest& test : AppConfig::Data()->settings.ab_tests.tests) AddTest(test);
}

void ContentAB::AddTest(const AppConfigABTest& test) {
    engine::GameObject& list = content->content->object();
    engine::GameObject& row = layout::Row(list);
    layout::Text(row, TitleOf(test), kLabelWidth);
    if (test.variants.empty()) {
        // A test without variants has nothing to unfold, so it is assigned from its own row as
        // variant 0 with empty parameters.
        layout::Button(row, "Assign", kButton, [id = test.test_id] { ABTesting::Assign(id, 0, ""); });
        return;
    }
    engine::GameObject& variants = layout::Column(list, "Variants");
    variants.SetActive(false);
    for (const AppConfigABTestVariant& variant : test.variants) {
        engine::GameObject& line = layout::Row(variants);
        layout::Text(line, engine::Format("      Variant {}", variant.variant_id), kLabelWidth);
        // The variant is copied into the handler, so a click doesn't depend on the config's data
        // still being in place.
        layout::Button(line, "Assign", kButton,
                       [id = test.test_id, variant] { ABTesting::Assign(id, variant.variant_id, variant.parameters); });
    }
    // The handler needs the button itself, so it is added after creation. Both captured objects
    // sit in the same list and go together in InitEntries.
    engine::Button& expand = layout::Button(row, "+", kButton, {});
    expand.onClick.Add(this, [&expand, &variants] {
        variants.SetActive(!variants.IsActive());
        layout::LabelOf(expand).SetText(variants.IsActive() ? "-" : "+");
        layout::SetBackground(expand, variants.IsActive() ? layout::kGray : layout::kWhite);
    });
}

void ContentAB::AssignCustomTest() {
    // Text that isn't empty enables the button but may still be no number; then both fields keep
    // what was typed.
    const auto test = engine::ReadNumber<int>(customTest->Text()),
               variant = engine::ReadNumber<int>(customVariant->Text());
    if (!test || !variant) return;
    customTest->SetText("");
    customVariant->SetText("");
    ABTesting::Assign(*test, *variant, "");
}

}  // namespace services
