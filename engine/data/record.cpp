/*
 * Carries records to JSON and back through their `Fields` operation. `RecordWriter` builds a tree
 * as the fields report their values, and `WriteRecord` turns it into text. `RecordReader` leaves
 * the reading to `JsonReader` and adds only where the first problem is kept.
 */
#include "engine/data/record.h"

#include "engine/core/asset.h"
#include "engine/data/jsonreader.h"

namespace engine {

namespace {

// Each value lands in `last`, and whoever encloses it collects it from there: `Leave` for a
// member, the next `Item` or `EndList` for a list. Nested containers stack up in `open`.
class RecordWriter final : public FieldList {
public:
    Json Take(const std::function<void(FieldList&)>& fields) {
        BeginRecord();
        fields(*this);
        EndRecord();
        return std::move(last);
    }
    bool IsReading() const override { return false; }

private:
    // Starts from null, so a field that reports no value is written as null and not as the one
    // before it.
    bool Enter(const char* name) override {
        names.emplace_back(name);
        last = Json();
        return true;
    }
    void Leave() override {
        open.back().value.Append(std::move(names.back()), std::move(last));
        names.pop_back();
    }
    void Value(bool& value) override { last = value; }
    void Value(std::int64_t& value) override { last = value; }
    void Value(float& value) override { last = value; }
    void Value(double& value) override { last = value; }
    void Value(std::string& value) override { last = value; }
    void Enumeration(std::int64_t& value, const EnumTable&) override { last = value; }
    void Numbers(float* values, int count, const char* const* memberNames) override {
        Json numbers{Json::Object()};
        for (int i = 0; i < count; ++i) numbers.Append(memberNames[i], values[i]);
        last = std::move(numbers);
    }
    void Reference(Ref<Object>& target, const RefKind& kind) override {
        // Anything but an asset, and an empty reference, becomes null.
        const Asset* asset = kind.category == RefKind::kAsset ? dynamic_cast<Asset*>(target.Get()) : nullptr;
        last = asset ? Json(asset->name) : Json();
    }
    void Event(WiredCalls&) override { last = Json(); }

    void BeginRecord() override { open.push_back({Json::Object()}); }
    void EndRecord() override { Close(); }
    std::size_t BeginList(std::size_t size) override {
        open.push_back({Json::List()});
        return size;
    }
    void Item(std::size_t) override {
        // An item is complete only when the next begins or the list ends. For 4 and 7, the second
        // `Item` appends 4 and `EndList` appends 7; an empty list never sets `pending`.
        if (std::exchange(open.back().pending, true)) open.back().value.Append(std::move(last));
        last = Json();
    }
    void EndList() override {
        if (open.back().pending) open.back().value.Append(std::move(last));
        Close();
    }
    std::size_t BeginMap(std::size_t size) override {
        open.push_back({Json::Object()});
        return size;
    }
    void Key(std::size_t, std::string& key) override {
        // Closes the member before, as `Item` does, but `Leave` also takes its name off the stack.
        if (std::exchange(open.back().pending, true)) Leave();
        names.push_back(key);
    }
    void EndMap() override {
        if (open.back().pending) Leave();
        Close();
    }
    bool Optional(bool present) override {
        // An absent value stays null; a present one is overwritten by what is written next.
        last = Json();
        return present;
    }

    void Close() {
        // The finished container becomes a value itself, ready for the one around it.
        last = std::move(open.back().value);
        open.pop_back();
    }

    struct Open {
        Json value;
        bool pending = false;  // `last` is its next item or member
    };
    std::vector<Open> open;
    std::vector<std::string> names;
    Json last;  // the value just written
};

class RecordReader final : public JsonReader {
public:
    RecordReader(const Json& object, std::string* problem) : JsonReader(false), problem(problem) { Begin(object); }

private:
    void Problem(const std::string& text) override {
        // Later problems are dropped, so the text must be empty when reading begins.
        if (problem && problem->empty()) *problem = text;
    }
    std::string* problem;
};

}  // namespace

std::string WriteRecord(const std::function<void(FieldList&)>& fields, bool indented) {
    return RecordWriter().Take(fields).Write(indented);
}

// Does not clear `problem`: a text left in it would hide what this read finds.
void ReadRecord(const Json& object, const std::function<void(FieldList&)>& fields, std::string* problem) {
    RecordReader reader(object, problem);
    fields(reader);
}

bool ReadRecord(std::string_view text, const std::function<void(FieldList&)>& fields, std::string* problem) {
    std::string error;
    const Json object = Json::Parse(text, &error);
    if (!object.IsObject()) {
        if (problem) *problem = error.empty() ? "the text is no JSON object" : error;
        return false;
    }
    // Clears what an earlier call left, or the reader would take it for the first problem.
    if (problem) problem->clear();
    ReadRecord(object, fields, problem);
    return true;
}

}  // namespace engine
