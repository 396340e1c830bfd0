#pragma once
// The V-shaped mask that can replace the bars of a scene switch; the music fades with it.
#include "core/sound_manager.h"
#include "engine/engine.h"

class SceneTransition;

class MaskVController : public Component {
 public:
  Ref<SceneTransition> m_sceneTransition;
  Ref<ClipPlayer> m_animator;  // clips "in" and "out"; their ends call the two methods below
  Ref<ImageView> m_mask, m_bg, m_vImage;
  float m_resumeMusicDuration = 1.5f;
  Sound m_audioIn, m_audioOut;

  void TriggerMask(const std::string& key);  // "in" closes, "out" opens
  void MaskCloseComplete();
  void MaskOpenComplete();

 private:
  void ShowHideChild(bool toShow, bool toShowVFake);
  void FadeMusic(float volume, float time);

  Tween m_adjustMusicVolumeTween;
  HeldSound m_currentSound;
};
