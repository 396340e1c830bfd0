/*
 * Shows a premium level's island and starts the level on a tap. Init or Enabled calls Appear,
 * which shows a played island at once with its stars and lets another one rise. Taps count once it
 * has risen and while m_ready holds; two events of the main controller write that flag.
 */
#include "home/maps/world_level_island_premium.h"

#include "core/game_utils.h"
#include "core/main_controller.h"
#include "core/main_model.h"
#include "core/popups/popup_button_sound.h"
#include "home/maps/world_level_island.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(WorldLevelIslandPremium, Component) { FIELDS(m_image, m_stars, m_light, m_portal); }

void WorldLevelIslandPremium::Created() {
  // Read before Appear shrinks the image to nothing; it is the size at which the rise ends.
  m_maxSize = m_image->LocalScale();
  MainController::activeReadyEvent.Listen(this, [this](bool ready) { m_ready = ready; });
  MainController::activateButtonPremiumLevelEvent.Listen(this, [this](bool active) { m_ready = active; });
}

void WorldLevelIslandPremium::Init(int world, int level) {
  m_world = world;
  m_level = level;
  if (object->ActiveInHierarchy()) Appear();
}

void WorldLevelIslandPremium::Appear() {
  const auto points = MainModel::premiumPoints.find(fmt::format("w{}-l{}", m_world, m_level));
  const bool played = points != MainModel::premiumPoints.end();
  m_stars->SetActive(played);
  if (played) GameExtension::ShowStars(m_stars, points->second);

  // A page that comes back in the middle of a rise starts over, without the old sequence working
  // against the new one.
  m_appearSequence.Kill();
  m_risen = played;
  m_image->SetLocalRotation(0);
  m_image->SetLocalScale(played ? m_maxSize : Vec2{});
  m_light->SetLocalScale(0);
  m_portal->SetLocalScale(0);
  if (played) return;
  Sequence appear(object);
  // 1 + 0.5 + 0.5 + 0.5 = 2.5 seconds until a tap is taken; the two full turns run beside the
  // growing.
  appear.Append(ScaleTo(m_portal, 1, 1));
  appear.Append(ScaleTo(m_image, m_maxSize, 0.5f).Ease(Ease::Linear))
      .Join(LocalRotateTo(m_image, -720, 0.5f, Turn::Full).Ease(Ease::Linear));
  appear.Append(ScaleTo(m_light, 1, 0.5f));
  appear.Append(ScaleTo(m_portal, 0, 0.5f));
  appear.AppendCall([this] { m_risen = true; });
  m_appearSequence = appear;
}

void WorldLevelIslandPremium::Tapped() {
  if (!m_risen || !m_ready) return;
  // Sent before the press animation, so a second tap during its 0.2 seconds is refused.
  MainController::ActiveReady(false);
  MainController::ActivateButtonPremiumLevel(false);
  PlayClick(*this);
  TrackingManager::Impression("IMPRESSION_CLICK_PREMIUM_LEVEL");
  object->SetLocalScale(1);
  Sequence press(object);
  press.Append(ScaleTo(object, 0.8f, 0.1f)).Append(ScaleTo(object, 1, 0.1f));
  press.OnComplete([this] { Play(); });
}

void WorldLevelIslandPremium::Play() {
  MainModel::SaveAllInfo();
  MainController::PlayGame(m_world, m_level, PlayMode::Premium, true, false);
}
