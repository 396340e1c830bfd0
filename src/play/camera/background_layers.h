#pragma once
#include <vector>

#include "play/camera/background_parallax.h"

// The background behind a gameplay camera, and the former one while it fades away. A member of the camera.
class BackgroundLayers {
 public:
  explicit BackgroundLayers(Component* owner) : m_owner(owner) {}

  void Take(Object* background) { m_current = Background(background); }
  void Init(Vec2 cameraPosition);
  void Place(const Camera& camera);
  void Fit(float ratio);  // of the view's size to the one that the layers were made for
  void ChangeTo(const TemplateAsset& next, const Camera& camera, float fadeTime);
  void Tint(const Color& color);

 private:
  struct Background {
    Background() = default;
    explicit Background(Object* root);
    bool Place(const Camera& camera) const;  // true when a layer jumped
    void Fit(float ratio) const;

    Ref<Object> root;
    std::vector<Ref<BackgroundParallax>> layers;
  };
  void DropOutgoing();

  Component* m_owner;
  Background m_current, m_outgoing;
  float m_fit = 1;
  Tween m_fadeTween;
};
