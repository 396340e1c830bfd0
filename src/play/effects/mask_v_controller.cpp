/*
 * Plays the V mask's clips for a scene switch and reports their ends to SceneTransition.
 * TriggerMask() starts a clip and fades the music out; the clip's end calls MaskCloseComplete() or
 * MaskOpenComplete(). The music returns only after an opening, so it stays silent while the scene
 * is hidden.
 */
#include "play/effects/mask_v_controller.h"

#include "play/effects/scene_transition.h"
#include "services/analytics/tracking_manager.h"

COMPONENT(MaskVController, Component) {
  FIELDS(m_sceneTransition, m_animator, m_mask, m_bg, m_vImage, m_resumeMusicDuration, m_audioIn, m_audioOut);
  METHODS(MaskCloseComplete, MaskOpenComplete);
}

void MaskVController::TriggerMask(const std::string& key) {
  // Any key other than "in" counts as an opening.
  bool closes = key == "in";
  TrackingManager::Log(closes ? "MASK_V_CLOSE" : "MASK_V_OPEN",
                       {{"game_level_str", TrackingManager::HighestLevelIndexString()}});
  ShowHideChild(true, !closes);
  m_animator->Play(key);
  FadeMusic(0, 0.5f);
  m_currentSound = SoundManager::PlaySound(object->id, closes ? m_audioOut : m_audioIn);
}

void MaskVController::MaskCloseComplete() {
  ShowHideChild(true, true);
  m_sceneTransition->MaskVCloseComplete();
}

void MaskVController::MaskOpenComplete() {
  ShowHideChild(false, false);
  FadeMusic(1, m_resumeMusicDuration);
  m_sceneTransition->MaskVOpenComplete();
}

void MaskVController::ShowHideChild(bool toShow, bool toShowVFake) {
  m_mask->color.a = m_bg->color.a = toShow ? 1 : 0;
  m_vImage->color.a = toShowVFake ? 1 : 0;
}

void MaskVController::FadeMusic(float volume, float time) {
  // Two fades at once would pull the volume in different directions; the new one starts from the
  // volume reached so far.
  m_adjustMusicVolumeTween.Kill();
  m_adjustMusicVolumeTween =
      TweenValue(this, SoundManager::GetCurrentMusicVolume(), volume, time, SoundManager::AdjustVolumeMusic);
}
