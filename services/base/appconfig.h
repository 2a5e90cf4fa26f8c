#pragma once
// The app's remote configuration: downloaded at each start, else the copy kept from the last time, else the built-in
// one. The game runs the same without any of them.

#include <string>
#include <string_view>

#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "engine/data/dataasset.h"
#include "services/base/appconfigdata.h"

namespace services {

class AppConfig {
public:
    ENGINE_NESTED_ENUM(State, Loading, Loaded, Failed, Disabled)

    // Which of the maker's labels publishes the app.
    ENGINE_NESTED_ENUM(Account, Pexoverse, Brindlecove, Quorrel, Saltmoss)

    static State GetState();
    static inline engine::AppEvent<State> OnStateChanged;
    static inline engine::AppEvent<> OnConfigInitialized;  // the document has been applied; the state follows

    static const AppConfigData* Data();  // null until a document has been applied
    static bool UsingEmbeddedConfig();
    static const std::string& ProductionAppId();
    static const std::string& AppId();
    static Account GetAccount();

    static void Init();
    static void Update();  // every frame
    static Account GetCurrentAppAcount(std::string_view bundleId);
};

// The built-in document.
class AppConfigObject : public engine::DataAsset {
public:
    AppConfigData data;
    void Fields(engine::FieldList& f) override;
};

}  // namespace services
