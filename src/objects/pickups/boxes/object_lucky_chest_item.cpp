/*
 * Plays one chest's part: the reveal before the shuffle, the hammer that comes and goes with the
 * ball, and the opening. Init must run before the other steps, as it finds the figure and sets the
 * controller. Choosing is locked until the ready event and again once this chest is picked. Both
 * the picked chest and the other two end in IOpen, which reports to the controller.
 */
#include "objects/pickups/boxes/object_lucky_chest_item.h"

#include "core/game_controller.h"
#include "core/sound_manager.h"
#include "objects/pickups/boxes/object_lucky_chest.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectLuckyChestItem, ObjectChooseable) {
  FIELDS(m_reward, m_iconCoin, m_iconHeart, m_iconHammer, m_fxDead, m_fxExplo, m_knockDownCount, m_soundHammerAppear,
         m_soundHammerSlam);
}

namespace {
constexpr float kOpenPause = 0.25f, kLookTime = 1.6f;  // of the reveal: until the lid stands open, and how long it does
constexpr float kIconScale = 1.5f, kIconTime = 0.3f;
constexpr float kHammerAngle = 55;
}  // namespace

void ObjectLuckyChestItem::Created() {
  ObjectChooseable::Created();
  // The ball can't select a chest while it is being shown and shuffled.
  activeRange->SwitchOn(false);
  GameController::luckyChestReadyEvent.Listen(this, &ObjectLuckyChestItem::OnReady);
}

void ObjectLuckyChestItem::Init(int rewardId, ObjectLuckyChest* controller) {
  m_controller = controller;
  m_chestRewardID = rewardId;
  m_spine = object->Find("spine")->Get<FigureView>();
  m_spine->realTime = true;
  m_iconHammer->SetActive(false);
  bool isHeart = rewardId == ObjectLuckyChest::kHeartReward;
  m_iconHeart->SetActive(isHeart);
  m_iconCoin->SetActive(!isHeart);
  m_reward->SetLocalScale(0);
}

Task ObjectLuckyChestItem::IReveal() {
  // The closing clip serves for the whole reveal: it is halted at 0.25 seconds with the lid open,
  // and runs on after the look inside.
  PlayingClip closing = m_spine->Play("close", false);
  co_await RealSeconds(kOpenPause);
  m_spine->speed = 0;
  ScaleTo(m_reward, kIconScale, kIconTime).RealTime();
  // Starts at 0.7 seconds and ends at 1.5, just before the lid moves again at 1.6.
  ScaleTo(m_reward, 0, 0.8f).Delay(kIconTime + 0.4f).RealTime();
  LocalJumpTo(m_reward, m_reward->LocalPosition(), 4, 1, kLookTime).RealTime();
  co_await RealSeconds(kLookTime);
  // Must come before the wait, since a halted clip would not end.
  m_spine->speed = 1;
  co_await closing;
  m_spine->Play("idle", true);
}

void ObjectLuckyChestItem::OnReady() {
  m_ready = true;
  activeRange->SwitchOn(true);
}

// --- Choosing ---

void ObjectLuckyChestItem::PlayerIn() {
  if (!m_ready || m_isOpened) return;
  ObjectChooseable::PlayerIn();
  SoundManager::PlaySound(object->id, m_soundHammerAppear);
  m_isSelected = true;
  ShowHammer();
}

void ObjectLuckyChestItem::PlayerOut() {
  if (!m_ready || m_isOpened) return;
  ObjectChooseable::PlayerOut();
  m_isSelected = false;
  HideHammer();
}

void ObjectLuckyChestItem::Puff() {
  Object* puff = Instantiate(m_fxDead.Shared(), m_iconHammer->Position(), m_iconHammer->Parent());
  if (puff) puff->SetLocalScale(3);
}

void ObjectLuckyChestItem::ShowHammer() {
  Puff();
  // A hiding still under way would otherwise switch the hammer off after it has come back.
  KillTweens(m_iconHammer);
  m_iconHammer->SetActive(true);
  m_iconHammer->SetLocalScale(0);
  ScaleTo(m_iconHammer, 1, 0.15f).Ease(Ease::OutBack).Delay(0.2f).RealTime();
}

void ObjectLuckyChestItem::HideHammer() {
  Puff();
  KillTweens(m_iconHammer);
  ScaleTo(m_iconHammer, 0, 0.1f).RealTime().OnComplete([this] { m_iconHammer->SetActive(false); });
}

void ObjectLuckyChestItem::OnPlayerMakeChoice(ObjectChooseable* chosen) {
  // The selection is tested first, so a chest without the ball never gets to Take.
  if (!m_isSelected || !Take(chosen)) return;
  if (player) {
    player->ActiveMove(false);
    player->KinematicBody(true);
  }
  // Set before the slam, so that PlayerOut can't hide the hammer in the middle of it. It also
  // marks this chest as the picked one for the controller.
  m_isOpened = true;
  SoundManager::PlaySound(object->id, m_soundHammerSlam);
  Run(ISlam());
}

Task ObjectLuckyChestItem::ISlam() {
  Object* mark = m_iconHammer->Find("explode-pos");
  for (int slam = 0; slam < m_knockDownCount; ++slam) {
    // The hammer is raised only between slams: a count of 2 goes down, up, down.
    if (slam > 0) co_await LocalRotateTo(m_iconHammer, 0, 0.15f).RealTime();
    co_await LocalRotateTo(m_iconHammer, kHammerAngle, 0.2f).Ease(Ease::OutBack).RealTime();
    Instantiate(m_fxExplo.Shared(), mark->Position(), m_iconHammer->Parent());
  }
  Puff();
  m_iconHammer->SetActive(false);
  StartOpenLuckyChest();
}

// --- Opening ---

void ObjectLuckyChestItem::StartOpenLuckyChest() { Run(IOpen()); }

Task ObjectLuckyChestItem::IOpen() {
  co_await m_spine->Play("open", false);
  ScaleTo(m_reward, kIconScale, kIconTime).RealTime();
  co_await LocalMoveYTo(m_reward, m_reward->LocalPosition().y + 3, 0.8f).Ease(Ease::OutBack).RealTime();
  // Only the picked chest calls for the rest; they arrive here with m_isOpened still false.
  if (m_isOpened) GameController::LuckyChestShowAll();
  m_controller->OpenChest();
}
