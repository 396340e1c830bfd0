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

  void MoveToNextPoint() {
    if (m_pointIndex >= m_path.size()) return;
    m_vision->SetActive(false);
    this->Run(IShowFlight());
    MoveTo(this->object, m_path[m_pointIndex], m_moveTime).OnComplete([this] {
      m_vision->SetActive(true);
      ShowFlight(false);
      ++m_pointIndex;
    });
  }

  void Leaving() override { ShowFlight(false); }

 private:
  void ShowFlight(bool show) {
    if (m_virtualCam) m_virtualCam->SetActive(show);
  }
  Task IShowFlight() {
    co_await Seconds(1);
    ShowFlight(true);
  }

  std::size_t m_pointIndex = 0;
};

// What a flying bubble notices the ball with.
template <class Bubble>
class BubbleVisionOf : public Component {
 public:
  Ref<Bubble> m_parent;

  void AreaEntered(Collider* other) override {
    if (IsHero(other)) m_parent->MoveToNextPoint();
  }
};
