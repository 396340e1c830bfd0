/*
 * Turns hub events and the hero's position into the view. LateFrame moves the follow target, and
 * once the rig has moved the camera, its event places the background layers. Created must come
 * first, since the handlers rely on the base size, the base border and the layers taken there, and
 * IBegin waits for a hero before it sets the view on him. Zooms and blends between cameras share
 * one size tween, so that the later one ends the earlier, and both fit the layers through
 * UpdateParallax.
 */
#include "play/camera/gameplay_camera.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/running_level.h"

COMPONENT(GameplayCamera, Component) {
  FIELDS(m_scale, m_smoothTime, m_cameraFollowTarget, m_background, m_player, m_camera, m_shaker, m_shakeLoopCurve,
         m_borders, m_audioRain);
}

namespace {
constexpr float kBlendTime = 1, kCatchUpTime = 0.25f, kReviveDelay = 0.5f;
constexpr float kFallBehind = 0.4f;  // the most, in halves of the view's height: a falling hero stays in the picture
constexpr Color kRainTint{0.62f, 0.62f, 0.62f, 1};

// The tolerance grows with the values, so against 0 only 0 itself counts as the same.
bool Same(float a, float b) { return std::abs(a - b) <= 1e-6f * std::max(std::abs(a), std::abs(b)); }
}  // namespace

void GameplayCamera::Created() {
  ReplaceOthers();
  m_baseSize = m_camera->size;
  m_startSize = m_baseSize * m_scale;
  // The own camera counts as live until the rig names another.
  m_virtualLiveCamera = m_camera;
  m_baseBorder = m_camera->confiner;
  m_layers.Take(m_background);

  using Hub = GameController;
  CameraRig::becameLiveEvent.Listen(this, &GameplayCamera::OnVirtualCameraActive);
  CameraRig::movedEvent.Listen(this, &GameplayCamera::OnRigMoved);
  Hub::updateTargetYCameraEvent.Listen(this, [this](float y) { m_targetY = y; });
  Hub::updateRevivalCameraEvent.Listen(this, &GameplayCamera::OnUpdateTarget);
  Hub::zoomCameraEvent.Listen(this, &GameplayCamera::OnZoom);
  Hub::shakeCameraEvent.Listen(this, [this] { Shake(ImpulseKind::Explosion, 0.2f, m_shaker->strength); });
  Hub::shakeCameraWeakEvent.Listen(this, [this] { Shake(ImpulseKind::Explosion, 0.2f, 0.3f); });
  Hub::shakeCameraLoopEvent.Listen(this, &GameplayCamera::OnShakeLoop);
  Hub::vibrateCameraEvent.Listen(this, [this](float force) { Shake(ImpulseKind::Rumble, 0.1f, force); });
  Hub::vibrateCameraYEvent.Listen(this, [this] { Shake(ImpulseKind::Explosion, 0.5f, 0.5f); });
  Hub::loadSavePointEvent.Listen(this, [](std::optional<Vec2>) { CameraRig::ClearImpulses(); });
  Hub::updateWeatherEvent.Listen(this, &GameplayCamera::OnUpdateWeather);
  Hub::updateBlendTimeEvent.Listen(this, [](float time) { CameraRig::SetBlendTime(time); });
  Hub::changeBackgroundEvent.Listen(this, &GameplayCamera::OnChangeBackground);
  Hub::maskTeleClosedEvent.Listen(this, [this](Vec3 destination) { UpdateBorder(destination); });
}

// A level may bring its own. Two would both hear the hub, and shake twice.
void GameplayCamera::ReplaceOthers() {
  for (auto* other : FindAll<GameplayCamera>())
    if (other != this) Destroy(other->object->Parent());
}

Task GameplayCamera::IBegin() {
  m_layers.Init(object->Position());
  // Time 0 applies the start size at once: a base size of 5 and a scale of 1.2 give 6, and the
  // layers are fitted by 6 / 5 = 1.2.
  OnZoom(1, 0);
  while (!m_player) {
    m_player = FindHero();
    // Even a hero found at the first look gets one more frame before HeroFound. One given
    // beforehand skips the loop.
    co_await NextFrame();
  }
  HeroFound();
  // Target and height start on the hero, so that the view needn't glide to him from elsewhere.
  m_cameraFollowTarget->SetPosition(Vec2(m_player->Position()));
  m_targetY = m_player->Position().y;
}

void GameplayCamera::LateFrame() {
  if (m_player) UpdateCameraFollowTargetPosition();
}

void GameplayCamera::UpdateCameraFollowTargetPosition() {
  Vec2 player = m_player->DrawnPosition();
  // A hero below the kept height lowers it at once, while a rise must reach m_maxForceUpdateY.
  // With 4 and a kept height of 10, a hero at 13 changes nothing and one at 14 makes it 14.
  if (player.y < m_targetY || player.y - m_targetY >= m_maxForceUpdateY) m_targetY = player.y;
  float smoothTime = m_smoothTime * m_camera->size / m_baseSize;  // a wider view follows more slowly
  float fallTime = smoothTime;  // not for the way sideways: the view would lurch at the end of each jump
  auto* body = m_player->Get<Body>();
  // At a size of 5 and a fall of 20 per second this gives 0.4 * 5 / 20 = 0.1 s, in which the hero
  // falls 2, just 0.4 of the half height. A slow fall keeps the normal time through the min.
  if (float fall = body ? -body->Velocity().y : 0; fall > 0)
    fallTime = std::min(smoothTime, kFallBehind * m_camera->size / fall);
  const Vec2 view = m_cameraFollowTarget->Position();
  m_cameraFollowTarget->SetPosition(Vec2{SmoothDamp(view.x, player.x, velocity.x, smoothTime, Time::Delta()),
                                         SmoothDamp(view.y, m_targetY, velocity.y, fallTime, Time::Delta())});
}

void GameplayCamera::OnRigMoved() {
  const Camera& camera = *Get<Camera>();
  m_layers.Place(camera);
  // For the own camera OnZoom fits the layers itself. While another is live, the size is read off
  // the rendering camera at each move.
  if (m_virtualLiveCamera != m_camera) UpdateParallax(camera.size);
}

void GameplayCamera::OnZoom(float ratio, float time) {
  m_zoomed = !Same(ratio, 1);
  m_tweener.Kill();
  // The ratio is of the start size, not of the present one, so zooms don't add up: 1.5 asked twice
  // from 6 stays at 9.
  m_targetSize = m_startSize * ratio;
  auto resize = [this](float size) {
    m_camera->size = size;
    UpdateParallax(size);
  };
  if (Same(time, 0)) return resize(m_targetSize);
  m_tweener = TweenValue(this, m_camera->size, m_targetSize, time, resize).Ease(Ease::Linear);
}

void GameplayCamera::OnVirtualCameraActive(VirtualCamera* to, VirtualCamera*) {
  if (!to && !m_virtualLiveCamera) return;
  // The first camera named is only noted, so it neither stops a zoom nor touches the blend time.
  if (!std::exchange(m_firstTime, true)) return;
  if (to) m_virtualLiveCamera = to;
  if (!m_virtualLiveCamera) return;
  m_tweener.Kill();
  bool back = m_virtualLiveCamera == m_camera;
  float size = m_virtualLiveCamera->size;
  // On a cut the layers take the new size at once. A cut back to the own camera also restores the
  // default blend time, which a level's other camera may have changed.
  if (!CameraRig::Blending()) {
    if (back) CameraRig::SetBlendTime(kBlendTime);
    return UpdateParallax(size);
  }
  auto fit = [this](float current) { UpdateParallax(current); };
  // Starts at the size last fitted, so a blend that interrupts another goes on from where the
  // layers stand.
  m_tweener = TweenValue(this, m_currentParallaxSize, size, CameraRig::BlendLength(), fit).Ease(Ease::Linear);
  if (!back) return;
  m_tweener.OnComplete([this, size] {  // the zoom that the other camera interrupted
    if (!m_zoomed && !Same(m_targetSize, size)) OnZoom(m_targetSize / size, kCatchUpTime);
  });
}

void GameplayCamera::UpdateParallax(float size) {
  m_currentParallaxSize = size;
  m_layers.Fit(size / m_baseSize);
}

void GameplayCamera::OnUpdateTarget(Vec3 savePoint) {
  m_targetY = savePoint.y;
  Run(DelayRevive());
}

Task GameplayCamera::DelayRevive() {
  co_await Seconds(kReviveDelay);
  if (!RunningLevel()) co_return;  // the level was left meanwhile
  // Without a save point the border stays as it is.
  if (auto savePoint = RunningLevel()->savePoint) UpdateBorder(*savePoint);
  GameController::BuffHeart();
}

void GameplayCamera::UpdateBorder(Vec2 destination) {
  if (m_borders.empty()) return;
  auto around = [&](const auto& border) { return border && border->WorldBounds().Contains(destination); };
  auto found = std::ranges::find_if(m_borders, around);
  // The first border around the point wins, so the order of m_borders decides where regions
  // overlap. Outside them all, the border from the start comes back.
  Ref<PolygonCollider> target = found == m_borders.end() ? m_baseBorder : *found;
  // While a change is waiting, the confiner is still the former one, so finding it equal to the
  // target doesn't show that the matter is settled.
  if (target != m_camera->confiner || m_borderChange.Running()) m_borderChange.Run(this, IDelayActiveConfiner(target));
}

Task GameplayCamera::IDelayActiveConfiner(Ref<PolygonCollider> targetBorder) {
  co_await Frames(3);
  // The border is swapped while confinement is off, and a frame passes before it is on again. A
  // null border leaves it off.
  m_camera->confined = false;
  m_camera->confiner = targetBorder;
  co_await NextFrame();
  m_camera->confined = bool(targetBorder);
}

void GameplayCamera::Shake(ImpulseKind kind, float duration, float strength) {
  // Kind and duration stay on the one shared source, so both are set before each Emit, or a shake
  // would take over those of the last.
  m_shaker->kind = kind;
  m_shaker->duration = duration;
  m_shaker->Emit(strength);
}

void GameplayCamera::OnShakeLoop(float time) {
  m_shaker->curve = m_shakeLoopCurve;
  Shake(ImpulseKind::Curve, time, 3);
}

void GameplayCamera::OnChangeBackground(Season targetSeason, float fadeTime) {
  // A season without an address keeps the present background.
  std::string address = ConfigLoader::instance->config.GetBackground(targetSeason);
  if (!address.empty()) m_backgroundChange.Run(this, IChangeBackground(address, fadeTime));
}

// The address is taken by value, because the task goes on after the caller's string is gone.
Task GameplayCamera::IChangeBackground(std::string address, float fadeTime) {
  auto background = co_await LoadLater<Template>(address);
  // The camera is fetched after the load, so the new layers start from where the view is by then.
  m_layers.ChangeTo(background, *Get<Camera>(), fadeTime);
}

void GameplayCamera::OnUpdateWeather(Weather weather) {
  if (weather != Weather::Rain) return;
  // The held sound keeps a second rain event from starting it twice.
  if (!m_soundRain) m_soundRain = SoundManager::PlaySound(object->id, m_audioRain, true);
  m_layers.Tint(kRainTint);
}
