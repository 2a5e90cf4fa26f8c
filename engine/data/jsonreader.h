#pragma once
// Reads the fields of a type out of a JSON object. Records use it as it is; scene files also resolve paths to objects.
//
// A prefab's object and what an instance of it changes are layers of one text: a value is read from the highest layer
// that has it, a record from all of them together. A member "needs+" grows the list "needs" of the layers below.

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/fields.h"
#include "engine/data/json.h"

namespace engine {

class JsonReader : public FieldList {
public:
    // Names that are not fields of what is read are reported only when `strict`.
    explicit JsonReader(bool strict) : strict(strict) {}
    void Begin(const Json& object);                                     // whose fields are read next
    void AddBelow(const Json& object);                                  // its next lower layer
    void ReportUnknown(std::initializer_list<std::string_view> known);  // after they were read

    bool IsReading() const override { return true; }

protected:
    virtual void Problem(const std::string& text) = 0;  // begins with the place: "items[2].price: ..."
    virtual Object* FindObject(const std::string& path,
                               const RefKind& kind);  // null, after a Problem, if there is none
    std::string Place(std::string_view text) const;   // "items[2].price: text"
    // Of the present value; 0: the highest.
    int LayerOfValue() const { return blamed.value_or(views[levels.back().first].layer); }

    void Event(WiredCalls& event) override;

private:
    struct View {
        const Json* value;
        int layer;
    };
    struct Level {
        std::size_t first, count;    // of its views, the highest layer first
        const char* name = nullptr;  // of a member
        std::size_t index = 0;       // of an item
    };
    const Json& Now() const { return *views[levels.back().first].value; }
    std::span<const View> ViewsOf(const Level& level) const {
        return std::span(views).subspan(level.first, level.count);
    }
    bool HasLists() const;
    void LeaveLevel();
    bool Expect(bool fits, const char* what);
    OperationArgument ReadArgument(const Json& value, const WiredCalls::Call& call);
    Ref<Object> ReadTarget(const Json& value, const RefKind& kind);

    bool Enter(const char* name) override;
    void Leave() override { LeaveLevel(); }
    void Value(bool& value) override;
    void Value(std::int64_t& value) override;
    void Value(float& value) override;
    void Value(double& value) override;
    void Value(std::string& value) override;
    void Enumeration(std::int64_t& value, const EnumTable& names) override;
    void Numbers(float* values, int count, const char* const* names) override;
    void Reference(Ref<Object>& target, const RefKind& kind) override;
    void BeginRecord() override;
    void EndRecord() override;
    std::size_t BeginList(std::size_t size) override;
    void Item(std::size_t index) override;
    void EndList() override { LeaveLevel(); }
    std::size_t BeginMap(std::size_t size) override;
    void Key(std::size_t index, std::string& key) override;
    void EndMap() override { LeaveLevel(); }
    bool Optional(bool present) override;
    void OutOfRange() override;

    std::vector<Level> levels;
    std::vector<View> views;  // of all levels
    bool strict;
    bool grows = false;                 // a list of the object read
    std::optional<int> blamed;          // layer of a member that is no field
    std::vector<std::string_view> met;  // names of the fields of all open records
    std::vector<std::size_t> records;   // where each one begins in `met`
};

// A place or scale as an author writes it. False, and nothing is touched, when it is none.
bool ReadVector(const Json& json, Vec3& value);

}  // namespace engine
