#pragma once
#include "engine/engine.h"

class QuestList;
struct QuestStatus;

// A quest's row in the level's display: its title and how far it is.
class QuestItemUI : public Component {
 public:
  Ref<TextView> title;
  void SetUp(const QuestStatus& quest);
  const QuestStatus* GetQuestStatus() const { return status; }

 private:
  const QuestStatus* status = nullptr;  // the quest list's
};

class QuestListUI : public Component {
 public:
  TemplateAsset m_questPrefab;  // a row

  void Init(QuestList* questList);

 private:
  void Redraw();
  Ref<QuestList> m_questList;
};
