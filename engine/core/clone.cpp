// Copies of templates. The fields of every component are written to a tape in memory and read back into the copy, with
// references into the template turned to the copy.

#include <bit>
#include <unordered_map>

#include "engine/core/fields.h"
#include "engine/core/lifecycle.h"
#include "engine/core/world.h"

namespace engine {

namespace {

// Three streams without names, types or separators: a value is known by its position alone, so
// writer and reader must visit the same fields in the same order. A list of the floats 1 and 2
// becomes the numbers 2, 0x3F800000, 0x40000000.
struct Tape {
    std::vector<std::uint64_t> numbers;
    std::vector<std::string> texts;
    std::vector<std::vector<WiredCalls::Call>> events;
};

class TapeWriter final : public FieldList {
public:
    explicit TapeWriter(Tape& tape) : tape(tape) {}
    bool IsReading() const override { return false; }

private:
    void Put(std::uint64_t value) { tape.numbers.push_back(value); }

    bool Enter(const char*) override { return true; }
    void Leave() override {}
    void Value(bool& value) override { Put(value); }
    void Value(std::int64_t& value) override { Put(static_cast<std::uint64_t>(value)); }
    // Bits rather than a converted number, so fractions, negative zero and NaN come back
    // unchanged.
    void Value(float& value) override { Put(std::bit_cast<std::uint32_t>(value)); }
    void Value(double& value) override { Put(std::bit_cast<std::uint64_t>(value)); }
    void Value(std::string& value) override { tape.texts.push_back(value); }
    void Enumeration(std::int64_t& value, const EnumTable&) override { Value(value); }
    void Numbers(float* values, int count, const char* const*) override {
        for (int i = 0; i < count; ++i) Value(values[i]);
    }
    // Stored as raw bits, which needs Ref<Object> to be trivially copyable and 64 bits wide.
    void Reference(Ref<Object>& target, const RefKind&) override { Put(std::bit_cast<std::uint64_t>(target)); }
    void Event(WiredCalls& event) override { tape.events.push_back(event.calls); }

    void BeginRecord() override {}
    void EndRecord() override {}
    std::size_t BeginList(std::size_t size) override {
        // The size goes before the elements, so the reader knows how many to take.
        Put(size);
        return size;
    }
    void Item(std::size_t) override {}
    void EndList() override {}
    std::size_t BeginMap(std::size_t size) override { return BeginList(size); }
    void Key(std::size_t, std::string& key) override { Value(key); }
    void EndMap() override {}
    bool Optional(bool present) override {
        Put(present);
        return present;
    }

    Tape& tape;
};

struct Copies {
    // Holds game objects and components alike, since a field may refer to either.
    std::unordered_map<const Object*, Object*> of;
    std::vector<std::pair<Component*, Component*>> components;  // original and copy, in file order
};

class TapeReader final : public FieldList {
public:
    TapeReader(Tape& tape, const Copies& copies) : tape(tape), copies(copies) {}
    bool IsReading() const override { return true; }

private:
    std::uint64_t Take() { return tape.numbers[nextNumber++]; }
    // Null and anything outside the template are not in the map, so such a reference is kept and
    // the copy shares its target with the original.
    Ref<Object> Copied(Ref<Object> target) const {
        const auto copy = copies.of.find(target.Get());
        return copy == copies.of.end() ? target : Ref<Object>(copy->second);
    }

    bool Enter(const char*) override { return true; }
    void Leave() override {}
    void Value(bool& value) override { value = Take(); }
    void Value(std::int64_t& value) override { value = static_cast<std::int64_t>(Take()); }
    void Value(float& value) override { value = std::bit_cast<float>(static_cast<std::uint32_t>(Take())); }
    void Value(double& value) override { value = std::bit_cast<double>(Take()); }
    // Moves the text out, so a tape can be read only once.
    void Value(std::string& value) override { value = std::move(tape.texts[nextText++]); }
    void Enumeration(std::int64_t& value, const EnumTable&) override { Value(value); }
    void Numbers(float* values, int count, const char* const*) override {
        for (int i = 0; i < count; ++i) Value(values[i]);
    }
    void Reference(Ref<Object>& target, const RefKind&) override {
        target = Copied(std::bit_cast<Ref<Object>>(Take()));
    }
    void Event(WiredCalls& event) override {
        event.calls = std::move(tape.events[nextEvent++]);
        // Both the target and an object passed as argument are turned: a button wired to a panel
        // inside the template works its own panel in the copy.
        for (WiredCalls::Call& call : event.calls) {
            call.target = Copied(call.target);
            if (auto* argument = std::get_if<Ref<Object>>(&call.argument)) *argument = Copied(*argument);
        }
    }

    void BeginRecord() override {}
    void EndRecord() override {}
    // The size passed in is ignored; the one on the tape decides.
    std::size_t BeginList(std::size_t) override { return Take(); }
    void Item(std::size_t) override {}
    void EndList() override {}
    std::size_t BeginMap(std::size_t) override { return Take(); }
    void Key(std::size_t, std::string& key) override { Value(key); }
    void EndMap() override {}
    bool Optional(bool) override { return Take(); }

    Tape& tape;
    const Copies& copies;
    std::size_t nextNumber = 0, nextText = 0, nextEvent = 0;
};

// Builds the tree with its components but without their fields, and notes each pair in copies. An
// object's components are noted before those of its children, which fixes the order of both tape
// passes.
GameObject& CopyTree(const GameObject& original, GameObject& parent, Copies& copies) {
    GameObject& copy = GameObject::Create(original.name, &parent);
    copies.of[&original] = &copy;
    copy.tag = original.tag;
    copy.layer = original.layer;
    copy.SetLocalPosition(original.LocalPosition());
    copy.SetLocalEuler(original.LocalEuler());
    copy.SetLocalScale(original.LocalScale());
    copy.SetActive(original.IsActive());
    for (Component* component : original.Components()) {
        // IsDestroyed is also true when the owner goes, so a component is left out only if it goes
        // without its object; a template that is itself marked destroyed still yields its
        // components.
        if (component->IsDestroyed() && !original.IsDestroyed()) continue;
        Component& added = copy.Add(component->Type());
        added.SetEnabled(component->IsEnabled());
        copies.of[component] = &added;
        copies.components.emplace_back(component, &added);
    }
    for (const GameObject* child : original.Children())
        if (!child->IsDestroyed() || original.IsDestroyed()) CopyTree(*child, copy, copies);
    return copy;
}

// The whole tree must exist before references can be turned, since the first component may refer
// to the last child. Then all originals are written and all copies read over the same list, so
// each copy finds the values of its own original.
GameObject& CopyOf(const GameObject& source) {
    Copies copies;
    GameObject& copy = CopyTree(source, World::Workshop(), copies);
    Tape tape;
    TapeWriter writer(tape);
    for (const auto& [original, copied] : copies.components) original->Fields(writer);
    TapeReader reader(tape, copies);
    for (const auto& [original, copied] : copies.components) copied->Fields(reader);
    return copy;
}

}  // namespace

GameObject& GameObject::Clone(GameObject* parent) const {
    GameObject& copy = CopyOf(*this);
    // Joins the world only now, when its fields are read and its references point into the copy.
    World::Join(copy, parent);
    return copy;
}

GameObject& GameObject::Clone(Vec3 position, Vec3 euler, GameObject* parent) const {
    GameObject& copy = CopyOf(*this);
    World::Join(copy, parent, WorldPlace{position, euler});
    return copy;
}

}  // namespace engine
