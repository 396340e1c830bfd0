#pragma once
// Local stand-ins for the outside services, so that the whole game can be played anywhere.
// - Remote values come from config/remote.json in the assets and from remote.json beside the save, which wins.
// - Ads fill the screen and pay. The remote value LOCAL_ADS chooses how they go, by a name of AdOutcome.
// - Analytics and attribution write JSON lines beside the save.
#include "engine/services/services.h"

Services LocalServices(const std::string& folder);  // where the save lies; "": nothing is read or written there

enum class AdOutcome { Fills, NoFill, FailsToShow, ClosedEarly };
void SetAdOutcome(std::optional<AdOutcome> outcome);  // for tests; none: as the remote value says

void CallLater(std::function<void()> call);  // in the next frame

// A service's call to its listener, who may not listen, and who may destroy the service meanwhile.
template <class Call, class... A>
void Tell(Call call, A&&... args) {
  if (call) call(std::forward<A>(args)...);
}

std::unique_ptr<RemoteValues> LocalRemoteValues(const std::string& folder);
std::unique_ptr<Analytics> LocalAnalytics(const std::string& folder);
std::unique_ptr<Attribution> LocalAttribution(const std::string& folder);
std::unique_ptr<DirectAds> LocalDirectAds();
std::unique_ptr<AdMediation> LocalMediation();
std::unique_ptr<NativeAds> LocalNativeAds();
