#pragma once
// The platform's store and its notifications: the review, the update, and a reminder every evening.
#include "engine/engine.h"

class InAppReviewManager : public Component {
 public:
  static inline Ref<InAppReviewManager> instance;
  void Created() override;
  void Rate();          // the store's page instead, when the review can't run
  void DirectlyOpen();  // the game's page in the store
};

class InAppUpdateManager : public Component {
 public:
  static inline Ref<InAppUpdateManager> instance;
  void Created() override;
  void OnInit();
  void OnDoUpdate();
};

class NotificationManager : public Component {
 public:
  void Created() override;
};
