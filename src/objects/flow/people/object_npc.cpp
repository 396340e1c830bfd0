/*
 * Lets people in a level react to the hero. AreaEntered calls PlayerIn, in which each kind decides
 * what happens; StartChat shows the bubbles as one task and ends in AllChatComplete.
 */
#include "objects/flow/people/object_npc.h"

#include "core/is_hero.h"
#include "objects/flow/people/object_chooseable.h"

COMPONENT(ObjectNPC, Component) {
  FIELDS(chatDuration, m_chatScaleTime, animIdle, funnyAnimations, chatBubbles);
  METHODS(StartChat);
}
COMPONENT(ObjectNPCChat, ObjectNPC) {}
COMPONENT(ObjectNPCDummy, ObjectNPC) {}
COMPONENT(ObjectNPCWitch, ObjectNPC) { FIELDS(m_chooseableObjects); }

void ObjectNPC::Created() {
  spine = object->Find("spine")->Get<FigureView>();
  for (auto& bubble : chatBubbles) bubble->SetActive(false);
}

void ObjectNPC::Started() { spine->Play(animIdle, true); }

void ObjectNPC::AreaEntered(Collider* other) {
  if (IsHero(other)) PlayerIn();
}

void ObjectNPC::PlayFunnyAnim() {
  if (funnyAnimations.empty() || spine->ClipOn(0) != animIdle) return;
  PlayOnce(PickRandom(funnyAnimations));
}

void ObjectNPC::PlayOnce(const std::string& clip) {
  spine->Play(clip, false).OnComplete([this] { spine->Play(animIdle, true); });
}

void ObjectNPC::StartChat() {
  // A second call during a chat is ignored. Without bubbles no task starts, so AllChatComplete
  // isn't called either.
  if (!chatBubbles.empty() && !m_chat.Running()) m_chat = Run(IChat());
}

Task ObjectNPC::IChat() {
  for (auto& bubble : chatBubbles) {
    // Scaled down before it is shown, so it doesn't flash up at full size. Two bubbles at the
    // default 2 seconds take 4 seconds.
    bubble->SetLocalScale(0);
    bubble->SetActive(true);
    ScaleTo(bubble, 1, m_chatScaleTime);
    co_await Seconds(chatDuration);
    bubble->SetActive(false);
  }
  co_await NextFrame();
  AllChatComplete();
}

void ObjectNPCChat::PlayerIn() {
  if (std::exchange(isActived, true)) return;
  PlayFunnyAnim();
  StartChat();
}

void ObjectNPCWitch::PlayerIn() {
  if (std::exchange(isActived, true)) return;
  StartChat();
  // The choices appear as the talk begins, not after it.
  for (auto& choice : m_chooseableObjects) choice->object->SetActive(true);
}
