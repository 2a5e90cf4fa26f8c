#pragma once
// Records (types with a Fields operation) as JSON text and back.
//
// Written: one member per field in declared order, no indentation, enumerations as numbers. References to assets are
// written by name, those to living objects as null. Read: unknown members are ignored, missing ones keep their value.

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace engine {

class Json;

std::string WriteRecord(const std::function<void(FieldList&)>& fields, bool indented = false);

// False, and nothing is touched, when the text is no JSON object. A member of a wrong kind keeps its value; `problem`
// tells the first one or what is wrong with the text, and stays empty when all is well.
bool ReadRecord(std::string_view text, const std::function<void(FieldList&)>& fields, std::string* problem = nullptr);
void ReadRecord(const Json& object, const std::function<void(FieldList&)>& fields, std::string* problem = nullptr);

template <class T>
std::string ToJson(const T& record, bool indented = false) {
    return WriteRecord([&](FieldList& f) { const_cast<T&>(record).Fields(f); }, indented);
}
template <class T>
bool FromJson(std::string_view text, T& record, std::string* problem = nullptr) {
    return ReadRecord(
        text, [&](FieldList& f) { record.Fields(f); }, problem);
}

}  // namespace engine
