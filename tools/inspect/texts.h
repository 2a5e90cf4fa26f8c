/*
 * Gathers texts by posing as a field list: the constructor hands it to the component, which calls
 * back for its fields. Enter and Leave keep a stack of the open names, and each text is stored as
 * a copy with the innermost one.
 */
#pragma once
// All texts that the fields of a component hold, with the names of their fields.

#include <string>
#include <utility>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/fields.h"

namespace inspect {

class Texts final : public engine::FieldList {
public:
    // The members are ready before this body runs, so the callbacks can already fill them.
    explicit Texts(engine::Component& component) { component.Fields(*this); }
    std::vector<std::pair<std::string, std::string>> all;  // field and text

    bool IsReading() const override { return false; }

private:
    bool Enter(const char* name) override {
        names.emplace_back(name);
        return true;
    }
    void Leave() override { names.pop_back(); }
    void Value(bool&) override {}
    void Value(std::int64_t&) override {}
    void Value(float&) override {}
    void Value(double&) override {}
    // Item and Key add no name, so two texts straight in the list "barkSounds" both come out as
    // "barkSounds".
    void Value(std::string& value) override { all.emplace_back(names.empty() ? "" : names.back(), value); }
    void Enumeration(std::int64_t&, const engine::EnumTable&) override {}
    void Numbers(float*, int, const char* const*) override {}
    void Reference(engine::Ref<engine::Object>&, const engine::RefKind&) override {}
    void Event(engine::WiredCalls&) override {}
    void BeginRecord() override {}
    void EndRecord() override {}
    std::size_t BeginList(std::size_t size) override { return size; }
    void Item(std::size_t) override {}
    void EndList() override {}
    std::size_t BeginMap(std::size_t size) override { return size; }
    // Keys of a map are not gathered, only texts among its values.
    void Key(std::size_t, std::string&) override {}
    void EndMap() override {}
    bool Optional(bool present) override { return present; }

    std::vector<std::string> names;
};

}  // namespace inspect
