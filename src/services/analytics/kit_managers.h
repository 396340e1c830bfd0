#pragma once
// Small wrappers that start the attribution, social, push and bidding services at their moment of the start-up.
#include <functional>
#include <string>

#include "engine/engine.h"
#include "engine/services/services.h"

class AppsflyerManager : public Component {
 public:
  bool isDebug = false, getConversionData = false;

  void Created() override;
  void OnInit();

 private:
  Task SetTembrokUserProperties();
};

class FacebookManager : public Component {
 public:
  void Created() override;
  void OnInit();
  void AppPaused(bool paused) override;
  static void TrackingCompleteLevel(const std::string& key);
  static void AdsImpression(const Impression& impression);
};

class FirebaseMessaging : public Component {
 public:
  void Started() override;

 private:
  Task IListen();
};

namespace AppSetIdProvider {
void GetVendorId(std::function<void(std::string)> callback);  // "" when it can't be read within 5 s
}

class PubmaticManager : public Component {
 public:
  std::string m_androidStoreURL, m_iosStoreURL;
  void Created() override { SetStoreURL(m_androidStoreURL, m_iosStoreURL); }
  void SetStoreURL(const std::string& androidURL, const std::string& iosURL);  // the latter isn't used here
};
