#pragma once
// An ad service that notes what it is asked for and holds the answers; AdsManager::api leads to it.
//
//   AskedAds* ads = AskedAds::Make();
//   ads->Pay();  // the video was watched
#include "services/ads/ads_manager.h"
#include "services/ads/ads_service.h"

struct AskedAds : IAdsServicce {
  static AskedAds* Make() {
    auto* manager = NewObject("ads")->Add<AdsManager>();
    AdsManager::api = manager;
    auto* service = NewObject("service")->Add<AskedAds>();
    manager->m_ironsource = service->object;
    manager->OnInit();
    return service;
  }

  void Initialize() override {}
  void ShowBanner() override {}
  void HideBanner() override {}
  void LoadInterstitial() override {}
  void ShowInterstitial(const std::string& placement, Action) override { asked += placement; }
  void ShowVideoReward(const std::string& placement, Action doAction, Action, Action) override {
    asked += placement;
    reward = std::move(doAction);
  }
  std::string Take() { return std::exchange(asked, {}); }
  void Pay() { RunOnce(reward); }

  std::string asked;
  Action reward;
};
