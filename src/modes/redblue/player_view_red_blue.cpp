/*
 * Keeps each hero's view in step with the shared game events, of which both heroes hear every one.
 * Each instance compares the event's player type or user with its own to decide whether it is
 * meant. Control moves the arrow, the sound listener and a short effect to the chosen hero.
 * Revival, arrival and finish places are worked out per hero, so that the two don't end up on one
 * spot.
 */
#include "modes/redblue/player_view_red_blue.h"

#include "core/game_controller.h"
#include "core/main_model.h"
#include "modes/redblue/object_home_red_blue.h"

COMPONENT(PlayerViewRedBlue, HeroView) {
  FIELDS(playerType, m_activeEff, m_activeArrow);
  METHODS(HitZazErorAds, Jump);
}

namespace {
constexpr float kSwitchEffectTime = 2;
constexpr float kResizeTime = 1;
constexpr float kMarkerHeight = 1, kBigMarkerHeight = 0.7f;  // these are parts of the hero's own size
constexpr float kArrivalGap = 0.1f;
constexpr float kBigMarkerScale = 0.25f;
}  // namespace

void PlayerViewRedBlue::Created() {
  HeroView::Created();
  GameController::OfferSwitch(playerType, object);
}

void PlayerViewRedBlue::Started() {
  HeroView::Started();
  GameController::changePlayerEvent.Listen(this, &PlayerViewRedBlue::OnPlayerChanged);
  GameController::eatZazErorObjectRedBlueEvent.Listen(this, &PlayerViewRedBlue::OnEatZazErorObjectRedBlue);
  // The base class has answered these first.
  GameController::maskTeleClosedEvent.Listen(this, &PlayerViewRedBlue::OnArrived);
  // Being hurt can change isDead(), so the arrow is judged again although control hasn't moved.
  GameController::ballHurtEvent.Listen(this, [this](bool) { MarkControl(MainModel::currentPlayer); });
  GameController::loadSavePointEvent.Listen(this,
                                            [this](std::optional<Vec2>) { MarkControl(MainModel::currentPlayer); });
}

void PlayerViewRedBlue::Enabled() { GameController::EnablePlayerRedBlue(); }

void PlayerViewRedBlue::HitZazErorAds() {
  // Every hero is written, not just this one, so at most one flag is set afterwards.
  for (auto* hero : FindAll<PlayerViewRedBlue>()) hero->hitZazErorAds = hero == this;
}

// The hero rolls; its marker doesn't.
void PlayerViewRedBlue::LateFrame() {
  // The arrow takes the opposite of the hero's drawn rotation: at 90 degrees it gets -90 and stays
  // upright.
  if (m_activeArrow) m_activeArrow->SetLocalRotation(-object->DrawnPose().rotation);
}

void PlayerViewRedBlue::MarkControl(PlayerType inControl) {
  if (m_activeArrow) m_activeArrow->SetActive(inControl == playerType && !isDead());
}

void PlayerViewRedBlue::OnPlayerChanged(PlayerType targetPlayer, Object*) {
  MarkControl(targetPlayer);
  if (auto* ear = Get<SoundListener>()) ear->SwitchOn(targetPlayer == playerType);
  // The arrow and the listener are updated before this return because the hero that loses control
  // must switch its own off.
  if (targetPlayer != playerType || isDead()) return;
  auto* effect = Instantiate(m_activeEff.Shared(), object->Position(), object->Parent());
  if (!effect) return;
  effect->SetRotation(180);
  Destroy(effect, kSwitchEffectTime);
}

// Two balls in exactly the same place would never part.
void PlayerViewRedBlue::OnArrived() { object->SetPosition(object->Position() + Vec3(Side() * kArrivalGap, 0, 0)); }

// A hero without a save point of its own uses the shared one. Side() keeps them apart: for a
// shared x of 10, Red returns at 11 and Blue at 9.
Vec3 PlayerViewRedBlue::RevivalPlace(Vec2 savePoint) const {
  const auto& own = playerType == PlayerType::Red ? MainModel::redSavePoint : MainModel::blueSavePoint;
  return Vec3(own.value_or(savePoint) + Vec2{Side(), 0});
}

Vec3 PlayerViewRedBlue::FinishPlace(Vec2 finishPoint) const {
  for (auto* door : FindAll<ObjectHomeRedBlue>())
    if (door->playerType() == playerType) return door->finishPoint();
  return HeroView::FinishPlace(finishPoint);
}

void PlayerViewRedBlue::OnEatZazErorObjectRedBlue(float duration, std::string key, std::string secondKey, bool hasAds,
                                                  Object* user) {
  // Cleared in both heroes, whoever ate the pickup; just the eater goes on to the base class, and
  // not while ZazEror() already holds.
  hitZazErorAds = false;
  if (user == object && !ZazEror()) OnEatZazErorObject(duration, key, secondKey);
}

void PlayerViewRedBlue::Resizing(bool big) {
  Object* icon = m_activeArrow ? m_activeArrow->Find("icon") : nullptr;
  if (!icon) return;
  // A change of form within the second of the last one would otherwise leave two tweens pulling
  // the icon to different sizes and heights.
  KillTweens(icon);
  ScaleTo(icon, big ? kBigMarkerScale : 1, kResizeTime).Ease(Ease::Linear);
  LocalMoveYTo(icon, big ? kBigMarkerHeight : kMarkerHeight, kResizeTime).Ease(Ease::Linear);
}
