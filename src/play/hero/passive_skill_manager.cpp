/*
 * Spawns the trail, icon and heart that go with the ball's skin, and keeps the icon in step with
 * the ball. Started spawns them for the current skin, and a skin change runs SpawnPassiveSkill
 * again, which removes the old trail and icon first. The heart isn't stored here: it follows the
 * ball by itself once its Init has run. The icon's place rests on m_spineOffset, which LateFrame
 * adds to the ball's drawn position and OnActiveZazEror tweens.
 */
#include "play/hero/passive_skill_manager.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/level_types.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "play/cutscene/cut_scene_controller.h"
#include "play/hero/ball_movement.h"
#include "play/hero/hero_view.h"
#include "play/hero/passive_skills.h"

COMPONENT(PassiveSkillManager, Component) {
  FIELDS(m_trailFire, m_trailIce, m_trailRainbow, m_heart, m_skillIconPrefab, m_givesFreeLife);
}

namespace {
constexpr float kCrownHeight = 0.45f, kRingHeight = 0.2f;
constexpr float kResizeTime = 1;
}  // namespace

void PassiveSkillManager::Created() {
  // Fetched here because Started already leads to the trail and the heart, whose Init takes the
  // player.
  m_player = Get<BallMovement>();
  m_player->parentChangedEvent.Listen(this, &PassiveSkillManager::ChangeParent);
  GameController::activeZazErorEvent.Listen(this, &PassiveSkillManager::OnActiveZazEror);
  CutSceneController::transitionEvent.Listen(this, &PassiveSkillManager::OnCutscene);
  MainController::changeSkinEvent.Listen(this, &PassiveSkillManager::OnChangeSkin);
}

void PassiveSkillManager::Started() { SpawnPassiveSkill(MainModel::currentSkin()); }

void PassiveSkillManager::SpawnPassiveSkill(const std::string& skin) {
  // Read before the old icon is destroyed, so that the ring test at the end still knows there was
  // one.
  bool hadIcon = bool(m_skillIcon);
  for (Object* former : {m_trail.Get(), m_skillIcon.Get()})
    if (former) Destroy(former);

  if (!ConfigLoader::instance) return;  // a level opened on its own
  auto has = [&](BoosterType skill) { return ConfigLoader::instance->uniqueSkinConfig.SkinContainSkill(skin, skill); };
  if (has(BoosterType::TrailFire))
    SpawnTrail(m_trailFire);
  else if (has(BoosterType::TrailIce))
    SpawnTrail(m_trailIce);
  else if (has(BoosterType::TrailRainbow))
    SpawnTrail(m_trailRainbow);

  if (has(BoosterType::BonusCoin)) {
    MainModel::hasBonusLevelCoin = true;
    SpawnIcon(kCrownHeight, "crown");
  }
  // The order of these tests matters: GiveFreeLife must run even when there was an icon, since it
  // spawns the heart, and the last two tests decide only about the ring. A crown spawned just
  // above fills m_skillIcon, so the ring gives way to it.
  if (m_givesFreeLife && has(BoosterType::FreeLive) && GiveFreeLife() && !hadIcon && !m_skillIcon)
    SpawnIcon(kRingHeight, "ring");
}

void PassiveSkillManager::SpawnTrail(const TemplateAsset& trail) {
  m_trail = Instantiate(trail.Shared(), object->Position(), object->Parent());
  if (m_trail) m_trail->Get<PassiveSkillTrail>()->Init(m_player);
}

void PassiveSkillManager::SpawnIcon(float height, const char* clip) {
  m_baseYOffset = height;
  m_spineOffset = {0, height, 0};
  m_skillIcon = Instantiate(m_skillIconPrefab.Shared(), object->Position() + m_spineOffset, object->Parent());
  if (m_skillIcon) m_skillIcon->Get<FigureView>()->Play(clip, true);
}

bool PassiveSkillManager::GiveFreeLife() {
  int level = ConfigLoader::instance->fakeMapLevel();
  // The level number is stored only once the heart exists. A second call in the same level
  // therefore gives nothing, while a failed Instantiate leaves the life to be given by a later
  // call.
  if (MainModel::levelFreeLive == level) return false;
  auto* heart = Instantiate(m_heart.Shared(), object->Position(), object->Parent());
  if (!heart) return false;
  heart->Get<PassiveSkillHeart>()->Init(m_player);
  MainModel::levelFreeLive = level;
  MainModel::freeLiveIngame = 1;
  return true;
}

void PassiveSkillManager::ShowHideIcon(bool toShow) {
  if (m_skillIcon) m_skillIcon->Get<FigureView>()->color = Color{1, 1, 1, toShow ? 1.f : 0.f};
}

// After everything that moves the ball in a frame.
void PassiveSkillManager::LateFrame() {
  if (m_skillIcon) m_skillIcon->SetDrawnPosition(object->DrawnPosition() + m_spineOffset);
}

// A carrier that is drawn as one takes along what belongs to the ball.
void PassiveSkillManager::ChangeParent(Object* playerParent) {
  if (!playerParent) return;
  // The sorting group may sit on the carrier itself or one step above it. In the first case the
  // companions move to the ball's parent, in the second to its grandparent; without a group they
  // stay where they are.
  Object* above = playerParent->Parent();
  Object* home = nullptr;
  if (playerParent->Get<SortingGroup>())
    home = object->Parent();
  else if (above && above->Get<SortingGroup>())
    home = object->Parent()->Parent();
  else
    return;
  for (Object* companion : {m_trail.Get(), m_skillIcon.Get()})
    if (companion) companion->SetParent(home);
}

void PassiveSkillManager::OnActiveZazEror() {
  if (!m_skillIcon) return;
  float scale = m_player->BigForm() ? kBigScale : 1;
  ScaleTo(m_skillIcon, scale, kResizeTime);
  // The target is worked out from m_baseYOffset, not from the current offset, so repeated changes
  // don't add up: a crown goes from 0.45 to 0.45 times kBigScale, and later back to 0.45.
  TweenValue(this, m_spineOffset.y, m_baseYOffset * scale, kResizeTime, [this](float height) {
    m_spineOffset = {0, height, 0};
  });
}
