/*
 * Gives a quest or pays for it, depending on isGiver. isActived is set only on success, so a visit
 * that comes too early can be repeated.
 */
#include "objects/flow/people/object_npc_quest_giver.h"

#include "objects/pickups/coin_gift.h"
#include "play/quests/quest_list.h"

COMPONENT(ObjectNPCQuestGiver, ObjectNPC) { FIELDS(quest, isGiver, m_textCointEffect); }

void ObjectNPCQuestGiver::PlayerIn() {
  if (!isActived) isGiver ? GiveQuest() : TakeQuest();
}

void ObjectNPCQuestGiver::GiveQuest() {
  auto* quests = FindFirst<QuestList>();
  if (!quests || !quest) return;
  quests->AddQuest(quest);
  isActived = true;
}

// Pays the first reward's coins; the quest list has given the rest.
void ObjectNPCQuestGiver::TakeQuest() {
  auto* quests = FindFirst<QuestList>();
  if (!quests || !quests->IsQuestCompleted(quest)) return;
  // Set even when there are no rewards: the quest then counts as settled and pays nothing.
  isActived = true;
  if (!quest->rewards.empty()) GiveCoins(object, quest->rewards.front().coin, m_textCointEffect);
}
