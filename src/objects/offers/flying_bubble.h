#pragma once
#include "core/is_hero.h"
#include "engine/engine.h"

// A bubble that flies on along its path each time the ball comes near, until it has reached the last point.
template <class Bubble>
class FlyingBubbleOf : public Bubble {
 public:
  std::vector<Vec3> m_path;  // in the world
  Ref<Object> m_virtualCam;  // shows the flight
  Ref<Object> m_vision;      // the area that notices the ball
  float m_moveTime = 3;      // to each point

  const std::vector<Vec3>& GetPath() const { return m_path; }
  void UpdatePath(Vec3 value, int index) { m_path.at(index) = value; }

  void MoveToNextPoint(Object* hero) {
    if (m_pointIndex >= m_path.size()) return;
    m_vision->SetActive(false);
    m_flightView.Run(this, IShowFlight(hero));
    MoveTo(this->object, m_path[m_pointIndex], m_moveTime).OnComplete([this] {
      m_vision->SetActive(true);
      m_flightView.Stop();
      ShowFlight(false);
      ++m_pointIndex;
    });
  }

  void Leaving() override { ShowFlight(false); }

 private:
  void ShowFlight(bool show) {
    if (m_virtualCam) m_virtualCam->SetActive(show);
  }
  // Both stay in the picture; a ball that has gone on keeps its own view.
  Task IShowFlight(Ref<Object> hero) {
    constexpr float kWidest = 12, kHighest = 6;  // between them
    co_await Seconds(1);
    while (m_virtualCam && hero) {
      const Vec2 ball = hero->DrawnPosition(), bubble = this->object->Position();
      if (std::abs(bubble.x - ball.x) > kWidest || std::abs(bubble.y - ball.y) > kHighest) break;
      ShowFlight(true);
      m_virtualCam->SetPosition((ball + bubble) / 2);
      co_await NextFrame();
    }
    ShowFlight(false);
  }

  std::size_t m_pointIndex = 0;
  TaskSlot m_flightView;
};

// What a flying bubble notices the ball with.
template <class Bubble>
class BubbleVisionOf : public Component {
 public:
  Ref<Bubble> m_parent;

  void AreaEntered(Collider* other) override {
    if (IsHero(other)) m_parent->MoveToNextPoint(other->object);
  }
};
