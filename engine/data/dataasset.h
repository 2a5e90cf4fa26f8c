#pragma once
// Authored data that scenes and code share: content/data/GameSettings.json = {"type": "GameSettings", fields...}.
//
//   class GameSettings : public DataAsset { public: std::vector<PetEntry> pets; void Fields(FieldList& f) override; };
//   AddData<GameSettings>("GameSettings");                                 // in types.cpp
//   Ref<GameSettings> settings = Assets::Load<GameSettings>("GameSettings");
//
// One object serves all who load the same name: nobody changes it.

#include <string_view>

#include "engine/core/asset.h"
#include "engine/core/fields.h"

namespace engine {

class DataAsset : public Asset {
public:
    static constexpr const char* kKind = "data";
    virtual void Fields(FieldList&) {}  // call the base's first
};

void AddDataType(std::string_view typeName, DataAsset* (*make)());

template <class T>
void AddData(std::string_view typeName) {
    AddDataType(typeName, []() -> DataAsset* { return new T; });
}

}  // namespace engine
