#pragma once
// The five kinds of the maker's own ads. Each starts loads and shows of its kind, and tells its network what the
// library says about them.

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "services/ads/adservice.h"

namespace services {

struct HouseAdKind {
    const char* type;
    const char* word;          // in log lines
    const char* registration;  // of its listener at the library
    const char* callbacks;     // begin so
    void (*load)();
    void (*show)();
    void (*showCached)();                 // from the library's own store
    std::vector<std::string_view> twins;  // types that are loaded and shown together

    static std::span<const HouseAdKind> All();
};

class HouseAd {
public:
    HouseAd(const HouseAdKind& kind, AdService& network) : kind(&kind), network(&network) {}
    std::string_view Type() const { return kind->type; }

    void Listen();
    bool LoadAd(AdData& ad);
    bool ShowAd(AdData& ad);

private:
    bool IsPanel() const { return Type() == AdData::TYPE_PANEL; }
    bool IsStatic() const { return Type() == AdData::TYPE_INTERSTITIAL; }
    void OnEvent(std::string_view event, const std::string& text);
    void OnLoaded();
    void OnOpened();
    void OnClosed();
    void OnNoFill();
    void OnError(const std::string& text);
    void EndShow(bool seen);
    std::optional<ImpressionData> GetImpressionData() const;

    const HouseAdKind* kind;
    AdService* network;
    AdData* lastAdData = nullptr;
    bool completed = false;
};

}  // namespace services
