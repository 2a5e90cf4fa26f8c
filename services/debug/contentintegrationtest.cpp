/*
 * Keeps an entry for each test and shows it as a row that unfolds from its first line to its full
 * text when pressed. Results arrive through UpdateTestResult, which marks the console's tab, finds
 * or adds the entry and redraws it; UpdateTimer writes the status above the list. Both do nothing
 * while takesResults is off, which the pause button switches. LateUpdate then fits the height of
 * the rows to their text.
 */
#include "services/debug/contentintegrationtest.h"

#include <algorithm>
#include <array>
#include <cstdio>

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "services/debug/console.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

constexpr const char* kTab = "Integration tests";
constexpr float kEntryMargin = 10;
// Indexed by the number of IntegrationTest::Result, so the order must follow that enum; at throws
// std::out_of_range for a number past 2.
constexpr std::array kColors{"#00FF00FF", "#FFEB04FF", "#FF0000FF"};  // by result

std::string GetFullText(const IntegrationTest::Results& results) {
    std::string text;
    for (const IntegrationTestResult& line : results)
        text +=
            std::string("<color=") + kColors.at(static_cast<std::size_t>(line.result)) + ">" + line.text + "</color>\n";
    return text;
}

}  // namespace

void ContentIntegrationTest::Init(Console& owner) {
    console = &owner;
    engine::GameObject& head = layout::Column(layout::Area(object(), "Head", {4, 4}, {4, 4}), "Column");
    engine::GameObject& row = layout::Row(head);
    pause = &layout::Button(row, "Pause", 170, [this] {
        takesResults = !takesResults;
        layout::LabelOf(*pause).SetText(takesResults ? "Pause" : "Continue");
    });
    layout::Button(row, "Clear Warning", 170, [this] { console->ClearWarning(kTab); });
    status = &layout::Text(row, "", 600);
    scrollRect = &layout::List(layout::Area(object(), "List", {4, 4}, {4, layout::kLine + 10}));
}

void ContentIntegrationTest::UpdateTestResult(const IntegrationTest::Results& results) {
    if (!takesResults || results.empty()) return;
    // The first result stands for the whole test, so it alone decides how the tab is marked.
    if (results[0].result == IntegrationTest::Result::Warning) console->ShowWarning(kTab, layout::kYellow, false);
    if (results[0].result == IntegrationTest::Result::Failed) console->ShowWarning(kTab, layout::kRed, true);
    end.RowComes(*scrollRect);
    // The stored name carries a colour tag around the text, so it is searched, not compared. A
    // test that turned from yellow to green is thus found again and its entry replaced.
    const auto known = std::ranges::find_if(
        entries, [&](const Entry& entry) { return entry.testName.find(results[0].text) != std::string::npos; });
    const std::size_t index = known != entries.end() ? static_cast<std::size_t>(known - entries.begin()) : AddEntry();
    entries[index].fullText = GetFullText(results);
    entries[index].testName = entries[index].fullText.substr(0, entries[index].fullText.find('\n'));
    ShowEntry(index);
}

void ContentIntegrationTest::Enabled() {
    end.Show();
}
void ContentIntegrationTest::Update() {
    end.Update(*scrollRect);
}

std::size_t ContentIntegrationTest::AddEntry() {
    const std::size_t index = entries.size();
    // The handler keeps the index because adding entries can move them in memory. Entries are
    // never removed, so the index stays right.
    engine::Button& button = layout::Button(scrollRect->content->object(), "", 0, [this, index] {
        entries[index].showFull = !entries[index].showFull;
        ShowEntry(index);
    });
    layout::SetBackground(button, layout::kRowColor);
    engine::Label& label = layout::LabelOf(button);
    label.style.align = engine::TextAlign::Left;
    label.shrinkToFit = false;
    label.color = layout::kWhite;
    entries.push_back({.label = &label});
    return index;
}

void ContentIntegrationTest::ShowEntry(std::size_t index) {
    const Entry& entry = entries[index];
    entry.label->SetText(entry.showFull ? entry.fullText : entry.testName);
}

// Measured from the label's present text, so rows follow both new results and unfolding. A
// preferred height of 90 gives 100 if that is more than kLine, and the height is set only when it
// differs.
void ContentIntegrationTest::LateUpdate() {
    for (const Entry& entry : entries) {
        const float height = std::max(layout::kLine, entry.label->PreferredSize().y + kEntryMargin);
        auto& row = engine::MakeRect(*entry.label->object().Parent());
        if (row.Size().y != height) row.SetHeight(height);
    }
}

// From -1 downwards the tests are done and the tab's error is cleared; a greater number is a
// waiting time, 2.5 being shown as 2.50.
void ContentIntegrationTest::UpdateTimer(double seconds) {
    if (!takesResults) return;
    if (seconds <= -1) {
        status->SetText("All integration tests passed");
        return console->ClearError(kTab);
    }
    char text[64];
    std::snprintf(text, sizeof text, "Time till next attempt: %.2f", seconds);
    status->SetText(text);
}

}  // namespace services
