#pragma once
#include <string>
#include <vector>

#include "engine/engine.h"

class ObjectChooseable;

// The base of the people in a level: they have funny clips and speech bubbles, and do something when the ball comes.
// Their figure is the child "spine".
class ObjectNPC : public Component {
 public:
  float chatDuration = 2;        // seconds for each bubble …
  float m_chatScaleTime = 1.5f;  // … of which it grows that long
  std::string animIdle = "idle";
  std::vector<std::string> funnyAnimations;  // one of them at random
  std::vector<Ref<Object>> chatBubbles;      // one after another

  void StartChat();

  void Created() override;
  void Started() override;
  void AreaEntered(Collider* other) override;

 protected:
  virtual void PlayerIn() = 0;  // each time
  virtual void AllChatComplete() {}
  void PlayFunnyAnim();                    // not while another one plays
  void PlayOnce(const std::string& clip);  // then idle

  Ref<FigureView> spine;
  bool isActived = false;  // the visit that counts has happened

 private:
  Task IChat();
  TaskSlot m_chat;
};

// Talks once.
class ObjectNPCChat : public ObjectNPC {
  void PlayerIn() override;
};

// Has nothing to say.
class ObjectNPCDummy : public ObjectNPC {
  void PlayerIn() override { PlayFunnyAnim(); }
};

// Talks, and lets things appear that the player can choose from. They start inactive.
class ObjectNPCWitch : public ObjectNPC {
 public:
  std::vector<Ref<ObjectChooseable>> m_chooseableObjects;

 private:
  void PlayerIn() override;
};
