#pragma once
#include <functional>
#include <memory>

#include "core/sound_manager.h"
#include "engine/engine.h"

// A reward that some videos earn.
struct VideoGoal {
  int watched = 0, needed = 1;
  std::function<void(int watched)> save;  // after each video; may be left out
  std::function<void()> reward;           // paid once
  bool paid = false;
};

// Counts watched videos toward a reward, and shows how many as a text and a rising bar:
//
//   if (m_videos->PayReached()) return;
//   AdsManager::api->ShowVideoReward("WATCH_AD_…", m_videos->Counting());
class VideoCounter : public Component {
 public:
  Ref<ImageView> m_getProcess;    // within the bar's frame, which is hidden where one video is enough
  Ref<TextView> m_conditionText;  // empty there
  Sound m_audioProcess;
  float m_fillTime = 1;

  Event<> filledEvent;  // the bar has risen to its end; the reward was paid before

  void Begin(VideoGoal goal);
  bool Paid() const { return m_goal->paid; }
  bool PayReached();                 // true when no video is needed any more; pays what is still owed
  std::function<void()> Counting();  // what a watched video does. It pays even when the counter has gone.

 private:
  void Rise();
  void ShowText();
  float Part() const;

  std::shared_ptr<VideoGoal> m_goal = std::make_shared<VideoGoal>();
  HeldSound m_sound;
};
