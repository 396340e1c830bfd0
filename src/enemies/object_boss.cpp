/*
 * Leads a boss from its hidden start through its appearance and the fight to the payment. Started
 * hides it, OnAppear runs IVisible, and EndAppearance opens the shop or reports the bosses ready
 * once none of them is still appearing; OnReadyPlay then calls StartBoss once. The bosses of a
 * level share no object for this: each holds the list of all and asks the others for their state.
 * A derived class ends its death with EndWith or OnDeadFinish, which pay before the object goes.
 */
#include "enemies/object_boss.h"

#include "core/game_controller.h"
#include "core/main_controller.h"
#include "core/popups/popup_type.h"
#include "enemies/enemy_moves.h"
#include "objects/pickups/object_coin_physic.h"
#include "play/hero/player_movement.h"

COMPONENT(ObjectBoss, ObjectBase) {
  FIELDS(visibleRange, keyExecute, animIdle, itemDamage, itemHealth, visibleCollider, m_coinPhysic, m_virtualCamera,
         m_portal, m_rigidbody);
  METHODS(OnHurt);
}

namespace {
constexpr float kGrowTime = 0.5f;    // of the portal and the body
constexpr float kLastLook = 2;       // from the camera's return to the fight
constexpr int kStars = 3;            // for the last boss of a level
constexpr float kStarDelay = 0.25f;  // from star to star
}  // namespace

void ObjectBoss::Created() {
  ObjectBase::Created();
  *GameController::bossStars = kStars;
  // The common "hit" clip and slow-down would break into the boss's own clips; Hurt still takes
  // its points.
  ignoreHit = true;
  if (auto* coins = m_coinPhysic ? m_coinPhysic->Get<CoinBurst>() : nullptr) coins->UpdateCoin(coin);
  GameController::readyEvent.Listen(this, &ObjectBoss::OnReady);
  GameController::useBoostItemEvent.Listen(this, &ObjectBoss::OnUseBoostItem);
  GameController::bossReadyEvent.Listen(this, &ObjectBoss::OnReadyPlay);
  GameController::stopPlayerEvent.Listen(this, &ObjectBoss::OnFinish);
  GameController::loadSavePointEvent.Listen(this, &ObjectBoss::OnResetSavePoint);
  GameController::bossAppearEvent.Listen(this, &ObjectBoss::OnAppear);
  GameController::onRestartLevel.Listen(this, [this] { m_isRestarting = true; });
}

void ObjectBoss::Started() {
  ObjectBase::Started();
  if (NeedsHealthBar()) ExpectHealthBar(*this);
  for (auto* boss : FindAll<ObjectBoss>()) sameBossesInLevel.emplace_back(boss);
  m_playerMovement = FindFirst<PlayerMovement>();
  if (visibleCollider) visibleCollider->SetRadius(visibleRange);
  // Hide runs before Init, so an Init that reads the scale of a hidden body or portal finds 0; the
  // placed scales are in m_monsterScale and m_portalScale.
  Hide();
  Init();
}

// --- What the player may buy before the fight ---

std::vector<std::shared_ptr<SharedRecord>> ObjectBoss::Offers() const {
  std::vector<std::shared_ptr<SharedRecord>> offers;
  if (itemDamage.active) offers.push_back(std::make_shared<BoostDamageItem>(itemDamage));
  if (itemHealth.active) offers.push_back(std::make_shared<BoostHealthItem>(itemHealth));
  return offers;
}

void ObjectBoss::OnReady() { Run(WaitBegin()); }

Task ObjectBoss::WaitBegin() {
  co_await NextFrame();
  if (spine && !animIdle.empty()) spine->Play(animIdle, true);
  for (auto& offer : Offers()) GameController::ActiveBoostItem(offer);
}

void ObjectBoss::OnUseBoostItem(std::shared_ptr<SharedRecord> item) {
  // A ratio below 1 is refused, which also rules out a division by zero. Items of another kind
  // fail the cast and change nothing.
  if (IsDead() || itemDamage.ratio < 1 || !std::dynamic_pointer_cast<BoostDamageItem>(item)) return;
  // Whole numbers: health 10 with ratio 3 becomes 3. The lower bound of 1 keeps the purchase
  // itself from killing a boss that has 1 point left.
  health = std::max(health / itemDamage.ratio, 1);
  m_currentHp = std::max(m_currentHp / itemDamage.ratio, 1);
}

// --- Its appearance ---

void ObjectBoss::Hide() {
  // Unsimulated, it can't fall or be pushed before its entrance is over; IVisible turns this on
  // again.
  if (m_rigidbody) m_rigidbody->SetSimulated(false);
  const BossAppearance how = Appearance();
  if (how.portalWait > 0) {
    // Saved before it is set to 0, as IVisible needs it as the target of the growth. A class with
    // a portalWait must have an m_portal.
    m_portalScale = m_portal->LocalScale();
    m_portal->SetLocalScale(0);
  }
  if (how.body == BossAppearance::Stands) return;
  m_monsterScale = spine->object->LocalScale();
  spine->object->SetLocalScale(0);
}

void ObjectBoss::OnAppear() {
  if (IsDead()) return;
  // Set at once, not in the task, so that a boss which ends first sees that this one is still
  // coming.
  m_appearing = true;
  m_appearance.Run(this, IVisible());
}

Task ObjectBoss::IVisible() {
  const BossAppearance how = Appearance();
  if (!how.waiting.empty()) spine->Play(how.waiting, true);
  if (m_virtualCamera) m_virtualCamera->SetActive(true);
  co_await Seconds(how.wait);
  if (how.portalWait > 0) {
    ScaleTo(m_portal, m_portalScale, kGrowTime);
    co_await Seconds(how.portalWait);
  }
  if (how.body == BossAppearance::Shows) spine->object->SetLocalScale(m_monsterScale);
  if (how.body == BossAppearance::Grows) co_await ScaleTo(spine->object, m_monsterScale, kGrowTime);
  if (!how.entrance.empty()) co_await spine->Play(how.entrance, false);
  if (spine) spine->Play(how.idle, true);
  if (m_portal) ScaleTo(m_portal, 0, kGrowTime);
  // Only now, with the body at full size and its entrance played, do gravity and contacts apply.
  if (m_rigidbody) m_rigidbody->SetSimulated(true);
  if (m_virtualCamera) m_virtualCamera->SetActive(false);
  co_await Seconds(kLastLook);
  EndAppearance();
}

// The last of them lets the fight begin, for all.
void ObjectBoss::EndAppearance() {
  m_appearing = false;
  bool offered = false;
  for (auto& boss : sameBossesInLevel) {
    // Dead or destroyed bosses neither hold up the fight nor sell anything.
    if (!boss || boss->IsDead()) continue;
    // Of two bosses, the first to finish leaves here, and the second gets past the loop and starts
    // the fight for both.
    if (boss->m_appearing) return;
    offered |= !boss->Offers().empty();
  }
  if (offered)
    MainController::OpenPopup(PopupType::BoostItems, true);
  else
    GameController::BossReady();
}

bool ObjectBoss::HasOpponent() const { return m_playerMovement; }

void ObjectBoss::OnReadyPlay() {
  // The exchange stands last, so a call without an opponent doesn't use up the one start. A later
  // ready event finds m_fightBegan set and doesn't start the fight again.
  if (!HasOpponent() || IsDead() || std::exchange(m_fightBegan, true)) return;
  StartBoss();
}

// --- Hits and death ---

void ObjectBoss::OnHurt() { Hurt(1); }

void ObjectBoss::Hurt(int hpToReduce) {
  if (IsDead()) return;
  ObjectBase::Hurt(hpToReduce);
  GameController::UpdateBossHp(health, currentHp());
  // With a health bar the base has already called Dead; this is for a boss that has none and needs
  // none.
  if (IsDead() && !healthProgress && !NeedsHealthBar()) Dead();
  if (!IsDead() || !m_appearing) return;
  // Killed during its entrance, it must still report its end, or the other bosses would find it
  // gone but nobody would start the fight.
  m_appearance.Stop();  // the player would wait for it without end
  if (m_virtualCamera) m_virtualCamera->SetActive(false);
  EndAppearance();
}

void ObjectBoss::EndWith(std::string_view clip) {
  spine->Play(clip, false).OnComplete([this] {
    // Payment comes first, since it needs the object's parent and position.
    OnDeadFinish(true);
    Destroy(object);
  });
}

void ObjectBoss::OnDeadFinish(bool spawnCoin) {
  if (spawnCoin && m_coinPhysic) {
    // Moved out of the boss, or the coins would be destroyed with it.
    m_coinPhysic->SetParent(object->Parent());
    m_coinPhysic->SetRotation(0);
    m_coinPhysic->SetActive(true);
  }
  UpdatePoint();
}

void ObjectBoss::UpdatePoint() {
  // A level that restarts pays no stars and raises no key.
  if (m_isRestarting) return;
  if (!OthersLive()) GameController::UpdatePoint(kStars, object->Position(), 1, kStarDelay);
  // The key is raised by each boss that dies, even while others live and the stars are held back.
  GameController::DoTrigger(keyExecute, true, nullptr);
}

bool ObjectBoss::OthersLive() const {
  return std::ranges::any_of(sameBossesInLevel,
                             [this](auto& boss) { return boss && boss.Get() != this && !boss->IsDead(); });
}
