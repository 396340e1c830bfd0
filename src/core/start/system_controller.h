#pragma once
// The hub of the start-up steps, and the flags that say what is ready.
#include "core/hub.h"

class SystemController {
 public:
  HUB_EVENT(doUpdateEvt, DoUpdate)
  HUB_EVENT(initAppOpenEvent, InitAppOpen)
  HUB_EVENT(initAdsEvent, InitAds)
  HUB_EVENT(initFirebaseEvent, InitFirebase)
  HUB_EVENT(initFacebookEvent, InitFacebook)
  HUB_EVENT(initAppsflyerEvent, InitAppsflyer)
  HUB_EVENT(initInappUpdateEvent, InitInappUpdate)
  HUB_EVENT(initBundleEvent, InitBundle)
  HUB_EVENT(configLoadedEvt, LoadConfigSuccess)
  HUB_EVENT(loadingCompleteEvent, LoadingComplete)

  static void CancelUpdate();  // the update is not offered again in this run
};

struct SystemVariable {
  static inline bool assetReady = false;
  static inline bool showInAppUpdate = false;
  static inline bool inAppUpdateReady = false;
  static inline bool firebaseReady = false;
  static inline bool firebaseInitComplete = false;
};
