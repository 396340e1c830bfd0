/*
 * Fills a podium from a leaderboard answer that may come late or not at all. Started hides
 * everything and asks once; until an answer arrives, the hero asks again by entering the reconnect
 * area. OnLoadTopUser accepts the first answer only and sets m_init, which ends the asking and
 * lets the howls through.
 */
#include "objects/pickups/object_stage.h"

#include "core/game_controller.h"
#include "core/game_utils.h"
#include "core/is_hero.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/sound_manager.h"
#include "meta/leaderboard/leader_board_manager.h"

COMPONENT(ObjectChampions, Component) { FIELDS(m_textName, m_textScore, m_skin); }
COMPONENT(ObjectStage, Component) {
  FIELDS(m_champions, m_skeletonStage, m_colliderReconnect, m_colliderCameraPath, m_audioHowls);
}

void ObjectChampions::ShowUi(bool active) {
  for (Component* part :
       {static_cast<Component*>(m_textName), static_cast<Component*>(m_textScore), static_cast<Component*>(m_skin)})
    part->object->SetActive(active);
}

void ObjectChampions::Initialized(const RankInfo& rankInfo, const std::string& nameUser) {
  // An empty name matches nobody, so without a known current user no place reads "You".
  bool isPlayer = !nameUser.empty() && rankInfo.name == nameUser;
  m_textName->text = isPlayer ? "You" : rankInfo.name;
  m_textScore->text = std::to_string(rankInfo.criteria.point);
  const std::string& skin = isPlayer ? MainModel::currentSkin() : rankInfo.avatar;
  // A skin this figure doesn't have is replaced by skin "1".
  GameExtension::SetSkin(m_skin, m_skin->HasSkin(skin) ? skin : "1");
}

void ObjectStage::Created() {
  // Either event can bring the answer. Listening begins here, before Started asks, so that a quick
  // answer isn't missed.
  LeaderBoardManager::onUpdateTopUserEvent.Listen(this, &ObjectStage::OnLoadTopUser);
  LeaderBoardManager::fetchLoginUserEvent.Listen(this, &ObjectStage::OnLoadTopUser);
  GameController::howlsLeaderBoardIngameEvent.Listen(this, &ObjectStage::OnHowlsLeaderBoard);
  m_colliderCameraPath->SwitchOn(false);
}

void ObjectStage::Started() {
  for (ObjectChampions* champion : m_champions) champion->ShowUi(false);
  // Only the alpha is zero, ready for the fade in OnLoadTopUser.
  m_skeletonStage->color = {1, 1, 1, 0};
  m_canShowLeaderBoard = MainModel::gameInfo->HasLeaderBoard();
  AskForList();
}

void ObjectStage::AskForList() { MainController::GetTopUser(MainModel::gameInfo->FakeLevel()); }

void ObjectStage::AreaEntered(Collider* other) {
  // The exchange stands last, so that only a hero who really asks uses up the attempt; AreaLeft
  // gives it back.
  if (m_init || !m_canShowLeaderBoard || !IsHero(other) || std::exchange(m_reconnect, true)) return;
  AskForList();
}

void ObjectStage::OnLoadTopUser(TopRankInfo topRank) {
  // An empty list counts as an answer too: the podium stays hidden and nobody asks again.
  if (std::exchange(m_init, true)) return;
  m_colliderReconnect->SwitchOn(false);
  if (topRank.top_users.empty() || !m_canShowLeaderBoard) return;
  FadeTo(m_skeletonStage, 1, 1);
  m_colliderCameraPath->SwitchOn(true);
  const std::string player = topRank.current_user ? topRank.current_user->name : "";
  // Ends at the shorter list: with three places and two users, the third place stays hidden as
  // Started left it.
  for (std::size_t i = 0; i < std::min(m_champions.size(), topRank.top_users.size()); ++i) {
    m_champions[i]->ShowUi(true);
    m_champions[i]->Initialized(topRank.top_users[i], player);
  }
}

void ObjectStage::OnHowlsLeaderBoard(Object* parent) {
  // The event names one podium, and the others keep silent.
  if (m_init && parent == object) SoundManager::PlaySound3D(object->id, m_audioHowls, 10, false, object->Position());
}
