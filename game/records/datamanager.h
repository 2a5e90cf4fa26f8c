#pragma once
// The record files of the game: one record under one key is one file, Data/<record type>/<key>.data in the player's
// folder. Where none was saved yet, a default shipped with the game, defaults/<record type>/<key>.json, takes its
// place.
//
// A record type has `static constexpr const char* kRecord` and Fields. The file holds the record's JSON text wrapped as
// a single string in the binary serialization format [MS-NRBF]. A file that cannot be read is reported, set aside and
// counts as missing.
//
// Saved records wait for Commit, which makes all of them valid together; whoever loads one gets what was saved last.

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/fields.h"

namespace game {

class DataManager {
public:
    template <class T>
    static void SaveData(std::string_view key, const T& record) {
        Save(T::kRecord, key, [&](engine::FieldList& f) { const_cast<T&>(record).Fields(f); });
    }
    template <class T>
    static std::optional<T> LoadData(std::string_view key) {
        std::optional<T> record;
        const bool loaded = Load(T::kRecord, key, [&](engine::FieldList& f) { record.emplace().Fields(f); });
        return loaded ? std::move(record) : std::nullopt;
    }
    template <class T>
    static int GetEntriesCount() {  // keys under which the player's folder holds a record of this type
        return CountEntries(T::kRecord);
    }

    static void Commit();  // only between whole actions of the game

    static std::string Wrap(std::string_view text);                    // [MS-NRBF]
    static std::optional<std::string> Unwrap(std::string_view bytes);  // none if it holds no string

private:
    using Visit = std::function<void(engine::FieldList&)>;
    static void Save(const char* type, std::string_view key, const Visit& visit);
    static bool Load(const char* type, std::string_view key, const Visit& visit);
    static int CountEntries(const char* type);
};

}  // namespace game
