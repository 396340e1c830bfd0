/*
 * Holds the current background and, during a change, the outgoing one behind it. ChangeTo moves
 * the current one to m_outgoing, builds the next in its place and fades it in; the tween's end
 * drops the old one. Place and Fit serve both, so they keep following the camera together
 * meanwhile.
 */
#include "play/camera/background_layers.h"

namespace {
constexpr int kOutgoingOrder = -2;  // behind the current one
}

BackgroundLayers::Background::Background(Object* root) : root(root) {
  if (!root) return;
  auto found = root->GetAllInChildren<BackgroundParallax>();
  layers.assign(found.begin(), found.end());
}

bool BackgroundLayers::Background::Place(const Camera& camera) const {
  bool jumped = false;
  // Every layer must be placed, even after one has jumped, hence |= and no early return.
  for (const auto& layer : layers)
    if (layer) jumped |= layer->Execute(camera.size, camera.HalfView().x, camera.object->Position());
  return jumped;
}

void BackgroundLayers::Background::Fit(float ratio) const {
  for (const auto& layer : layers)
    if (layer && layer->fitHeight) layer->UpdateFit(ratio);
}

void BackgroundLayers::Init(Vec2 cameraPosition) {
  for (const auto& layer : m_current.layers)
    if (layer) layer->Init(cameraPosition);
}

void BackgroundLayers::Place(const Camera& camera) {
  m_current.Place(camera);
  m_outgoing.Place(camera);
}

void BackgroundLayers::Fit(float ratio) {
  // Remembered for backgrounds that ChangeTo creates later.
  m_fit = ratio;
  m_current.Fit(ratio);
  m_outgoing.Fit(ratio);
}

void BackgroundLayers::ChangeTo(const TemplateAsset& next, const Camera& camera, float fadeTime) {
  if (!next || !m_current.root) return;
  // A change during a fade drops the older background at once and kills its tween, whose end would
  // otherwise remove the new outgoing one too early.
  DropOutgoing();
  m_outgoing = m_current;
  if (auto* group = m_outgoing.root->Get<SortingGroup>()) group->order = kOutgoingOrder;

  Object* background = Instantiate(next.Shared(), m_outgoing.root->Parent());
  background->SetPosition(m_outgoing.root->Position());
  Take(background);
  Init(camera.object->Position());
  m_current.Fit(m_fit);
  // One pass may not bring a layer all the way to the camera, so placing repeats until none jumps.
  while (m_current.Place(camera)) {
  }
  auto fade = [this](float alpha) {
    for (const auto& layer : m_current.layers)
      if (layer) layer->SetAlpha(alpha);
  };
  // Hidden at once, so that it doesn't show at full strength before the tween's first step.
  fade(0);
  m_fadeTween = TweenValue(m_owner, 0, 1, fadeTime, fade).OnComplete([this] { DropOutgoing(); });
}

void BackgroundLayers::DropOutgoing() {
  m_fadeTween.Kill();
  if (m_outgoing.root) Destroy(m_outgoing.root);
  // With no layers left in it, Place and Fit pass over it.
  m_outgoing = {};
}

void BackgroundLayers::Tint(const Color& color) {
  if (!m_current.root) return;
  // An outgoing background keeps its colours.
  for (auto* sprite : m_current.root->GetAllInChildren<Sprite>(true)) sprite->color = color;
}
