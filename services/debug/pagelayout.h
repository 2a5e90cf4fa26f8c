#pragma once
// Puts the pages of the testers' console together: plain boxes, texts, buttons and fields in columns and rows. Sizes
// are canvas units.

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/gameobject.h"
#include "engine/core/math.h"

namespace engine {
class Button;
class Dropdown;
class Label;
class ScrollRect;
class Slider;
class TextField;
}  // namespace engine

namespace services::layout {

inline constexpr engine::Color kWhite{1, 1, 1, 1}, kGray{0.5f, 0.5f, 0.5f, 1}, kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1};
inline constexpr engine::Color kYellow{1, 0.92156863f, 0.015686275f, 1};
inline constexpr engine::Color kPageColor{0.09f, 0.11f, 0.15f, 0.95f}, kRowColor{0.17f, 0.2f, 0.27f, 1};
inline constexpr float kLine = 44;  // the height of all that is touched

// A canvas of its own over the game: the higher the order, the further in front.
engine::GameObject& Screen(const std::string& name, int sortingOrder, engine::GameObject* parent = nullptr);

// Fills its parent but for a border.
engine::GameObject& Area(engine::GameObject& parent, const std::string& name, engine::Vec2 lowerLeft = {0, 0},
                         engine::Vec2 upperRight = {0, 0});
void Paint(engine::GameObject& area, engine::Color color);

// Both lay out what is added to them: a column gives its width to all, a row keeps their sizes.
engine::GameObject& Column(engine::GameObject& parent, const std::string& name);  // as high as its content, at the top
engine::GameObject& Row(engine::GameObject& parent, float height = kLine);
engine::ScrollRect& List(engine::GameObject& area);  // its content is a column

// Keeps the end of a list in view while rows come, unless somebody reads further up.
class ListEnd {
public:
    void RowComes(const engine::ScrollRect& list);  // before it is added
    void Show();
    void Update(engine::ScrollRect& list);  // every frame

private:
    int frames = 0;  // rows take some until they have their height
};

engine::Label& Text(engine::GameObject& parent, const std::string& text, float width = 0, float size = 17);
engine::Label& Paragraph(engine::GameObject& column, const std::string& text);  // as high as its lines
engine::Button& Button(engine::GameObject& parent, const std::string& text, float width, std::function<void()> pressed);
engine::TextField& Field(engine::GameObject& parent, const std::string& hint, float width);
engine::Slider& Slider(engine::GameObject& parent, float width);
engine::Dropdown& Picker(engine::GameObject& parent, std::vector<std::string> options, float width,
                         bool opensUpwards = false);

std::optional<float> NumberIn(std::string_view text);  // what a tester typed; none for anything but a plain number

std::string ToShortText(double number);                 // two decimals at most
std::string ToText(const char* pattern, float number);  // as printf does

engine::Label& LabelOf(const engine::Button& button);
void SetBackground(const engine::Button& button, engine::Color color);

}  // namespace services::layout
