/*
 * Gives a test its own temporary home and a simulated clock, then starts the saved data, the
 * configuration and the ads in that order. Time passes only through Frame and Run, so long waits
 * cost nothing and come out the same each time. The destructor waits for pending work before it
 * resets the statics and removes the folder.
 */
#pragma once
// The services without a game: a configuration of the test's own, and frames that only they see.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/files.h"
#include "engine/data/preferences.h"
#include "engine/net/tasks.h"
#include "services/ads/adservice.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "services/base/saveddata.h"

class Services : public testing::Test {
protected:
    Services() {
        // mkdtemp writes the final name over the six X, so it needs a string that can be changed.
        std::string name = (std::filesystem::temp_directory_path() / "ads-XXXXXX").string();
        home = mkdtemp(name.data());
        engine::SetFolders({home / "private", home / "shipped", home / "preferences"});
        engine::Time::Simulate(true);
    }
    ~Services() override {
        // Saving and tasks have to finish first: they may still use the folder or the statics that
        // the lines below take away.
        engine::Preferences::Save();
        engine::FinishSaving();
        engine::Tasks::Finish();
        engine::AppStaticBase::ResetAll();
        std::filesystem::remove_all(home);
    }

    void Start(const std::string& config) {
        std::filesystem::create_directories(home / "private");
        // The stream is a temporary that closes at the end of this line, so the text is in the
        // file before AppConfig looks for it.
        std::ofstream(home / "private/app_config.json") << config;
        services::SavedData::Init();
        services::AppConfig::Init();
        services::AdServices::Init();
        Run(0.3);  // the configuration arrives, is read, the ads are loaded
    }

    void Frame(double seconds = 0.1) {
        // The clock moves first, then finished tasks hand over their results, so both updates see
        // them in the same frame.
        engine::Time::BeginFrame(seconds);
        engine::Tasks::Deliver();
        services::AppConfig::Update();
        services::AdServices::Update();
    }
    void Run(double seconds) {
        // The margin absorbs rounding: ten steps of 0.1 add up to slightly less than 1, and Run(1)
        // would otherwise take an eleventh frame.
        for (double time = 0; time < seconds - 0.01; time += 0.1) Frame();
    }

    std::filesystem::path home;
};
