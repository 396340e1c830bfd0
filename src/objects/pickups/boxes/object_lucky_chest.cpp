/*
 * Runs the chest game from the ball's touch to the payment. The chests jump in together, show
 * their content and are shuffled, after which a ready event lets the ball choose. The picked chest
 * asks for the others to be shown, each chest reports when it stands open, and the third report
 * brings up the popup. A claim event then pays either the first entry of m_finalReward or all of
 * them.
 */
#include "objects/pickups/boxes/object_lucky_chest.h"

#include "core/game_controller.h"
#include "core/is_hero.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_type.h"
#include "core/sound_manager.h"

COMPONENT(ObjectLuckyChest, Component) {
  FIELDS(m_gameField, m_chests, m_finishPos, m_soundChestAppear, m_soundCollectCoin, m_soundCollectHeart, m_soundStart,
         m_soundSwing);
}

namespace {
constexpr int kChests = 3, kRandomMoves = 25;
}

void ObjectLuckyChest::Created() {
  GameController::completeLuckyChestEvent.Listen(this, &ObjectLuckyChest::CompleteLuckyChestMode);
  GameController::luckyChestShowAllEvent.Listen(this, &ObjectLuckyChest::LuckyChestShowAll);
  GameController::luckyChestClaimAllEvent.Listen(this, &ObjectLuckyChest::LuckyChestClaimAll);
  GameController::luckyChestOpenEvent.Listen(this, &ObjectLuckyChest::LuckyChestClaimOne);
  m_gameField->SetActive(false);
}

// A game cut short by the object's end must not leave the global mode switched on.
void ObjectLuckyChest::Destroyed() { CompleteLuckyChestMode(); }

void ObjectLuckyChest::AreaEntered(Collider* other) {
  if (!IsHero(other) || std::exchange(m_actived, true)) return;
  SoundManager::PlaySound(object->id, m_soundStart);
  m_playing = MainModel::isLuckyChestMode = true;
  m_gameField->SetActive(true);
  Run(IPlay());
}

void ObjectLuckyChest::CompleteLuckyChestMode() {
  // Only the object that is playing clears the global flag, since all of them hear the same event.
  if (std::exchange(m_playing, false)) MainModel::isLuckyChestMode = false;
}

Task ObjectLuckyChest::IPlay() {
  std::array<TaskHandle, kChests> shows;
  // All three start at once; awaiting them one by one afterwards lasts only as long as the
  // slowest.
  for (int i = 0; i < kChests; ++i) shows[i] = Run(IShowChest(i));
  for (const TaskHandle& show : shows) co_await show;
  co_await IShuffle();
  GameController::LuckyChestReady();
}

Task ObjectLuckyChest::IShowChest(int index) {
  ObjectLuckyChestItem* chest = m_chests[index];
  chest->Init(index, this);
  chest->object->SetLocalScale(0);
  ScaleTo(chest->object, 1, 0.8f).RealTime();
  co_await JumpTo(chest->object, m_finishPos[index]->Position(), 8, 1, 1).RealTime();
  SoundManager::PlaySound(object->id, m_soundChestAppear);
  co_await chest->IReveal();
}

// Many random moves, then one for each chest to a place of its own.
Task ObjectLuckyChest::IShuffle() {
  std::array<int, kChests> places{0, 1, 2};
  // Swapping each entry with itself or a later one keeps every place in the list exactly once, so
  // no two chests can end on the same spot.
  for (int i = 0; i < kChests; ++i) std::swap(places[i], places[Random::Between(i, kChests)]);
  for (int move = 0; move < kRandomMoves + kChests; ++move) {
    // Negative during the 25 random moves, then 0, 1 and 2. With places {2, 0, 1}, chest 2 goes to
    // place 2, chest 1 to place 0 and chest 0 to place 1.
    int last = move - kRandomMoves;
    int chest = last < 0 ? Random::Between(0, kChests) : kChests - 1 - last;
    int place = last < 0 ? kChests - 1 - move % kChests : places[last];
    MoveXTo(m_chests[chest]->object, m_finishPos[place]->Position().x, 0.3f).RealTime().OnComplete([this] {
      SoundManager::PlaySound(object->id, m_soundSwing);
    });
    co_await RealSeconds(0.08f);
  }
  // A move takes 0.3 seconds but the next begins after 0.08, so the last ones are still under way
  // here.
  co_await RealSeconds(0.5f);
}

void ObjectLuckyChest::LuckyChestShowAll() {
  if (!m_playing) return;
  for (ObjectLuckyChestItem* chest : m_chests) {
    // Only the picked chest counts as opened by now. The others open without that mark, which
    // keeps them from asking for this again.
    if (chest->IsOpened())
      m_finalReward.push_back(chest);
    else
      chest->StartOpenLuckyChest();
  }
}

void ObjectLuckyChest::OpenChest() {
  if (++m_chestOpened == kChests) MainController::OpenPopup(PopupType::LuckyChest, true);
}

// --- Paying ---

void ObjectLuckyChest::LuckyChestClaimOne() {
  if (!m_playing) return;
  // Needs LuckyChestShowAll to have run, as that puts the picked chest into the list.
  StartRewarding(m_finalReward.front());
  for (ObjectLuckyChestItem* chest : m_chests) chest->object->SetActive(false);
}

void ObjectLuckyChest::LuckyChestClaimAll() {
  if (!m_playing) return;
  for (ObjectLuckyChestItem* chest : m_chests) {
    // The picked chest is in the list already. If it was chest 1, the payment runs 200, then 100,
    // then the heart.
    if (chest->IsOpened()) continue;
    chest->SetOpened();
    m_finalReward.push_back(chest);
  }
  Run(IRewardAll());
}

Task ObjectLuckyChest::IRewardAll() {
  co_await RealSeconds(0.25f);
  for (std::size_t i = 0; i < m_finalReward.size(); ++i) {
    StartRewarding(m_finalReward[i]);
    co_await RealSeconds(0.5f);
    m_finalReward[i]->object->SetActive(false);
  }
}

void ObjectLuckyChest::StartRewarding(const ObjectLuckyChestItem* chest) {
  // The id is also the index into m_rewards.
  int id = chest->ChestRewardID(), amount = m_rewards[id];
  if (id == kHeartReward) {
    SoundManager::PlaySound(object->id, m_soundCollectHeart);
    return GameController::UpdateHeart(amount, object->Position());
  }
  SoundManager::PlaySound(object->id, m_soundCollectCoin);
  GameController::UpdateCoin(amount);
  GameController::GetCoinAdsIngame(amount, object->Position());
  GameController::UpdateCoinLeaderBoard(amount);
}
