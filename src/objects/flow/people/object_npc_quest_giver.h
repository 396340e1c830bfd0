#pragma once
#include "objects/flow/people/object_npc.h"
#include "play/quests/quest.h"

// Hands out a quest, or pays for it when it is done.
class ObjectNPCQuestGiver : public ObjectNPC {
 public:
  const Quest* quest = nullptr;
  bool isGiver = true;
  Ref<WorldText> m_textCointEffect;  // what it pays

 private:
  void PlayerIn() override;
  void AllChatComplete() override { GiveQuest(); }
  void GiveQuest();
  void TakeQuest();
};
