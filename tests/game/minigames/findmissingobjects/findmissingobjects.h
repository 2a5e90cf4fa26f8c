#pragma once
// A player of the game of the stolen fruits with a finger: remembers what stood on the table, and taps what is gone.

#include <algorithm>
#include <map>

#include "engine/core/random.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "game/minigames/findmissingobjects/droppeditem.h"
#include "game/minigames/findmissingobjects/initialitem.h"
#include "game/minigames/findmissingobjects/levelmanager.h"
#include "game/minigames/findmissingobjects/stage.h"
#include "tests/bench/game.h"

class MissingPlayer {
public:
    using Pictures = std::vector<std::string>;  // in the order of the alphabet

    explicit MissingPlayer(Bench& bench) : game(bench) {}

    void PlayLevel() {
        while (WatchTheft()) TakeBack();
    }
    void TakeBack() {
        for (const std::string& picture : Missing()) {
            TapOn(picture);
            game.Run(400ms);
        }
    }

    // Up to the search in the bread box. False: there is no other stage, the level is won.
    bool WatchTheft() {
        game.RunUntil([this] { return !IsSearching(); });
        bool begun = false;
        game.RunUntil(
            [this, &begun] {
                begun |= game.Find("/Kitchen/HandTarget/Reach").IsActive();
                if (!begun) onTable = Shown<game::findmissingobjects::InitialItem>();
                return IsSearching() || HasWon();
            },
            60s);
        game.Run(1s);
        return IsSearching();
    }
    const Pictures& OnTable() const { return onTable; }  // before the theft
    Pictures Missing() {
        Pictures missing;
        std::ranges::set_difference(onTable, Shown<game::findmissingobjects::InitialItem>(),
                                    std::back_inserter(missing));
        return missing;
    }
    bool HasWon() { return game.Find("/Game/Panels/Win").IsActive(); }
    bool IsSearching() { return game.Find("/Interface/Raccoon").IsActiveInHierarchy(); }

    void TapOn(const std::string& picture) { game.Tap(PlaceOf(picture)); }
    // Something that was not stolen and was not tapped yet.
    void TapWrong() {
        const Pictures missing = Missing();
        for (const std::string& picture : Shown<game::findmissingobjects::DroppedItem>())
            if (!std::ranges::binary_search(missing, picture) && !tappedWrong[picture]++) return TapOn(picture);
    }

private:
    template <class T>
    Pictures Shown() {
        Pictures pictures;
        for (const T* item : engine::World::FindAll<T>()) pictures.push_back(item->GetSprite()->name);
        std::ranges::sort(pictures);
        return pictures;
    }
    engine::Vec2 PlaceOf(const std::string& picture) {
        for (const auto* item : engine::World::FindAll<game::findmissingobjects::DroppedItem>())
            if (item->GetSprite()->name == picture)
                return engine::Vec2(engine::Camera::Main()->WorldToScreen(item->object().Position()));
        throw std::runtime_error("there is no " + picture);
    }

    Bench& game;
    Pictures onTable;
    std::map<std::string, int> tappedWrong;
};
