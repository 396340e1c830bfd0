/*
 * Shows the quests as rows and rebuilds them on each update, because a row points into the list's
 * vector, whose elements may move when a quest is added.
 */
#include "play/quests/quest_list_ui.h"

#include "play/quests/quest_list.h"

COMPONENT(QuestItemUI, Component) { FIELDS(title); }
COMPONENT(QuestListUI, Component) { FIELDS(m_questPrefab); }

void QuestItemUI::SetUp(const QuestStatus& quest) {
  status = &quest;
  // A quest named "lost_cat" with one of three objectives done reads "lost cat  1/3".
  title->text =
      fmt::format("{}  {}/{}", quest.quest->GetTitle(), quest.GetCompletedCount(), quest.quest->GetObjectiveCount());
}

void QuestListUI::Init(QuestList* questList) {
  m_questList = questList;
  questList->onUpdate.Listen(this, &QuestListUI::Redraw);
  Redraw();
}

void QuestListUI::Redraw() {
  for (Object* row : object->Children()) Destroy(row);
  for (const QuestStatus& status : m_questList->GetStatuses())
    Instantiate(m_questPrefab.Shared(), object)->Get<QuestItemUI>()->SetUp(status);
}
