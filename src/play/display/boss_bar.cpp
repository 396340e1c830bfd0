#include "play/display/boss_bar.h"

#include "core/config/config_loader.h"
#include "core/game_controller.h"
#include "core/running_level.h"
#include "enemies/object_boss.h"
#include "modes/stick/enemies/st_object_boss.h"
#include "play/display/game_play_scene.h"

namespace {
constexpr float kHidden = 250;  // anchored y, above the screen
constexpr float kSlideTime = 0.5f, kChangeTime = 0.5f;
constexpr float kNobodyLeft = 0.1f;  // of the bar
}  // namespace

void BossBar::Listen() {
  GameController::bossAppearEvent.Listen(m_display, [this] { OnAppear(); });
  GameController::updateBossHpEvent.Listen(m_display, [this](int, int) { OnUpdateHealth(); });
}

void BossBar::Begin(const std::string& levelPath) {
  m_display->m_bossPoint->Set(1);
  m_display->m_bossPoint->Get<Rect>()->SetAnchored({0, kHidden});
  if (!ConfigLoader::IsBossLevel(levelPath)) return;
  auto& face = *m_display->m_bossTarget;
  face.image = ConfigLoader::instance->FindBossAvatar(ConfigLoader::GetBossName(levelPath));
  face.ToNativeSize();
  for (auto* boss : FindAll<ObjectBoss>()) Add(boss, [boss] { return Health{boss->currentHp(), boss->health}; });
  for (auto* boss : FindAll<STObjectBoss>())
    Add(boss, [boss] { return Health{static_cast<int>(boss->currentHP()), static_cast<int>(boss->maxHP)}; });
}

void BossBar::Add(Component* boss, std::function<Health()> ask) {
  int full = ask().full;
  m_bosses.push_back({boss, std::move(ask), full});
}

Object* BossBar::Bar() const { return m_display->m_bossPoint->object; }

Tween BossBar::SlideTo(float y, float delay) {
  KillTweens(Bar());
  return AnchoredYTo(Bar(), y, kSlideTime).Delay(delay);
}

void BossBar::OnAppear() {
  Bar()->Parent()->SetActive(true);
  Bar()->Get<Rect>()->SetAnchored({0, kHidden});
  SlideTo(0);
  m_display->m_dailyChallengeLevelLabel->object->Parent()->SetActive(false);
}

void BossBar::OnUpdateHealth() {
  if (m_bosses.empty()) return;
  int left = 0, full = 0;
  for (auto& fighter : m_bosses) {
    if (fighter.boss) {
      Health now = fighter.ask();
      left += std::max(now.left, 0);
      fighter.full = now.full;
    }
    full += fighter.full;
  }
  m_change.Kill();
  auto* bar = m_display->m_bossPoint.Get();
  float share = static_cast<float>(left) / static_cast<float>(full);
  m_change = TweenValue(bar, bar->Value(), share, kChangeTime, [bar](float value) { bar->Set(value); });
  if (left > 0) return;
  m_change.OnComplete([this] { OnEmpty(); });
  if (m_display->m_bossTarget->image) beatenEvent();
}

void BossBar::OnEmpty() {
  SlideTo(kHidden, 0.5f).OnComplete([this] {
    bool daily = RunningLevel()->playMode == PlayMode::DailyChallenge;
    m_display->m_dailyChallengeLevelLabel->object->Parent()->SetActive(daily);
  });
}

void BossBar::Show(bool toActive) {
  if (toActive && m_display->m_bossPoint->Value() < kNobodyLeft)
    SlideTo(kHidden, 0.5f);
  else
    Bar()->Parent()->SetActive(toActive);
}
