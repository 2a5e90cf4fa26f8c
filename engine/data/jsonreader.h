#pragma once
// Reads the fields of a type out of a JSON object. Records use it as it is; scene files also resolve paths to objects.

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
    void ReportUnknown(std::initializer_list<std::string_view> known);  // after they were read

    bool IsReading() const override { return true; }

protected:
    virtual void Problem(const std::string& text) = 0;  // begins with the place: "items[2].price: ..."
    virtual Object* FindObject(const std::string& path, const RefKind& kind);  // null, after a Problem, if there is none
    std::string Place(std::string_view text) const;     // "items[2].price: text"

    void Event(WiredCalls& event) override;

private:
    struct Level {
        const Json* value;
        const char* name = nullptr;  // of a member
        std::size_t index = 0;       // of an item
    };
    const Json& Now() const { return *levels.back().value; }
    bool Expect(bool fits, const char* what);
    OperationArgument ReadArgument(const Json& value, const WiredCalls::Call& call);

    bool Enter(const char* name) override;
    void Leave() override { levels.pop_back(); }
    void Value(bool& value) override;
    void Value(std::int64_t& value) override;
    void Value(float& value) override;
    void Value(double& value) override;
    void Value(std::string& value) override;
    void Enumeration(std::int64_t& value, const EnumTable* names) override;
    void Numbers(float* values, int count, const char* const* names) override;
    void Reference(Ref<Object>& target, const RefKind& kind) override;
    void BeginRecord() override;
    void EndRecord() override;
    std::size_t BeginList(std::size_t size) override;
    void Item(std::size_t index) override;
    void EndList() override { levels.pop_back(); }
    std::size_t BeginMap(std::size_t size) override;
    void Key(std::size_t index, std::string& key) override;
    void EndMap() override { levels.pop_back(); }
    bool Optional(bool present) override;

    std::vector<Level> levels;
    bool strict;
    std::vector<std::string_view> met;   // names of the fields of all open records
    std::vector<std::size_t> records;    // where each one begins in `met`
};

}  // namespace engine
