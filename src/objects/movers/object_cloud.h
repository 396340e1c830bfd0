#pragma once
#include "objects/movers/vanishing_cloud.h"

// Gives way under balls and boxes. Its top tells it of them.
class ObjectCloud : public VanishingCloud {
 public:
  void TriggerStay(Object* go);
  void TriggerExit(Object* go);

 protected:
  bool Loaded() const override;

 private:
  std::vector<Ref<Object>> m_objects;  // on it
};

// The area on top of a cloud.
class ObjectCloudTop : public Component {
 public:
  Ref<ObjectCloud> cloud;

  void AreaStayed(Collider* other) override { cloud->TriggerStay(other->object); }
  void AreaLeft(Collider* other) override { cloud->TriggerExit(other->object); }
};
