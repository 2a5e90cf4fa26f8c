// Links are sent by anybody: what they hold must fit, or it counts as nothing.

#include <gmock/gmock.h>

#include "services/base/deeplinkingmanager.h"
#include "tests/bench/game.h"

using namespace services;

namespace {

struct Answers : engine::Component, DeepLinkRoutes {
    // Bone is 1 and Bed is 4, so "Bone,Bed" combines to 5, which is All. The value 3 has no name
    // and falls back to 0, Ball.
    ENGINE_NESTED_ENUM(Toy, Ball, Bone, Bed = 4, All = 5)
    std::string heard;

    void Take(int number, float share, bool on, Toy toy, const std::vector<int>& list) {
        heard = engine::Format("{} {} {} {}", number, share, on, engine::ToString(toy));
        for (const int item : list) heard += " " + std::to_string(item);
    }
    void ListRoutes(DeepLinkRouteList& routes) override {
        // The entries the tests add are spelled "Test" and "HERE" or in small letters, so case
        // must not matter, nor the slashes around "take".
        routes.Address("test", "here");
        routes.Add("/take/", {"number", "share", "on", "toy", "list"}, this, &Answers::Take);
    }
};

}  // namespace

TEST(DeepLinks, ConvertTheirValues) {
    Game game("DogRoom");
    game.Run(1s);
    auto& config = *engine::Assets::Load<DeepLinkConfigObject>("DeepLinks");
    config.platformDeepLinkData[0].deepLinks.push_back({true, "Test", "HERE", "take"});
    auto& answers = engine::GameObject::Create("Answers").Add<Answers>();
    DeepLinkingManager& links = *DeepLinkingManager::Instance();
    links.RegisterController(&answers);
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
    // A value left out becomes zero, false or an empty list without an error. A wrong one does so
    // too but is reported: the fourth query has five of them, as "on=1" is no truth value and one
    // gap spoils the whole list. The fifth has two, which makes seven.
    const std::pair<const char*, const char*> cases[] = {
        {"number=-7&share=0.5&on=TRUE&toy=Bone&list=1;2;3", "-7 0.5 true Bone 1 2 3"},
        {"toy=4&list=5", "0 0.0 false Bed 5"},
        {"toy=Bone%2CBed", "0 0.0 false All"},
        {"number=1e300&share=x&on=1&toy=3&list=1;;2", "0 0.0 false Ball"},
        {"number=99999999999&toy=Cat", "0 0.0 false Ball"}};
    for (const auto& [query, heard] : cases) {
        links.OnDeepLinkActivated(std::string("test://here/take?") + query);
        EXPECT_EQ(answers.heard, heard) << query;
    }
    EXPECT_EQ(game.TakeErrors().size(), 7u) << "one for each wrong value";
}

TEST(DeepLinks, ReachWhoIsThereNow) {
    Game game("DogRoom");
    game.Run(1s);
    engine::Assets::Load<DeepLinkConfigObject>("DeepLinks")
        ->platformDeepLinkData[0]
        .deepLinks.push_back({true, "test", "here", "take"});
    DeepLinkingManager& links = *DeepLinkingManager::Instance();
    for (int i = 1; i <= 3; ++i) {
        auto& answers = engine::GameObject::Create("Answers").Add<Answers>();
        links.RegisterController(&answers);
        links.OnDeepLinkActivated("test://here/take?number=" + std::to_string(i));
        EXPECT_EQ(answers.heard, std::to_string(i) + " 0.0 false Ball");
        // The next round must reach its own new component, not this one. After the last round the
        // link finds nobody, which is no error.
        answers.object().Destroy();
        game.Frame();
    }
    links.OnDeepLinkActivated("test://here/take?number=4");
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}
